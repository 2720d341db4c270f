/*
 * Presses keys, fires click events and moves the pointer in the client, then checks which windows,
 * targets and skill events follow. Two tests switch Const.IsPCRelease on by hand in an ordinary
 * world. The other two go in through Enter, which has ComputerEdition set up the settings and
 * server before the start. Simulated time moves only as a test steps the game, so waits are
 * written as conditions for StepUntil, and results are read from the client's managers afterwards.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Fight;
using Kiln.Protocol;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Editions;

/// <summary>What keys and mouse do only in the edition for computers.</summary>
public sealed class PcKeyTests
{
    /// <summary>
    /// These ids belong to different tables: a system for CheckSysHasOpened, a task for SkipToTask,
    /// a dialog for TriggerDialog and an NPC for GetNpcByNpcId.
    /// </summary>
    private const uint AutoFight = 527, TaskAfterAutoFight = 106, FirstTalk = 1012, Luma = 5;

    private static readonly (KeyCode Key, string Window)[] _windowKeys =
    [
        (KeyCode.B, "UIBagWindow"), (KeyCode.C, "UIPlayerPropertyWindow"), (KeyCode.I, "UIPlayerPropertyWindow"), (KeyCode.M, "UIMapWindow"),
    ];

    /// <summary>
    /// The length of this list is also the expected number of events, so each key added here must
    /// raise exactly one of the two counted events.
    /// </summary>
    private static readonly KeyCode[] _skillKeys = [KeyCode.F, KeyCode.Alpha1, KeyCode.Alpha4, KeyCode.E];

    [Fact]
    public void Keys_open_and_close_windows_change_the_target_and_switch_auto_fight()
    {
        using var arena = new Arena(Arena.Warden);
        var game = arena.Game;

        // The keys need nothing else from the edition for computers.
        Const.IsPCRelease = true;
        // Opening may take further frames and is waited for, but closing must be complete when the
        // second Press returns.
        foreach (var (key, window) in _windowKeys)
        {
            game.Press(key);
            game.StepUntil(() => UIManager.Instance.GetWindow(window) is not null, "opens " + window);
            game.Press(key);
            Assert.Null(UIManager.Instance.GetWindow(window));
        }

        // Two foes are needed, since G must find a target other than the current one.
        arena.SpawnPot(3);
        arena.SpawnPot(4, nth: 1);
        game.StepUntil(() => arena.Player.AttackCtrl!.CurSelectActor is not null, "has a target");
        var first = arena.Player.AttackCtrl!.CurSelectActor;
        game.Press(KeyCode.G);
        Assert.NotSame(first, arena.Player.AttackCtrl.CurSelectActor);

        // Before the system is opened, Z must change nothing. The same key is tried again below,
        // once the task skip has opened auto fight and the guide has finished showing it.
        game.Press(KeyCode.Z);
        Assert.False(InstanceManager.Instance.IsAutoFighting);
        Const.IsPCRelease = false;
        game.OnServer((master, player) => master.SkipToTask(player, TaskAfterAutoFight));
        game.StepUntil(
            () => SysConfigManager.Instance.CheckSysHasOpened(AutoFight) && !GuideManager.Instance.IsSysOpenPlaying(), "may fight alone", within: 60);
        Const.IsPCRelease = true;
        game.Press(KeyCode.Z);
        Assert.True(InstanceManager.Instance.IsAutoFighting);
    }

    [Fact]
    public void A_click_chooses_a_friend_and_also_strikes_a_foe()
    {
        const uint Clodling = 2001;
        using var game = WorldGame.Enter();
        Const.IsPCRelease = true;
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, game.Free(2));
        game.ShowBeast(WorldGame.FirstMadeUpBeast, Clodling, game.Free(1.5f, nth: 1));
        // The friend comes first, while no attack is under way, because the expected value for him
        // is that the player isn't attacking.
        foreach (var (unit, click) in new[]
        {
            (WorldGame.FirstMadeUpPlayer, ClientEvent.CE_CLICKPLAYER), (WorldGame.FirstMadeUpBeast, ClientEvent.CE_CLICKMONSTER),
        })
        {
            var clicked = game.StepUntilShown(unit);
            ClientEventMgr.FireWith(click, clicked.GetModel());
            game.Step(0.2f);
            // IsMonster doubles as the expected attack state: a click on the player must give
            // (clicked, false), one on the beast (clicked, true).
            Assert.Equal((clicked, clicked.IsMonster()), (game.Player.CurSelectActor, game.Player.IsAttacking()));
        }
    }

    [Fact]
    public void Skill_keys_work_beside_an_open_window_but_neither_in_a_talk_nor_below_an_announcement()
    {
        using var game = Enter();
        var clicks = 0;
        // Both events feed one counter, so a key that raised both would count twice and break the
        // expected total.
        foreach (var click in new[] { ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON, ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON_RELATED })
            ClientEventMgr.Instance.SubscribeClientEvent(click, _ => clicks++);

        UIManager.Instance.ShowSysWindow("UIBagWindow");
        // Each obstacle is closed before the next one is opened, so a count of zero can be put
        // down to the one that is being tested.
        AssertClicks(_skillKeys.Length, () => IsOpen("UIBagWindow"));
        UIManager.Instance.CloseSysWindow("UIBagWindow");
        DialogManager.Instance.TriggerDialog(FirstTalk);
        AssertClicks(0, () => IsOpen(DialogManager.WindowName));
        DialogManager.Instance.SkipDialog();
        NpcHelper.ProcessNpcFunction(NpcManager.Instance.GetNpcByNpcId(Luma)!);
        AssertClicks(0, () => IsOpen(NpcHelper.WindowName));
        UIManager.Instance.CloseSysWindow(NpcHelper.WindowName);
        // Skipping ahead to this task is what brings up the announcement that the next check waits
        // for.
        game.OnServer((master, player) => master.SkipToTask(player, TaskAfterAutoFight));
        AssertClicks(0, () => game.Sees("Something new"));

        static bool IsOpen(string window) => UIManager.Instance.GetWindow(window) is not null;

        // Waits for the obstacle, lets another second pass, and only then resets the counter, so
        // events raised while the scene was changing are not counted.
        void AssertClicks(int expected, Func<bool> isReady)
        {
            game.StepUntil(isReady, "is ready");
            game.Step(1);
            clicks = 0;
            foreach (var key in _skillKeys)
                game.Press(key, 0.1f);
            Assert.Equal(expected, clicks);
        }
    }

    [Fact]
    public void Pointing_at_a_skill_describes_it()
    {
        using var game = Enter();
        var button = game.ScreenPointOf(game.Find("SkillBar/1")!);
        Assert.True(IsDescribed(button));
        // The pointer moves 300 away from the button. As the window was open a moment ago, this
        // also proves that the description closes again.
        Assert.False(IsDescribed(button + new Vector2(0, 300)));

        bool IsDescribed(Vector2 mouse)
        {
            Application.Input.InjectPointer(mouse);
            game.Step(1);
            return UIManager.Instance.GetWindow("UISkillDescTipsWindow") is not null;
        }
    }

    /// <summary>
    /// The role gets level 10 and all skills, so that the skill keys and the first button have
    /// something to trigger or describe.
    /// </summary>
    private static WorldGame Enter() => WorldGame.Enter(new WorldOptions
    {
        BeforeStart = server => ComputerEdition.Use(KilnSettings.Current, "Steam", server),
        Prepare = (master, player) =>
        {
            master.SetLevel(player, 10);
            master.TeachAllSkills(player);
        },
    });
}
