/*
 * Checks whether one system's button is visible on the main display, and ties the step's finish to
 * that button. When the button is hidden the check fails, but for a forcible step it also
 * announces that the button's area should unfold, so that a later check can succeed.
 */
using Hearth;
using zr;
using static zr.DBSysConfig;

namespace Guide.Condition;

/// <summary>Holds while a system's button can be seen. For a forcible step, it unfolds the area that hides the button.</summary>
[ScriptVisible]
public sealed class GuideConditionSysBtnIsShow : ICondition
{
    private const string TopRight = "TRRect", LeftBottom = "LBRect";

    public uint SysId;

    public GuideConditionSysBtnIsShow(int type, string param) : base(type) => Init(param);

    public override void Init(string param)
    {
        // A faulty parameter leaves SysId at 0 and is only logged; the condition still exists and
        // is checked.
        if (!uint.TryParse(param, out SysId))
            GameDebug.LogError("Guide.Condition.GuideConditionSysBtnIsShow is error,invalid parameter:" + param);
    }

    public override bool IsAchieve(Step step)
    {
        if (SystemButtons.Find(SysId) is not { } button)
            return false;

        // Done before the visibility test, so a button that is still hidden gets it too.
        UIFinishGuideBtn.AddTo(button, step);
        if (GuideManager.Instance.IsWidgetVisible(button))
            return true;
        if (step.IsForcible)
            BringOut();
        // Fails even after BringOut; whether the button has appeared is left to the next check.
        return false;
    }

    private static void Announce(ClientEvent id, string area)
    {
        if (SceneHelp.Instance.IsInWildInstance())
            ClientEventMgr.FireWith(id, area);
        else
            ClientEventMgr.Instance.PostEvent(id, new CEventBaseArgs(area));
    }

    private void BringOut()
    {
        // For other places, or a system without a config row, nothing is announced.
        switch (SystemButtons.PlaceOf(SysId))
        {
            case ESysBtnPos.SYS_TRBTN_POS:
                Announce(ClientEvent.CE_SYS_WAIT_OPEN_SWITCH_ANIMATION, TopRight);
                break;
            case ESysBtnPos.SYS_LBBTN_POS:
                Announce(ClientEvent.CE_SYS_WAIT_OPEN_SWITCH_ANIMATION, LeftBottom);
                Announce(ClientEvent.CE_GUIDE_UNFOLD_SYS_BTN, LeftBottom);
                break;
        }
    }
}
