/*
 * Plays fights through the skill buttons and compares what the client shows with the server's
 * state and tables. Most tests build an Arena, spawn a pot or a real foe at a chosen distance, tap
 * or hold a slot, and step the clock before they check. Arena.Hits holds the server's hits and
 * Flinches the frames in which a figure reacts, so damage and display can be checked apart. A held
 * button stays down until LetGo, which matters wherever a cast has to end.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using zr;
using zr.ui.wui;
using static Kiln.Play.Tests.Fight.Arena;

namespace Kiln.Play.Tests.Fight;

/// <summary>Fights with the buttons against the sample server.</summary>
public sealed class FightTests
{
    [Theory]
    [InlineData(Warden)]
    [InlineData(Emberwright)]
    [InlineData(Shard)]
    public void Every_skill_does_what_the_tables_say(uint vocation)
    {
        using var arena = new Arena(vocation);
        var game = arena.Game;
        foreach (var slot in new uint[] { 2, 3, 4, 5 })
        {
            // The skill is looked up through the client's slot but read from the server's tables,
            // so the expected values are those that the server reckons with.
            var skill = game.Server.Get<Tables>().Skills[SkillManager.Instance.GetFitSkillId(slot)];
            var outcome = skill.Outcome!;
            // Clears the previous pot and fills the energy, so that no slot fails for what an
            // earlier one has cost.
            game.OnServer((_, player) =>
            {
                GameMaster.Empty(player.Map!);
                Sample.Server.Life.SetEnergy(player, player.MostEnergy);
            });
            var pot = arena.SpawnPot(2);
            var flinches = Flinches(Figure(pot));
            // Damage before luck and spread: an attack of 100 with power 1.5 against a defence of
            // 20 gives 130.
            var plain = game.ServerPlayer.Attack * outcome.Power - pot.Defence;
            arena.Hits.Clear();

            arena.Hold(slot);
            // A charge is held 0.1 seconds beyond its longest time, so it is released at full
            // strength; other skills are released without a wait.
            game.Step(skill.LongestCharge == 0 ? 0 : skill.LongestCharge + 0.1f);
            game.LetGo();
            // The table has seconds and the client milliseconds, hence the factor.
            Assert.Equal(skill.Cooldown * 1000, arena.Player.GetSkillCDIns(skill.Id)!.life_time, 1f);
            game.Step(1.5f);

            if (outcome.Buff != 0)
                Assert.True((outcome.IsBuffForCaster ? arena.Player : Figure(pot)).BuffCtrl!.HasActive(outcome.Buff), $"buff of {skill.Id}");
            // A skill without power deals no damage, so the checks of the hit would fail for it.
            if (outcome.Power == 0)
                continue;
            var hit = Assert.Single(arena.Hits, hit => hit.skill_id == skill.Id);
            // The lucky factor is taken out first, so that one range fits both kinds of hit. If
            // the spread were 0.1, a plain 130 would allow 116 to 144, including 1 either way for
            // rounding.
            var luck = hit.hit_type == Blows.Lucky ? Blows.LuckyFactor : 1;
            Assert.InRange(hit.dmg / luck, plain * (1 - Blows.Spread) - 1, plain * (1 + Blows.Spread) + 1);
            Assert.NotEmpty(flinches);
            Assert.Equal(pot.Health, Figure(pot).CurLife);
        }

        var start = arena.Player.Position;
        arena.Tap(12);
        game.Step(0.6f);
        Assert.Equal("1", game.Read("TxtCount"));
        // Slot 12 is the dodge: one use must move the player and leave a count of 1 on display.
        Assert.True(Places.FlatDistance(start, arena.Player.Position) > 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_dodge_that_is_cut_short_the_server_has_the_player_where_he_is(bool dodgesAgain)
    {
        using var arena = new Arena(Warden);
        var start = arena.Player.Position;
        arena.Tap(12);
        arena.Game.Step(0.1f);
        // Stops the dodge on the client after a tenth of a second, when the server has been told
        // of a longer way. In the second case another dodge starts straight from there.
        arena.Player.Halt();
        if (dodgesAgain)
            arena.Tap(12);
        arena.Game.Step(1);

        var place = arena.Player.Position;
        // The lower bound proves that he moved at all; otherwise equal places would prove nothing.
        Assert.InRange(Places.FlatDistance(start, place), 0.5f, 10);
        // The server keeps a flat position, so the client's X and Z are compared with it and the
        // height is dropped.
        Assert.InRange(Vector2.Distance(new(place.X, place.Z), arena.Game.ServerPlayer.Position), 0, 0.1f);
    }

    [Theory]
    [InlineData(Warden)]
    [InlineData(Emberwright)]
    [InlineData(Shard)]
    public void A_new_role_beats_three_clodlings_with_all_steps_of_its_attack(uint vocation)
    {
        using var arena = new Arena(vocation, isNewRole: true);
        // Health is left at the value in the tables, since a new role must be able to win this
        // fight.
        var foes = Enumerable.Range(0, 3).Select(nth => Figure(arena.Spawn(Clodling, arena.Game.Free(4, nth)))).ToArray();

        arena.Hold(1);
        var end = Application.Clock.Time + 30;
        // A beaten foe's figure may already be destroyed, so either state counts as beaten. The
        // loop ends after 30 seconds at the latest, and the assertion below then tells who is
        // left.
        while (Application.Clock.Time < end && !foes.All(foe => foe.IsDestroy || foe.IsDead()))
            arena.Game.Step();

        Assert.All(foes, foe => Assert.True(foe.IsDestroy || foe.IsDead()));
        // The record also holds the foes' blows, so it is narrowed to the player's own. Each step
        // of the attack has its own skill id, and all three must occur.
        Assert.Equal(3, arena.Hits.Where(hit => hit.act_id == arena.Player.UID.obj_idx).DistinctBy(hit => hit.skill_id).Count());
        Assert.True(arena.Player.CurLife > arena.Player.FullLife / 2);
    }

    [Theory]
    [InlineData(Warden, "SwingHammer")]
    [InlineData(Emberwright, "Bullet")]
    public void The_first_strike_on_a_map_is_seen_as_early_as_the_second(uint vocation, string effect)
    {
        using var arena = new Arena(vocation);
        arena.SpawnPot(2);
        // Arguments are evaluated from left to right, so the expected value is the first strike on
        // this map and the actual one the second.
        Assert.Equal(FramesToBeSeen(), FramesToBeSeen());

        int FramesToBeSeen()
        {
            // Two seconds let the effect of the previous strike disappear, as it would otherwise
            // be seen at once.
            arena.Game.Step(2);
            var start = Application.Clock.FrameCount;
            arena.Tap(1);
            arena.Game.StepUntil(() => WorldGame.Shown<Renderer>().Any(part => IsPartOfEffect(part.Transform)), "sees " + effect, within: 1);
            return Application.Clock.FrameCount - start;
        }

        // Climbs from the renderer's transform to its parents until a name begins with the
        // effect's, or the root is passed.
        bool IsPartOfEffect(Transform? part) =>
            part != null && (part.Name.StartsWith(effect, StringComparison.Ordinal) || IsPartOfEffect(part.Parent));
    }

    [Theory]
    [InlineData(Warden)]
    [InlineData(Shard)]
    public void Whoever_fights_a_boss_hand_to_hand_stays_in_front_of_it(uint vocation)
    {
        const uint OldCraquelure = 2101, Rush = 2;
        using var arena = new Arena(vocation);
        var game = arena.Game;
        // With this much health the boss outlasts the 25 seconds.
        var boss = Figure(arena.Spawn(OldCraquelure, game.Free(7), health: 1_000_000));
        // The direction is fixed at the start. The dot product with it gives the distance still in
        // front of the boss, and would turn negative if the player slipped through to the other
        // side.
        var ahead = Vectors.Normalize(boss.Position - arena.Player.Position);

        arena.Tap(Rush);
        arena.Hold(1);
        for (var second = 0; second < 25; second++)
        {
            // Healed every second, so that the player's death cannot end the fight early.
            game.OnServer((_, player) => game.Server.Get<Sample.Server.Life>().SetHealth(player, player.MostHealth));
            game.Step(1);
            Assert.InRange(Vector3.Dot(boss.Position - arena.Player.Position, ahead), 1.5f, 7.5f);
        }

        game.Shot("boss");
        // Guards against passing by standing idle: more than 20 hits must have reached the boss.
        Assert.True(arena.Hits.Count(hit => hit.dst_id == boss.UID.obj_idx) > 20);
    }

    [Fact]
    public void A_roll_at_a_boss_ends_in_front_of_him_and_one_aside_leads_all_the_way()
    {
        const uint OldCraquelure = 2101, Roll = 1001;
        using var arena = new Arena(Warden);
        var (game, player) = (arena.Game, arena.Player);
        var boss = Figure(arena.Spawn(OldCraquelure, game.Free(3)));
        var (start, ahead) = (player.Position, Vectors.Normalize(boss.Position - player.Position));

        // The roll follows the way the player faces, so he is turned first.
        player.TurnDir(ahead);
        Assert.True(player.AttackCtrl!.Attack(Roll));
        game.Step(1);
        // The boss stands 3 away, so the roll must break off after 1 to 1.5, while the free one
        // below covers 3.5 to 4.
        Assert.InRange(Vector3.Dot(player.Position - start, ahead), 1, 1.5f);

        (start, ahead) = (player.Position, Vector3.Cross(Vector3.UnitY, ahead));
        // The cross product with the upward axis gives a level direction at right angles to the
        // boss: (0, 0, 1) becomes (1, 0, 0).
        player.TurnDir(ahead);
        Assert.True(player.AttackCtrl.Attack(Roll));
        game.Step(1);
        Assert.InRange(Vector3.Dot(player.Position - start, ahead), 3.5f, 4);
    }

    [Fact]
    public void Whoever_cannot_reach_a_foe_beyond_the_walkable_ground_stops_at_its_edge()
    {
        const uint Beast = WorldGame.FirstMadeUpBeast;
        using var arena = new Arena(Warden);
        var (game, player) = (arena.Game, arena.Player);
        var (shore, water) = (Vector3.Zero, Vector3.Zero);
        // Turns the ray step by step until a fitting place is found; shore and water are set
        // together, so a zero shore means that the search goes on.
        for (var turn = 0f; shore == Vector3.Zero; turn++)
        {
            var way = zr.Maths.Util.AngleToVector(turn);
            // The ray must meet an edge within 60, and no walkable ground may lie within 3.5 of
            // the point 4 beyond it. This rules out narrow gaps with ground on the other side.
            if (ZNavMesh.Raycast(player.Position, player.Position + way * 60, out var edge, 0) && !ZNavMesh.SamplePosition(edge.position + way * 4, out _, 3.5f, 0))
                (shore, water) = (edge.position, edge.position + way * 4);
        }

        player.MoveCtrl!.TryWalkToAlong(shore);
        game.StepUntil(player.IsIdle, "comes to the shore");
        game.ShowBeast(Beast, Arena.PracticePot, water);
        // The target is set by hand, so the tap goes for this beast and not for one that the
        // client might choose.
        player.AttackCtrl!.CurSelectActor = game.StepUntilShown(Beast).GetActorComp();

        arena.Tap(1);
        game.Step(1);
        Assert.True(player.IsIdle());
    }

    [Fact]
    public void A_foe_that_the_game_has_chosen_is_kept_from_farther_away_once_struck()
    {
        using var arena = new Arena(Arena.Warden);
        var (player, pot) = (arena.Player, Arena.Figure(arena.SpawnPot(6)));
        arena.Game.StepUntil(() => player.CurSelectActor == pot, "sees the pot");
        arena.Tap(1);
        // The strike must have landed before the player is moved away, as it is what makes the
        // choice last.
        arena.Game.StepUntil(() => arena.Hits.Count > 0, "strikes it");

        // Puts the player 14 from the pot on the same line, more than twice the distance at which
        // it was chosen.
        player.SetPosition(pot.Position + 14 * Vectors.Normalize(player.Position - pot.Position));
        arena.Game.Step();
        Assert.Same(pot, player.CurSelectActor);
    }

    [Fact]
    public void A_new_skill_is_shown_opens_its_button_and_describes_itself()
    {
        const uint Bash = 1110;
        using var arena = new Arena(Warden, isNewRole: true);
        var game = arena.Game;
        game.OnServer((_, player) => game.Server.Get<Skills>().Teach(player, [Bash]));
        game.Step(1);
        Assert.Equal("Bash", game.Read("UINewSkillWindow/Name"));
        // The lock is still there while the new skill is being presented; it goes only after the
        // picture's flight.
        Assert.NotNull(game.Find("SkillBar/2/SkillLock"));
        game.StepUntil(() => game.Find("Flyer") is not null, "sees its picture fly", within: 2);
        // Opening a window during the flight must remove the picture at once and still leave the
        // button unlocked afterwards.
        UIManager.Instance.ShowSysWindow("UIBagWindow");
        game.Step(0.1f);
        Assert.Null(game.Find("Flyer"));
        UIManager.Instance.CloseWindow("UIBagWindow");
        game.Step(1);
        Assert.Null(game.Find("SkillBar/2/SkillLock"));

        arena.SpawnPot(2);
        arena.Hold(2);
        game.Step(1);
        Assert.Equal("Bash", game.Read("UISkillDescTipsWindow/Name"));
        game.LetGo();
        // A long hold only describes the skill. Even with a foe in reach, letting go must not cast
        // it, which a cooldown would give away.
        Assert.False(arena.Player.IsSkillInCD(Bash));

        // The mark for a new skill shows at the first opening and is gone at the second.
        foreach (var isNew in new[] { true, false })
        {
            UIManager.Instance.ShowWindow("UISkillWindow");
            game.Step(1);
            Assert.True(game.Sees("Learned at the lake"));
            Assert.Equal(isNew, game.Find("UISkillWindow/New") is not null);
            game.Shot("skills");
            UIManager.Instance.CloseWindow("UISkillWindow");
        }
    }

    [Fact]
    public void A_foe_behind_an_obstacle_is_reached_round_it()
    {
        // Enters the world directly, since Arena would move the role to the open shore, and this
        // test needs an obstacle.
        using var game = WorldGame.Enter();
        Beast pot = null!;
        game.OnServer((master, player) => pot = master.Spawn(player, PracticePot, 6, 0));
        game.StepUntilShown(pot.Uuid);
        // Confirms that the straight line is blocked; without this the strike would not prove a
        // way round.
        Assert.True(ZNavMesh.Raycast(game.Player.Position, Figure(pot).Position, out _, 0));
        game.Click("SkillBar/1");
        game.StepUntil(() => pot.Health < pot.MostHealth, "strikes", within: 5);
    }

    [Fact]
    public void An_automatic_walk_outlasts_a_look_at_a_skill_but_ends_with_a_blow()
    {
        using var arena = new Arena(Warden);
        var (game, paths) = (arena.Game, TargetPathManager.Instance);
        // The pot stands 1 beside the path and 8 along it, while the walk leads to 20, so the walk
        // is still going on when the blow is struck.
        var pot = arena.Spawn(PracticePot, arena.Player.Position + new Vector3(1, 0, 8), health: 100_000);
        paths.GoToConstPosition(arena.Player.Position + new Vector3(0, 0, 20));
        game.Step(0.2f);
        arena.Hold(2);
        game.Step(1);
        Assert.NotNull(game.Find("UISkillDescTipsWindow"));
        game.LetGo();
        Assert.True(paths.IsNavigating && arena.Player.IsWalking());

        arena.Tap(1);
        // Navigation must end with the tap itself, before the strike lands.
        Assert.False(paths.IsNavigating);
        game.StepUntil(() => pot.Health < pot.MostHealth, "strikes", within: 2);
        game.Step(1);
        Assert.False(arena.Player.IsWalking());
    }

    [Fact]
    public void A_stunned_player_who_keeps_trying_to_strike_is_refused_in_one_line()
    {
        const uint Stun = 1130;
        using var arena = new Arena(Warden);
        arena.Game.OnServer((_, player) => arena.Game.Server.Get<Buffs>().Give(player, Stun, 3, player));
        arena.Game.Step(0.1f);
        // Four tries with 0.3 seconds after each take about 1.2 seconds, well within the stun of
        // 3, so each one is refused.
        for (var blow = 0; blow < 4; blow++)
        {
            arena.Tap(1);
            arena.Game.Step(0.3f);
        }
        Assert.True(arena.Game.Sees("You cannot do that"));
        // The four refusals must share one line of text and not pile up.
        Assert.Single(WorldGame.Shown<UICommonTips>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_heavy_blow_shakes_the_camera_if_the_player_allows_it(bool isAllowed)
    {
        const uint Tremor = 4;
        using var arena = new Arena(Warden);
        GlobalSettings.Instance.CameraShake = isAllowed;
        // Lets the camera come to rest first, because its height is then taken as the measure for
        // the shaking.
        arena.Game.Step(2);
        var camera = Game.Instance.MainCamera!.Transform;
        var (rest, farthest) = (camera.Position.Y, 0f);

        arena.Tap(Tremor);
        // Keeps the largest deviation of 45 frames, since the camera may be passing its rest
        // height in any single one.
        for (var frame = 0; frame < 45; frame++)
        {
            arena.Game.Step();
            farthest = Math.Max(farthest, Math.Abs(camera.Position.Y - rest));
        }

        Assert.Equal(isAllowed, farthest > 0.1f);
        // Holds in both cases: after a shake the camera must be back within 0.01 of its height.
        Assert.Equal(rest, camera.Position.Y, 0.01f);
    }

    [Fact]
    public void A_role_falls_and_is_mended()
    {
        using var arena = new Arena(Warden);
        var game = arena.Game;
        var pot = arena.SpawnPot(2);

        game.OnServer((master, player) => master.Kill(player, pot));
        game.StepUntil(arena.Player.IsDead, "falls");
        // Nothing that he opens now takes the offer away.
        UIManager.Instance.ShowSysWindow("UIBagWindow");
        // Leaves the bag open for two seconds over the offer, and the button must still be there
        // to click.
        game.Step(2);
        game.Click("ReliveButton");
        game.StepUntil(() => game.Find("ScreenFade") is not null, "gets up in the dark, which hides a map that is loading", within: 1);
        game.Step(1);

        Assert.False(arena.Player.IsDead());
        Assert.Null(UIManager.Instance.GetWindow("UIReliveWindow"));
        // He must rise with full health by the server's count, and with the revival buff whose id
        // comes from the game's constants.
        Assert.Equal(game.ServerPlayer.MostHealth, arena.Player.CurLife);
        Assert.True(arena.Player.BuffCtrl!.HasActive(GameConstHelper.GetUint("GAME_PK_REVIVE_BUFF_ID")));
    }
}
