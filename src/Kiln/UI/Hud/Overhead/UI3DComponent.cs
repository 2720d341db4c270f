using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>Keeps a copy of an interface template over its object, even off the screen.</summary>
[ScriptVisible]
[LateOrder(HudPlacement.LateOrder)]
public class UI3DComponent : Behaviour
{
    public Transform? Follow { get; private set; }

    public Transform? Trans { get; private set; }
    public Vector3 Offset2D { get; private set; }
    public Vector3 Offset3D { get; private set; }

    /// <summary>Shows a copy of a template over its owner. Null, without a copy, while the window over the world is closed.</summary>
    public static UI3DComponent? Bind(SceneObject owner, EngineObject obj, out SceneObject? resultInstance)
    {
        resultInstance = null;
        if (UIHudActorWindow.Shown is not { } window)
            return null;
        resultInstance = Clone((SceneObject)obj, window.mUIObject!.Transform.Find("UI3DSceneObject"));
        var bound = owner.AddComponent<UI3DComponent>();
        bound.Trans = UIHudActorWindow.Show(resultInstance, Vector3.One);
        bound.Follow = owner.Transform;
        return bound;
    }

    public UI3DComponent SetOffset2D(Vector3 v)
    {
        Offset2D = v;
        return this;
    }

    public UI3DComponent SetOffset3D(Vector3 v)
    {
        Offset3D = v;
        return this;
    }

    protected override void OnEnabled() => SceneObjectHelper.SetActive(Trans?.SceneObject, true);

    protected override void OnDisabled() => SceneObjectHelper.SetActive(Trans?.SceneObject, false);

    protected override void OnDestroyed() => Destroy(Trans?.SceneObject);

    protected override void OnLateUpdate()
    {
        if (!Follow.IsAlive() || !Trans.IsAlive() || HudPlacement.WorldCamera is null)
            return;
        Trans.Follow(Follow.Position + Offset3D);
        Trans.LocalPosition += Offset2D;
    }
}
