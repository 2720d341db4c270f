/*
 * Exercises the rules of an instance by firing client events, calling its managers or passing
 * server messages to the client. Each test enters the world anew, causes a change and steps the
 * game until the effect shows on the screen, in the manager's state or in the list of events.
 * Record must be called after entering and before the change, because only events subscribed to by
 * then are noted.
 */
using System.Numerics;
using Kiln.Harness;
using Net;
using zr;

namespace Kiln.Play.Tests.World;

/// <summary>An instance and its manager while a role plays: pauses, auto fight, safe ground, scores and the player's name.</summary>
public sealed class InstanceTests
{
    private readonly List<ClientEvent> _events = [];

    [Fact]
    public void Posted_events_wait_while_the_instance_is_paused_and_its_end_takes_the_input()
    {
        using var game = WorldGame.Enter();
        Record(ClientEvent.CE_LINE_INFO);

        InstanceHelper.PauseInstance();
        // A posted event waits for a later step to be delivered. During the pause 0.2 seconds
        // bring nothing; after it a single step is enough.
        ClientEventMgr.Instance.PostEvent(ClientEvent.CE_LINE_INFO);
        game.Step(0.2f);
        Assert.Empty(_events);
        InstanceHelper.ResumeInstance();
        game.Step();
        Assert.Single(_events);

        InstanceHelper.CompleteInstance();
        Assert.False(GameInput.Instance.GetEnableInput());
    }

    [Fact]
    public void Auto_fight_rests_while_the_player_steers_and_reports_experience_by_the_minute()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 106) });
        var manager = InstanceManager.Instance;
        manager.IsAutoFighting = true;
        // The player's steering interrupts auto fight without switching it off. The break still
        // holds after 2 seconds and is over after 4.
        ClientEventMgr.Fire(ClientEvent.CE_PLAYERCONTROLED);
        game.Step(2);
        Assert.True(manager.IsAutoFighting && manager.IsInBreakingAutoFight);
        game.Step(2);
        Assert.True(game.Player.GetAIEnable() && !manager.IsInBreakingAutoFight);

        ClientEventMgr.Fire(ClientEvent.CE_PLAYERCONTROLED);
        game.Step(1);
        // Subscribes only now, so that events from the first part do not count. The list also
        // fixes the order in which switching off announces them.
        Record(ClientEvent.SHOW_AUTO_BATTLE_GET_EXP, ClientEvent.UPDATE_AUTO_BATTLE_UI, ClientEvent.CE_AUTO_FIGHT_STATE_CHANGED);
        manager.IsAutoFighting = false;
        Assert.False(manager.IsInBreakingAutoFight);
        Assert.Equal([ClientEvent.SHOW_AUTO_BATTLE_GET_EXP, ClientEvent.UPDATE_AUTO_BATTLE_UI, ClientEvent.CE_AUTO_FIGHT_STATE_CHANGED], _events);

        var reports = new List<object?>();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.SHOW_AUTO_BATTLE_GET_EXP, args => reports.Add(((CEventObjectArgs)args!).Value[1]));
        foreach (var gained in new ulong[] { 100, 300 })
        {
            ClientEventMgr.Fire(ClientEvent.CE_LOCALPLAYER_EXP_ADDED, new CEventObjectArgs([gained, 1u]));
            // Slightly more than half a minute, so that one report falls into each step. 100 in
            // the first half is reported as 200 a minute, and 100 + 300 in the whole minute as
            // 400.
            game.Step(30.5f);
        }

        Assert.Equal([200ul, 400ul], reports);
    }

    [Fact]
    public void A_new_role_cannot_fight_by_itself_yet()
    {
        using var game = WorldGame.Enter();

        InstanceManager.Instance.SetOnHook(true);

        Assert.False(InstanceManager.Instance.IsAutoFighting);
    }

    [Fact]
    public void Who_has_fallen_without_mendings_left_may_go_while_his_friends_fight_on()
    {
        const string offer = "UIReliveWindow/ReliveButton";
        using var game = WorldGame.Enter();
        game.GoTo(2001);
        // The number of revivals comes before the death, so the client knows that none is left
        // when it has to offer the way out.
        game.Receive(new S2CDungeonReviveTimes { times = 0 });
        game.Receive(new S2CNwarUnitDead { id = game.Player.UID.obj_idx });
        game.StepUntil(() => game.Find(offer) is not null, "may choose");
        game.Step(1);
        game.Click(offer);
        game.Click("UINoticeWindow/OKButton");
        game.StepUntil(() => SceneHelp.Instance.CurSceneID == 1001 && game.IsInPlay, "is outside");
        game.Step(1);
        // Outside, the player must be alive again and the offer gone.
        Assert.Equal((false, null), (game.Player.IsDead(), game.Find(offer)));
    }

    [Fact]
    public void A_safe_area_marks_the_player_and_says_so()
    {
        using var game = WorldGame.Enter();
        // The starting place serves as the ground outside. The area's centre need not be walkable,
        // so the place inside is clamped to walkable ground.
        var (outside, area) = (game.Player.Position, WorldGame.Shown<WildSafeAreaComponent>().Single().Transform.Position);

        (Vector3, string)[] crossings =
            [(InstanceHelper.ClampInWalkableRange(area, 8), "Nobody fights here"), (outside, "leaving safe ground")];
        foreach (var (place, tip) in crossings)
        {
            game.OnServer((master, player) => master.Put(player, 1001, new Vector2(place.X, place.Z)));
            game.StepUntil(() => game.Sees(tip), "reads " + tip, within: 5);
            Assert.Equal(place != outside, game.Player.IsInSafeArea);
        }
    }

    [Fact]
    public void Only_the_changed_parts_of_a_score_are_announced()
    {
        using var game = WorldGame.Enter();
        Record(ClientEvent.CE_INSTANCE_DEAD_SPACE_LV_CHANGED, ClientEvent.CE_INSTANCE_DEAD_SPACE_SCORE_CHANGED,
            ClientEvent.CE_INSTANCE_DEAD_SPACE_EXP_CHANGED);

        // The counts add up over the passes: the first score changes all three parts and gives 3,
        // the same score again adds nothing, and 6 instead of 5 adds one for the score alone,
        // which makes 4.
        foreach (var (score, events) in new[] { (5u, 3), (5u, 3), (6u, 4) })
        {
            game.OnServer((_, player) => player.Send(new S2CDungeonDeadSpaceScore { lv = 1, score = score, exp = 9 }));
            game.Step();
            Assert.Equal(events, _events.Count);
        }
    }

    [Fact]
    public void A_players_name_cannot_bring_markup_of_its_own()
    {
        using var game = WorldGame.Enter();
        // The name tries both kinds of brackets. Angle ones must come out as ‹ and ›, square ones
        // as round ones, so that only the colour put around the name works as markup.
        game.Player.UserName = "<size=99>[b]Ash";

        var text = ((CommonInstanceState)Game.Instance.GetFSM()!.GetCurState()!).LocalPlayerName(game.Player);

        Assert.Equal("<color=#0AE800>‹size=99›(b)Ash</color>", text);
    }

    private void Record(params ClientEvent[] ids)
    {
        // The loop variable is new on each pass, so each handler adds its own event and the list
        // keeps the order of arrival.
        foreach (var id in ids)
            ClientEventMgr.Instance.SubscribeClientEvent(id, _ => _events.Add(id));
    }
}
