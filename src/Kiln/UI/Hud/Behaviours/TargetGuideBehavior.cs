/*
 * Keeps the arrow's style apart from its component, so that SetStyle may be called before the
 * actor is created. OnAfterCreate then passes the model's transform to UpdateOwnerTrans, which
 * creates the arrow if needed and applies the stored style.
 */
using Hearth;

namespace zr;

/// <summary>Owns the arrow that points to an off-screen actor.</summary>
[ScriptVisible]
public class TargetGuideBehavior(Actor owner) : HeadBehavior(owner)
{
    public UI3DTargetGuide.StyleInfo? DataStyleInfo { get; private set; }

    /// <summary>Null until the actor is created.</summary>
    public UI3DTargetGuide? Component { get; private set; }

    public void SetStyle(UI3DTargetGuide.StyleInfo styleInfo)
    {
        DataStyleInfo = styleInfo;
        Component?.ResetStyleInfo(styleInfo);
    }

    public void UpdateOwnerTrans(Transform trans)
    {
        // The arrow stays on the object of the first transform; later calls only change which
        // transform it is given as owner.
        Component ??= trans.SceneObject.AddComponent<UI3DTargetGuide>();
        Component.SetOwnerTrans(trans);
        if (DataStyleInfo is not null)
            Component.ResetStyleInfo(DataStyleInfo);
    }

    public override void EnableBehaviors(bool enable)
    {
        if (Component.IsAlive())
            Component.Enabled = enable;
    }

    public override void UnInitBehaviors()
    {
        base.UnInitBehaviors();
        EngineObject.Destroy(Component);
        // Needed because ??= in UpdateOwnerTrans tests only for null and would otherwise reuse the
        // destroyed arrow.
        Component = null;
    }

    public override void OnAfterCreate(CEventBaseArgs? args)
    {
        if (mOwner?.GetModelParent() is { } carrier)
            UpdateOwnerTrans(carrier.Transform);
    }
}
