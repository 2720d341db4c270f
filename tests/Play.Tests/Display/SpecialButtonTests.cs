/*
 * Follows a reward's button through its countdown: a Lua function supplies the end time, the added
 * component shows what is left, and at the end a glow and a running clip replace the text.
 */
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Display;

/// <summary>System buttons that do more than open a window.</summary>
public sealed class SpecialButtonTests
{
    private const uint Bag = 37;

    [Fact]
    public void The_button_of_a_reward_counts_down_and_then_shakes()
    {
        using var game = WorldGame.Enter();
        var button = UIHelper.GetMainUISysBtnBySysId(Bag)!;
        // The end lies three seconds ahead, so after 1.5 s the text reads 00:01 or 00:02.
        LuaScriptMgr.Instance.DoString($"function OnlineRewardManager_GetEndTime() return {Game.Instance.ServerTime + 3} end", "test");

        button.SceneObject.AddComponent<UIOnlineRewardSysBtn>();
        game.Step(1.5f);
        Assert.Matches("^00:0[12]$", game.Read($"{Bag}/TimerText"));
        Assert.False(button.GetComponent<ClipAnimation>()!.IsPlaying);

        game.StepUntil(() => game.Find($"{Bag}/EF_UI_zhujiemianlingqu") is not null, "glows", within: 2);
        Assert.Null(game.Find($"{Bag}/TimerText"));
        Assert.True(button.GetComponent<ClipAnimation>()!.IsPlaying);
    }
}
