using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

/// <summary>An effect above a head, such as the mark of a person who has a task.</summary>
[ScriptVisible]
public class UI3DSceneObject : UI3DWidget
{
    /// <summary>The effect to show.</summary>
    [ScriptVisible]
    public new class StyleInfo : UI3DWidget.StyleInfo
    {
        public string TemplatePath = "";
    }

    private Transform? _holder;
    private SceneObject? _effect;

    public override string RootName => "3DSceneObject";

    public string TemplatePath
    {
        set
        {
            Destroy(_effect);
            _effect = null;
            ResourceLoader.Instance?.StartRoutine(Load(value));
        }
    }

    public void ResetStyleInfo(StyleInfo info)
    {
        base.ResetStyleInfo(info);
        TemplatePath = info.TemplatePath;
    }

    public override void Init()
    {
        base.Init();
        _holder = Trans!.Find("ParentSceneObject");
    }

    protected override void OnDestroyed()
    {
        DestroyNow(_effect);
        base.OnDestroyed();
    }

    private IEnumerator Load(string path)
    {
        var loaded = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template(path, loaded);
        // The window over the world, and with it the holder, may take longer to load.
        while (this.IsAlive() && Window is null)
            yield return null;
        // With the map, the holder may have gone meanwhile.
        if (this.IsAlive() && _holder is null)
            GameDebug.LogError("Load UI3DSceneObject error, parent SceneObject is null!!!");
        if (!this.IsAlive() || !_holder.IsAlive() || !loaded.obj_.IsAlive())
        {
            DestroyNow(loaded.obj_);
            yield break;
        }

        // If two loads overlap, the first effect would otherwise stay forever.
        Destroy(_effect);
        _effect = loaded.obj_;
        _effect.Transform.SetParent(_holder);
        _effect.Transform.LocalScale = Vector3.One;
        _effect.Transform.LocalPosition = Vector3.Zero;
        _effect.Transform.LocalRotation = Quaternion.Identity;
    }
}
