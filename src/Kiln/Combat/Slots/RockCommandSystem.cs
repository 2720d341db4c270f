using Hearth;

namespace zr;

/// <summary>Turns presses of the skill buttons into casts, and shows why one is refused, without repeating it too often.</summary>
/// <remarks>The server's lists of learned and placed skills are in a separate file.</remarks>
[ScriptVisible]
public partial class RockCommandSystem : Singleton<RockCommandSystem>
{
    /// <summary>Why a press was refused.</summary>
    public enum ClickRockButtonTipsType
    {
        None = 0,
        IsInCD = 1,
        NotEnoughMp = 2,
    }

    /// <summary>A skill and the key that triggers it.</summary>
    public class Command
    {
        public uint mSkillID;
        public DBCommandList.OPFlag CommandKey;
    }

    /// <summary>Stands for whichever skill is best now.</summary>
    public const uint AnySkill = 0xF0000000;

    /// <summary>Stands for a skill that follows up on the last one, if there is any.</summary>
    public const uint RelatedSkill = 0xF0000001;

    /// <summary>Real time at which each tip was last shown.</summary>
    private readonly Dictionary<(uint Skill, ClickRockButtonTipsType Kind), float> _lastTips = [];

    private float? _tipSeconds;

    public RockCommandSystem() => Init();

    /// <summary>Whether the buttons take input; for scripts to read.</summary>
    public bool Enable { get; set; } = true;

    private static LocalPlayer? ReadyPlayer => Fight.LocalPlayer is LocalPlayer { IsResLoaded: true } player ? player : null;

    public void Init()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON, OnClick);
        events.SubscribeClientEvent(ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON_RELATED, OnClickRelate);
        events.SubscribeClientEvent(ClientEvent.CE_TRIGGER_SKILL_PRESS_BUTTON, OnPress);
        events.SubscribeClientEvent(ClientEvent.CE_TRIGGER_SKILL_RELEASE_BUTTON, OnRelease);
    }

    public void OnClick(CEventBaseArgs? args)
    {
        var id = SkillOf(args?.arg);
        TrggerSkill(id == AnySkill ? SkillManager.Instance.GetAvailableSkill() : id);
    }

    /// <summary>Casts the event's first skill. If that is <see cref="RelatedSkill"/> and none follows up now, casts the second.</summary>
    public void OnClickRelate(CEventBaseArgs? args)
    {
        if (args is not CEventEventParamArgs skills)
            return;

        var id = SkillOf(skills.GetMoreParam(0));
        if (id == RelatedSkill)
            id = SkillManager.Instance.GetRelatedSkill() is not 0 and var related ? related : SkillOf(skills.GetMoreParam(1));
        TrggerSkill(id);
    }

    public void OnPress(CEventBaseArgs? args) => SetPressState(SkillOf(args?.arg), true);

    public void OnRelease(CEventBaseArgs? args) => SetPressState(SkillOf(args?.arg), false);

    public void SetPressState(uint skill_id, bool isPressed) => ReadyPlayer?.GetSelfSkill(skill_id)?.IsPress = isPressed;

    public bool TrggerSkill(uint skill_id)
    {
        // The tap has already made the task manager forget its task, so the walk to the task ends, even if the skill is refused.
        if (TargetPathManager.Instance.IsNavigating)
            TargetPathManager.Instance.StopPlayerAndReset(setAutoFightingFalse: false);
        if (ReadyPlayer is not { AttackCtrl: { } attack } player || player.GetSelfSkill(skill_id) is not { } skill)
            return false;
        if (!attack.IsSkillCanCast_showTipsWhenFalse(skill, 0, out var refusal))
        {
            if (refusal != ClickRockButtonTipsType.None)
                ShowRefusal(skill_id, refusal);
            return false;
        }
        if (!player.IsGrounded())
            return false;

        var isTaken = attack.Attack(skill.SkillID, is_ai_trigger: false, is_rock_command_trigger: true);
        player.MoveCtrl?.Interrupt();
        return isTaken;
    }

    /// <summary>Accepts any type of number, since scripts pass whatever they have.</summary>
    private static uint SkillOf(object? argument) => System.Convert.ToUInt32(argument, System.Globalization.CultureInfo.InvariantCulture);

    private void ShowRefusal(uint skillId, ClickRockButtonTipsType refusal)
    {
        _tipSeconds ??= GameConstHelper.GetFloat("GAME_ROCK_BUTTON_TIPS_INTERVAL");
        var now = Application.Clock.RealTime;
        if (now < _lastTips.GetValueOrDefault((skillId, refusal)) + _tipSeconds)
            return;

        _lastTips[(skillId, refusal)] = now;
        UINotice.Tip(refusal == ClickRockButtonTipsType.IsInCD ? "SKILL_IN_CD" : "MP_NOT_ENOUGH");
    }
}
