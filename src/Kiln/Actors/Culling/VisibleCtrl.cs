using Hearth;

namespace zr;

/// <summary>Shows or hides an actor with everything that belongs to it, and settles conflicting requests by priority.</summary>
[ScriptVisible]
public class VisibleCtrl(Actor owner) : BaseCtrl(owner)
{
    /// <summary>One bit for each priority that hides the actor.</summary>
    private int _hiddenBy;

    public EVisibleMode VisibleMode { get; private set; } = EVisibleMode.Invisible;

    public bool IsVisible => VisibleMode == EVisibleMode.Visible;

    /// <summary>Real time at which it came on screen; the first to come keep their places.</summary>
    public float VisibleTime { get; set; } = float.MaxValue;

    public bool HasShow { get; private set; }

    private static bool AllowsHeadTexts => InstanceManager.Instance.InstanceSubType != GameConst.WAR_SUBTYPE_BATTLE_FIELD;

    public void SetActorVisible(bool visible, VisiblePriority priority) => SetActorVisible(visible, false, false, priority);

    /// <summary>Shows or hides the actor; showing has no effect while a higher priority hides it.</summary>
    public void SetActorVisible(bool visible, bool ignore_effect, bool force_show_headinfo, VisiblePriority priority)
    {
        var bit = 1 << (int)priority;
        _hiddenBy = visible ? _hiddenBy & ~bit : _hiddenBy | bit;
        var mode = visible ? EVisibleMode.Visible : EVisibleMode.Invisible;
        if (visible && _hiddenBy > bit || mode == VisibleMode || mOwner is not { } actor)
            return;

        HasShow |= visible;
        Change(actor, mode, visible || force_show_headinfo);
        if (!ignore_effect)
            actor.SwitchEffectPlayers(visible);
        actor.OnBecomeVisible(visible);
    }

    public virtual void SetActorNameVisible()
    {
        if (VisibleMode == EVisibleMode.Name || mOwner is not { } actor)
            return;
        actor.SetNameText();
        Change(actor, EVisibleMode.Name, showsTexts: true);
        actor.SwitchEffectPlayers(false);
        actor.OnBecomeNameVisible();
    }

    public void SetTitleVisible(bool visible) => mOwner?.GetBehavior<TextNameBehavior>()?.SetTitleVisible(visible);

    public void RecoverPriority() => _hiddenBy = 0;

    private void Change(Actor actor, EVisibleMode mode, bool showsTexts)
    {
        VisibleMode = mode;
        actor.mAvatarCtrl?.SetVisible(IsVisible);
        actor.ShowTextBehaviors(showsTexts && AllowsHeadTexts);
        actor.GetBehavior<ShadowBehavior>()?.OnVisibleChange(mode);
    }
}
