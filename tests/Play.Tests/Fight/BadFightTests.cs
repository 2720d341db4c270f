/*
 * Disturbs casts with deaths, removals, lost links, map changes, late answers and messages in the
 * wrong order, then checks that client and server agree again. The tests share a pattern:
 * StartAfresh clears the scene, Press or Tap begins a cast, the mishap follows, AssertSettled
 * compares both sides, and AssertCanStrike proves that a new cast still lands. AssertSettled has
 * to come before AssertCanStrike, which empties the map of the foes to be compared.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using Net;
using zr;
using static Kiln.Play.Tests.Fight.Arena;

namespace Kiln.Play.Tests.Fight;

/// <summary>Whatever happens in the middle of a cast, the client ends up in the server's state and can fight on.</summary>
public sealed class BadFightTests
{
    /// <summary>
    /// Bite and Cinder are cast by a pot through forged messages: a hit by Bite shows at once, one
    /// by Cinder only when its bullet arrives. Unknown is an id for which the client is expected to
    /// report an error.
    /// </summary>
    private const uint Village = 1001, Bite = 5101, Cinder = 5501, Unknown = 99_999;

    /// <summary>A rush, a volley, a charge and a chain, each with the seconds after which it is under way.</summary>
    [Theory]
    [InlineData(Warden, 2, 0.1f)]
    [InlineData(Emberwright, 2, 0.45f)]
    [InlineData(Emberwright, 4, 0.4f)]
    [InlineData(Shard, 5, 0.2f)]
    public void A_cast_that_is_cut_short_leaves_nothing_stuck(uint vocation, uint slot, float underWay)
    {
        using var arena = new Arena(vocation);
        var game = arena.Game;
        // One arena goes through all the mishaps in turn. The change of map stands last because
        // nothing in the loop leads back to the lake.
        Action<Beast>[] mishaps =
        [
            target => game.OnServer((master, player) => master.Kill(target, player)),
            target => game.OnServer((_, player) => player.Map!.Remove(target)),
            target => FallAndRise(arena, target),
            _ => Reconnect(game),
            _ => game.GoTo(Village),
        ];

        foreach (var mishap in mishaps)
        {
            StartAfresh(arena);
            // A second pot stands close to the first, so a foe remains when the target is killed
            // or removed.
            Beast[] pots = [arena.SpawnPot(6), arena.SpawnPot(6.5f, 1)];
            var isCharged = Press(arena, slot);
            game.Step(underWay);
            // Needs the cast to be still running, so underWay must lie within it. Single fails if
            // the skill aims at neither pot.
            var target = pots.Single(pot => pot.Uuid == arena.Player.GetCurSkill()!.TargetID);

            mishap(target);
            // For a charge the finger stays down throughout the mishap, so the release reaches a
            // client whose target, link or map may be gone.
            if (isCharged)
                game.LetGo();
            game.Step(2.5f);

            AssertSettled(arena, pots);
            AssertCanStrike(arena, slot);
        }
    }

    [Theory]
    [InlineData(Warden)]
    [InlineData(Emberwright)]
    [InlineData(Shard)]
    public void A_fight_can_be_won_even_if_answers_come_300_ms_late(uint vocation)
    {
        using var arena = new Arena(vocation);
        var game = arena.Game;
        var foes = Enumerable.Range(0, 3).Select(nth => arena.Spawn(Clodling, game.Free(4, nth), health: 500)).ToArray();
        // The delay starts only after the foes have been spawned and shown.
        game.SlowDown(() => 0.3f);

        foreach (var slot in new uint[] { 2, 3, 4, 5, 12 })
        {
            arena.Tap(slot);
            game.Step(1);
        }
        arena.Hold(1);
        game.StepUntil(() => !foes.Any(foe => foe.IsAlive), "wins");
        // The button must be released before the settling check, which demands an idle player.
        game.LetGo();
        game.Step(2);

        AssertSettled(arena, foes);
        AssertCanStrike(arena, 2);
    }

    [Fact]
    public void Casts_and_hits_out_of_order_or_of_unknown_skills_freeze_nobody()
    {
        // Each case below has its own attack number, this one, +8 or +16, so that the records of
        // one attack are not matched with another's.
        const uint Number = 4_000_000;
        using var arena = new Arena(Warden);
        var game = arena.Game;
        var (pot, own) = (arena.SpawnPot(6), arena.Player.UID.obj_idx);
        var flinches = Flinches(arena.Player);
        void Cast(uint skill, uint number) =>
            game.Receive(new S2CNwarSkill { uuid = pot.Uuid, skill_id = skill, em_id = number, cur_pos = pot.Position.ToWire(), target_ids = { own } });
        void Hit(uint skill, uint number) =>
            game.Receive(new S2CNwarHit { hit = new() { act_id = pot.Uuid, dst_id = own, skill_id = skill, em_id = number, dmg = 1 } });

        // The hit arrives before its cast and must show immediately. The late cast must not show
        // it a second time, so the count stays at one.
        Hit(Bite, Number);
        Assert.Single(flinches);
        Cast(Bite, Number);
        game.Step(2);
        Assert.Single(flinches);

        game.ExpectErrors($"{Unknown}");
        Cast(Unknown, Number + 8);
        Hit(Unknown, Number + 8);
        game.Step(2);
        Assert.Single(flinches);
        AssertSettled(arena, [pot]);

        // The caster leaves while its bullet flies.
        Cast(Cinder, Number + 16);
        // The hit is known at once, but the flinch waits for the bullet: still one after 0.3
        // seconds, two after the next 2, although the caster has been removed meanwhile.
        Hit(Cinder, Number + 16);
        game.Step(0.3f);
        Assert.Single(flinches);
        game.OnServer((_, player) => player.Map!.Remove(pot));
        game.Step(2);
        Assert.Equal(2, flinches.Count);
        AssertCanStrike(arena, 2);

        // An attack that has landed takes late records for half a minute, and is then forgotten.
        Assert.NotNull(EffectManager.Instance.GetAttackInstance(Number));
        // The first attack is at least 6.3 seconds old here, from steps of 2, 2, 0.3 and 2, and is
        // still kept; 30 more take it past the limit.
        game.Step(30);
        Assert.Null(EffectManager.Instance.GetAttackInstance(Number));
    }

    /// <summary>
    /// Checks that the client has seen the death before reviving, as otherwise the revival would
    /// test nothing. The caller's next step brings the news of it.
    /// </summary>
    private static void FallAndRise(Arena arena, Beast killer)
    {
        arena.Game.OnServer((master, player) => master.Kill(player, killer));
        arena.Game.Step(2);
        Assert.True(arena.Player.IsDead());
        arena.Game.OnServer((_, player) => arena.Game.Server.Get<Sample.Server.Life>().Revive(player));
    }

    private static void Reconnect(WorldGame game)
    {
        game.CutLink();
        // Gives the client time to notice the cut, since the condition below could otherwise hold
        // on the old state.
        game.Step(1);
        game.StepUntil(() => game.IsInPlay && !NetReconnect.Instance.IsReconnect, "is back");
    }

    /// <summary>
    /// Foes, cooldowns and energy are reset on the server, and the half second lets the client hear
    /// of it. Without this, an earlier round could make the next cast fail.
    /// </summary>
    private static void StartAfresh(Arena arena)
    {
        arena.Game.OnServer((_, player) =>
        {
            GameMaster.Empty(player.Map!);
            Casts.ClearCooldowns(player);
            Sample.Server.Life.SetEnergy(player, player.MostEnergy);
        });
        arena.Game.Step(0.5f);
    }

    /// <summary>True when the skill is a charge, whose button stays held.</summary>
    private static bool Press(Arena arena, uint slot)
    {
        var isCharged = arena.Game.Server.Get<Tables>().Skills[SkillManager.Instance.GetFitSkillId(slot)].LongestCharge > 0;
        arena.Hold(slot);
        if (!isCharged)
        {
            // Lifts the finger where it is, which turns the hold into a tap. A charge is left
            // held, and the caller must let go.
            Application.Input.InjectPointer(Application.Input.PointerPosition, pressed: false);
            arena.Game.Step();
        }
        return isCharged;
    }

    private static void AssertSettled(Arena arena, Beast[] foes)
    {
        var own = arena.Game.ServerPlayer;
        arena.Game.StepUntil(() => own.Health == arena.Player.CurLife, "has the server's health", within: 10);
        Assert.False(arena.Player.IsDead());
        Assert.True(arena.Player.IsIdle());
        Assert.False(InstanceManager.Instance.IsInCastingReadyStage);
        foreach (var foe in foes)
        {
            // A foe that is dead or out of the server's sight may have no figure or a dead one.
            // Any other must have the same health on both sides and stand idle.
            var figure = ActorManager.Instance!.GetActor(foe.Uuid);
            if (!foe.IsAlive || !own.Seen.Contains(foe))
                Assert.True(figure == null || figure.IsDead());
            else
                Assert.Equal((foe.Health, true), (figure!.CurLife, figure.IsIdle()));
        }
    }

    private static void AssertCanStrike(Arena arena, uint slot)
    {
        StartAfresh(arena);
        var pot = arena.SpawnPot(2);
        arena.Tap(slot);
        // Two conditions, because lower health alone could be a client's guess; it must also equal
        // the server's value.
        arena.Game.StepUntil(() => Figure(pot).CurLife < pot.MostHealth && Figure(pot).CurLife == pot.Health, "strikes again", within: 3);
        arena.Game.StepUntil(arena.Player.IsIdle, "ends the cast", within: 3);
    }
}
