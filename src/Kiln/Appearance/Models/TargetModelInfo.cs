using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr;

/// <summary>Loads a model below itself on request, for windows.</summary>
[ScriptVisible]
public class TargetModelInfo : Behaviour
{
    /// <summary>The template's full asset path.</summary>
    [Stored] public string ResPath = "";

    /// <summary>The animator state that the model plays.</summary>
    [Stored] public string ModelAction = "";

    [Stored] public Vector3 LocalPos;
    [Stored] public Vector3 LocalScale;
    [Stored] public Vector3 LocalEuler;

    private bool _isStarted;
    private AssetResource? _template;

    /// <summary>Sets another model. <see cref="StartLoadModel"/> loads it once the former model has been removed.</summary>
    public void SetModelInfo(string res_path, string modelAction, Vector3 local_pos, Vector3 local_scale, Vector3 local_euler)
    {
        (ResPath, ModelAction, LocalPos, LocalScale, LocalEuler) = (res_path, modelAction, local_pos, local_scale, local_euler);
        _isStarted = false;
    }

    /// <summary>Loads the model; if it is already loaded, only replays its action.</summary>
    public void StartLoadModel()
    {
        if (Transform.ChildCount > 0)
        {
            PlayAction(GetComponentInChildren<Animator>());
        }
        else if (!_isStarted && !string.IsNullOrEmpty(ResPath))
        {
            _isStarted = true;
            MainGame.HeartBehavior?.StartRoutine(LoadModel());
        }
    }

    public IEnumerator LoadModel()
    {
        _template?.destroy();
        var handle = _template = new AssetResource();
        yield return ResourceLoader.Instance?.load_asset(ResPath, typeof(SceneObject), handle);
        if (!this.IsAlive() || handle != _template || handle.asset_ is not SceneObject template)
        {
            handle.destroy();
            yield break;
        }

        var model = Clone(template, Transform);
        model.Transform.LocalPosition = LocalPos;
        model.Transform.LocalScale = LocalScale;
        model.Transform.LocalEulerAngles = LocalEuler;
        PlayAction(model.GetComponent<Animator>());
        model.SetLayerOfTree(Layers.UI);
    }

    protected override void OnDestroyed() => _template?.destroy();

    private void PlayAction(Animator? animator)
    {
        if (!string.IsNullOrEmpty(ModelAction))
            animator?.Play(ModelAction);
    }
}
