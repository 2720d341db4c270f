/*
 * Lets a second client attack the local player and follows the warning, the mark, the blow in
 * return and the changes of mode. The companion speaks the protocol directly, while the local
 * player uses buttons. Waits go through eve.StepUntil, as both clients have to move on together.
 */
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.instance_behaviour;
using static Kiln.Play.Tests.Fight.Arena;

namespace Kiln.Play.Tests.Fight;

/// <summary>Another player attacks the local one.</summary>
public sealed class DuelTests
{
    private const uint Spark = 1201;

    [Fact]
    public void A_player_who_is_attacked_learns_by_whom()
    {
        using var arena = new Arena(Warden);
        var game = arena.Game;
        using var eve = new Companion(game);
        // The id finds her figure in the local client, and the role is her state on the server;
        // the checks below use both.
        var (id, role) = (eve.Client.Uuid, game.Server.Get<Players>().Find(eve.Client.Uuid)!);
        game.OnServer((master, player) => master.Put(role, Lake, player.Position));
        eve.StepUntil(() => eve.Client.IsOnMap && ActorManager.Instance!.GetActor(id) is not null, "meets her at the lake");
        eve.Client.Main.Send(new C2SPlayerPkMode { mode = (uint)KillMode.Killer });
        // Her mode must have reached the server before she casts at another player.
        eve.StepUntil(() => role.KillMode == KillMode.Killer, "has her in a fighting mood");
        var attacker = ActorManager.Instance!.GetActor(id)!;
        // Checked before the attack, so that the same question answered with true below shows a
        // change.
        Assert.False(PKModeManagerEx.Instance.CanShowPVPBlood(attacker));

        // The caster's client reports when a bullet has arrived.
        eve.Client.On<S2CNwarSkill>(echo =>
            eve.Client.Map.Send(new C2SNwarSkill { uuid = id, skill_id = Spark, cur_pos = echo.cur_pos, em_id = echo.em_id, is_bullet_hit = 1 }));
        // No em_id is set here. The server's echo brings one, and the handler above sends it back
        // with the report of the hit, so it must be subscribed before this cast leaves.
        var cast = new C2SNwarSkill { uuid = id, skill_id = Spark, cur_pos = eve.Client.Position.ToWire() };
        cast.target_ids.Add(arena.Player.UID.obj_idx);
        eve.Client.Map.Send(cast);

        eve.StepUntil(() => game.Sees($"{attacker.UserName} is attacking you."), "is warned");
        Assert.True(PKModeManagerEx.Instance.CanShowPVPBlood(attacker));
        eve.StepUntil(() => HostileAttackBehaviour.GetHostileAttackActorObjIdx_static() == id, "marks the attacker");
        Assert.Equal(attacker.UserName, game.Read("AttackerMark"));
        game.Shot("attacked");

        // Her name is no longer white, so even a peaceful player may strike back.
        game.Click("AttackerMark");
        game.Click("SkillBar/1");
        eve.StepUntil(() => role.Health < role.MostHealth, "strikes back");

        // Each click moves on by one mode, so the order of this list matters. The client's mode is
        // waited for and then compared with the server's.
        foreach (var mode in new[] { KillMode.Friendly, KillMode.Peace })
        {
            game.Click("DuelButton");
            eve.StepUntil(() => PKModeManagerEx.Instance.PKMode == (uint)mode, "changes his mode");
            Assert.Equal(mode, game.ServerPlayer.KillMode);
        }
    }
}
