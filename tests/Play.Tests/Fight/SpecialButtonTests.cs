/*
 * Builds mate and mercenary buttons by hand under the real skill bar and checks how they react to
 * clicks. Widget makes the objects with the child names that the tests look up, Fill opens a slot
 * and puts the skill into it, and Click calls the handler and lets a second pass. The arena is
 * made anew for each test case and disposed of after it.
 */
using Hearth;
using Net;
using zr;
using static Kiln.Play.Tests.Fight.Arena;

namespace Kiln.Play.Tests.Fight;

/// <summary>The buttons of mates and mercenaries, which the sample world does not have: Tremor stands in for their skills.</summary>
public sealed class SpecialButtonTests : IDisposable
{
    private const uint Tremor = 1130, MateSlot = 8, MercenarySlot = 9;

    private readonly Arena _arena = new(Warden);

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void The_mate_button_leaves_the_cast_to_the_scripts_and_cools_down_when_they_report_it()
    {
        var asked = new List<object?>();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CLICK_MATE_SKILL, args => asked.Add(args?.arg));
        var root = Widget($"{MateSlot}", Bar(), "SkillImg", "Mask", "SkillLock");
        var button = root.AddComponent<MateButton>();
        Click(button.OnClick);
        // An empty slot asks for nothing, so the single entry below must come from the second
        // click.
        Assert.Empty(asked);

        Fill(MateSlot);
        Click(button.OnClick);
        Assert.Equal([Tremor], asked);
        // The click alone starts no cooldown; that waits for the event fired below.
        Assert.False(_arena.Player.IsSkillInCD(Tremor) || IsShown(root, "Mask"));

        ClientEventMgr.Fire(ClientEvent.SKILL_MATE_USE_SUCCESS);
        _arena.Game.Step();
        Assert.True(_arena.Player.IsSkillInCD(Tremor) && IsShown(root, "Mask"));
    }

    /// <summary>
    /// The bar shows fury divided by cost: 40 of 100 gives 0.4, 120 of 100 stops at 1, and a cost
    /// of 0 counts as full.
    /// </summary>
    [Theory]
    [InlineData(100, 40, 0.4f)]
    [InlineData(100, 120, 1)]
    [InlineData(0, 0, 1)]
    public void The_mercenary_button_casts_when_its_fury_is_full(uint cost, uint fury, float bar)
    {
        var (game, isFull) = (_arena.Game, bar == 1);
        DBSkillSev.Instance!.GetSkillInfo(Tremor)!.CostFury = cost;
        var pot = _arena.SpawnPot(2);
        var holder = Widget("Mercenaries", Bar());
        // The button's parts are in place before MercenarySkill is added, since its item array is
        // read straight away.
        var root = Widget("MercenarySkillButton1", holder, "SkillImg", "Slider", "SkillMax", "CD", "SkillLock", "addSkill");
        var button = Assert.Single(holder.AddComponent<MercenarySkill>().SkillItemArray!);
        Assert.True(IsShown(root, "SkillLock"));

        // This script function answers that the slot is unlocked, so the lock seen above is gone
        // after Fill.
        LuaScriptMgr.Instance.DoString("function CheckMercenaryWarPosIsUnlockBySkillSlot() return true end", "test");
        game.Receive(new S2CNwarFury { fury = { new() { k = MercenarySlot, v = fury } } });
        Fill(MercenarySlot);
        Assert.Equal((false, isFull), (IsShown(root, "SkillLock"), IsShown(root, "SkillMax")));
        Assert.Equal(bar, root.Transform.Find("Slider")!.GetComponent<Image>()!.FillAmount);

        Click(button.OnClick);
        Assert.Equal((isFull, isFull), (pot.Health < pot.MostHealth, IsShown(root, "CD")));
        // The second click tells the cases apart: after a cast it meets the cooldown, otherwise it
        // is refused again for lack of fury.
        Click(button.OnClick);
        Assert.True(game.Sees(zr.TextHelper.GetConstText(isFull ? "SKILL_IN_CD" : "FURY_CANNOT_USE")));
    }

    private static bool IsShown(SceneObject button, string part) => button.Transform.Find(part)!.SceneObject.ActiveSelf;

    private static SceneObject Widget(string name, SceneObject parent, params string[] parts)
    {
        var widget = new SceneObject(name);
        widget.Transform.SetParent(parent.Transform);
        widget.AddComponent<Image>();
        // Each part is a widget without parts of its own, which ends the recursion after one
        // level.
        foreach (var part in parts)
            Widget(part, widget);
        return widget;
    }

    private SceneObject Bar() => _arena.Game.Find("SkillBar")!;

    private void Fill(uint slot)
    {
        SkillHoleManager.Instance.ChangeSkillHoleState(slot, true);
        SkillManager.Instance.SetOpeningSkill(DBCommandList.BtnToOPFlag(slot), Tremor, force: true);
        // The step gives the button time to take up the new skill before anyone looks at it.
        _arena.Game.Step(0.2f);
    }

    private void Click(Action<SceneObject?> click)
    {
        click(null);
        _arena.Game.Step(1);
    }
}
