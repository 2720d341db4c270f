using Hearth;

namespace zr;

/// <summary>Shows or hides an actor with everything that belongs to it, and settles conflicting requests by priority.</summary>
[ScriptVisible]
public class VisibleCtrl(Actor owner) : BaseCtrl(owner)
{
    /// <summary>The bits of the priorities with which a skill or a buff hides the actor.</summary>
    private const int Concealing = (1 << (int)VisiblePriority.SKILL) | (1 << (int)VisiblePriority.BUFF_STATE);

    /// <summary>One bit for each priority that hides the actor.</summary>
    private int _hiddenBy;

    public EVisibleMode VisibleMode { get; private set; } = EVisibleMode.Invisible;

    public bool IsVisible => VisibleMode == EVisibleMode.Visible;

    /// <summary>Real time at which the actor came on screen. Where places are limited, those who came first keep theirs.</summary>
    public float VisibleTime { get; set; } = float.MaxValue;

    public bool HasShow { get; private set; }

    private bool IsConcealed => (_hiddenBy & Concealing) != 0;

    private static bool AllowsHeadTexts => InstanceManager.Instance.InstanceSubType != GameConst.WAR_SUBTYPE_BATTLE_FIELD;

    public void SetActorVisible(bool visible, VisiblePriority priority) => SetActorVisible(visible, false, false, priority);

    /// <summary>Shows or hides the actor, which stays hidden while a higher priority hides it.</summary>
    /// <remarks>Culling has a higher priority than skills and buffs, but doesn't show actors that these hide.</remarks>
    public void SetActorVisible(bool visible, bool ignore_effect, bool force_show_headinfo, VisiblePriority priority)
    {
        var bit = 1 << (int)priority;
        _hiddenBy = visible ? _hiddenBy & ~bit : _hiddenBy | bit;
        var mode = visible ? EVisibleMode.Visible : EVisibleMode.Invisible;
        var staysHidden = _hiddenBy > bit || priority == VisiblePriority.CULL && IsConcealed;
        if (visible && staysHidden || mode == VisibleMode || mOwner is not { } actor)
            return;

        HasShow |= visible;
        Change(actor, mode, visible || force_show_headinfo);
        if (!ignore_effect)
            actor.SwitchEffectPlayers(visible);
        actor.OnBecomeVisible(visible);

        // Culling decides anew about the shadow, and whether there is room for the model.
        if (visible && (bit & Concealing) != 0)
            CullManager.Instance.SetDirty();
    }

    public virtual void SetActorNameVisible()
    {
        if (VisibleMode == EVisibleMode.Name || IsConcealed || mOwner is not { } actor)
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
