using Hearth;
using Kiln.Harness;
using Kiln.Protocol;
using Net;
using zr;

namespace Kiln.Play.Tests.World;

/// <summary>The state of an instance and its manager, while a role plays.</summary>
public sealed class InstanceTests
{
    private readonly List<ClientEvent> _heard = [];

    [Fact]
    public void Posted_events_wait_while_the_instance_is_paused_and_its_end_takes_the_input()
    {
        using var game = WorldGame.Enter();
        Hear(ClientEvent.CE_LINE_INFO);

        InstanceHelper.PauseInstance();
        ClientEventMgr.Instance.PostEvent(ClientEvent.CE_LINE_INFO);
        game.Step(0.2f);
        Assert.Empty(_heard);
        InstanceHelper.ResumeInstance();
        game.Step();
        Assert.Single(_heard);

        InstanceHelper.CompleteInstance();
        Assert.False(GameInput.Instance.GetEnableInput());
    }

    [Fact]
    public void Auto_fight_opens_with_its_system_rests_while_the_player_steers_and_reports_experience_by_the_minute()
    {
        using var game = WorldGame.Enter();
        var manager = InstanceManager.Instance;
        manager.IsAutoFighting = true;
        Assert.False(manager.IsAutoFighting);

        game.OnServer((master, player) => master.SkipToTask(player, 106));
        game.StepUntil(() => manager.IsAutoFighting = DBSysConfig.Instance!.GetConfigById(GameConst.SYS_AUTO_FIGHT)!.IsOpened, "may fight by itself");
        ClientEventMgr.Instance.FireEvent(ClientEvent.CE_PLAYERCONTROLED);
        game.Step(2);
        Assert.True(manager.IsAutoFighting && manager.IsInBreakingAutoFight);
        game.Step(2);
        Assert.True(game.Player.GetAIEnable() && !manager.IsInBreakingAutoFight);

        Hear(ClientEvent.SHOW_AUTO_BATTLE_GET_EXP, ClientEvent.UPDATE_AUTO_BATTLE_UI, ClientEvent.CE_AUTO_FIGHT_STATE_CHANGED);
        manager.IsAutoFighting = false;
        Assert.Equal([ClientEvent.SHOW_AUTO_BATTLE_GET_EXP, ClientEvent.UPDATE_AUTO_BATTLE_UI, ClientEvent.CE_AUTO_FIGHT_STATE_CHANGED], _heard);

        var reports = new List<object?>();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.SHOW_AUTO_BATTLE_GET_EXP, args => reports.Add(((CEventObjectArgs)args!).Value[1]));
        foreach (var gained in new ulong[] { 100, 300 })
        {
            ClientEventMgr.Instance.FireEvent(ClientEvent.CE_LOCALPLAYER_EXP_ADDED, new CEventObjectArgs([gained, 1u]));
            game.Step(30.5f);
        }

        Assert.Equal([200ul, 400ul], reports);
    }

    [Fact]
    public void Of_a_score_only_what_has_changed_is_announced()
    {
        using var game = WorldGame.Enter();
        Hear(ClientEvent.CE_INSTANCE_DEAD_SPACE_LV_CHANGED, ClientEvent.CE_INSTANCE_DEAD_SPACE_SCORE_CHANGED, ClientEvent.CE_INSTANCE_DEAD_SPACE_EXP_CHANGED);

        foreach (var (score, events) in new[] { (5u, 3), (5u, 3), (6u, 4) })
        {
            game.OnServer((_, player) => player.Send(new S2CDungeonDeadSpaceScore { lv = 1, score = score, exp = 9 }));
            game.Step();
            Assert.Equal(events, _heard.Count);
        }
    }

    [Fact]
    public void A_players_name_cannot_bring_markup_of_its_own()
    {
        using var game = WorldGame.Enter();
        game.Player.UserName = "<size=99>[b]Ash";

        var text = ((CommonInstanceState)Game.Instance.GetFSM()!.GetCurState()!).LocalPlayerName(game.Player);

        Assert.Equal("<color=#0AE800>‹size=99›(b)Ash</color>", text);
    }

    private void Hear(params ClientEvent[] ids)
    {
        foreach (var id in ids)
            ClientEventMgr.Instance.SubscribeClientEvent(id, _ => _heard.Add(id));
    }
}
