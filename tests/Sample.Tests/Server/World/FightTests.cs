/*
 * Checks the server's combat rules by sending casts from scripted clients and reading both the
 * messages that come back and the state of the units. A test usually enters a player, spawns
 * beasts or practice pots, starts collecting messages and then advances the server's time with
 * Step, StepUntil or Skip. Changes to server state go through Do, while what a client could ask
 * for is sent as a message. Collectors see what arrives after they are made, so the point at which
 * they are set up matters. EnterLearned and Sturdy prepare a caster with his skills and a target
 * that outlasts the test.
 */
using System.Numerics;
using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server.World;

using Player = Kiln.Sample.Server.Player;

/// <summary>Fights as the server decides them: casts, beasts and deaths.</summary>
public sealed class FightTests : WorldTest
{
    private const uint Hammer = 1101, Bash = 1110, Tremor = 1130, Dodge = 1001, BackOnOnesFeet = 9;
    private const uint CinderMoth = 2005, Shardback = 2006, Craquelure = 2101;

    [Theory]
    [InlineData(Warden)]
    [InlineData(Emberwright)]
    [InlineData(Shard)]
    public void Each_skill_does_what_the_tables_say(uint vocation)
    {
        var (client, player) = EnterLearned(vocation);
        // Kept for the handlers of its constructor: it wears the equipment and reports bullet
        // hits, without which skills that fire bullets would hurt nobody. Its Attack is not used
        // here.
        _ = new Fighter(client, player, Tables);
        // Eight pots stand close together so that a skill can reach its full number of targets; a
        // skill with a MostTargets above 8 would need more of them.
        var pots = Enumerable.Range(0, 8).Select(i => Sturdy(Spawn(player, PracticePot, 1.5f, i * 0.1f))).ToList();
        var (echoes, hits) = (Collect<S2CNwarSkill>(client), Collect<S2CNwarHit>(client));
        foreach (var skill in Tables.Skills.Values.Where(skill => skill.Outcome is not null && Skills.Knows(player, skill.LearnedAs)))
        {
            var outcome = skill.Outcome!;
            // A known amount before each cast makes the energy afterwards predictable: a skill
            // that costs 20 and yields nothing must leave 30.
            Do(() => Life.SetEnergy(player, 50));
            hits.Clear();
            Fighter.Cast(client, skill.Id, pots[0]);
            // Waits out the longest charge and the delay of the blow, with 0.3 s to spare, before
            // looking at the hits.
            Step(skill.LongestCharge + skill.HitDelay + 0.3f);

            Assert.Equal(skill.Id, echoes[^1].skill_id);
            // The hits carry the em_id of the cast's echo, which ties them to this cast.
            Assert.Equal(outcome.MostTargets, hits.Count(hit => hit.hit!.em_id == echoes[^1].em_id));
            foreach (var hit in hits.Select(hit => hit.hit!))
            {
                // A lucky blow is multiplied by its factor first; the spread then applies to both
                // kinds, and one point either way is tolerated.
                var plain = player.Attack * outcome.Power * (hit.hit_type == Blows.Lucky ? Blows.LuckyFactor : 1);
                Assert.InRange(hit.dmg, plain * (1 - Blows.Spread) - 1, plain * (1 + Blows.Spread) + 1);
            }

            Assert.Equal(50 - skill.Cost + outcome.Energy, player.Energy);
            // The buff must be on the caster or on the first pot, as the table says, and a skill
            // without a buff must leave none.
            Assert.Equal(outcome.Buff > 0, (outcome.IsBuffForCaster ? (Unit)player : pots[0]).Buffs.Exists(buff => buff.Row.Id == outcome.Buff));
            // Lets the skill run its course, so that the next one is not cast in the middle of it.
            Step(skill.Duration);
        }
        Assert.Equal(7, echoes.Count);
    }

    [Theory]
    [InlineData("not learned", false)]
    [InlineData("not ready", true)]
    [InlineData("out of range", true)]
    [InlineData("too cold", true)]
    [InlineData("stunned", true)]
    [InlineData("dead", true)]
    [InlineData("in another's name", false)]
    public void A_cast_is_refused_and_its_skill_does_not_cool_down_in_vain(string why, bool mayTryAgain)
    {
        var (client, player) = EnterLearned(Warden);
        var pot = Sturdy(Spawn(player, PracticePot, why == "out of range" ? 14 : 2));
        // The message is built as a valid cast; the switch below then spoils one condition, either
        // in the message itself or in the world.
        var cast = new C2SNwarSkill { uuid = client.Uuid, skill_id = Bash, cur_pos = client.Position.ToWire(), target_ids = { pot.Uuid } };
        // For "not ready" the same cast is sent once beforehand, so the second one meets the
        // cooldown. The default arm is the case "in another's name".
        Do(why switch
        {
            "not learned" => () => cast.skill_id = 1310,
            "not ready" => () => client.Map.Send(cast),
            "out of range" => () => pot.Place(player.Position + new System.Numerics.Vector2(14, 0)),
            "too cold" => () => Life.SetEnergy(player, 0),
            "stunned" => () => Server.Get<Buffs>().Give(player, Tremor, 5, pot),
            "dead" => () => Master.Kill(player, pot),
            _ => () => cast.uuid = pot.Uuid,
        });

        // Taken after the preparation, because the first cast of "not ready" has already been
        // echoed and has hurt the pot.
        var (health, echoes, cleared) = (pot.Health, Collect<S2CNwarSkill>(client), Collect<S2CNwarSkillClearCd>(client));
        client.Map.Send(cast);
        Step();
        Assert.Equal((0, health), (echoes.Count, pot.Health));
        // A refusal that may pass, such as lack of energy, tells the client to clear the cooldown
        // it has begun. For a skill he does not know or a foreign uuid no such message comes.
        Assert.Equal(mayTryAgain ? [Bash] : [], cleared.SelectMany(message => message.skill_ids));
    }

    [Fact]
    public void Nobody_strikes_or_dodges_faster_than_a_client_can()
    {
        var (client, player) = EnterLearned(Warden);
        var pot = Sturdy(Spawn(player, PracticePot, 2));
        var (echoes, dodges) = (Collect<S2CNwarSkill>(client), Collect<S2CNwarDodgeMove>(client));
        foreach (var skill in new[] { Hammer, Dodge })
        {
            for (var i = 0; i < 4; i++)
            {
                // Ten requests arrive at once, four times over a second, so 40 per skill. Of these
                // the server may echo 2 to 4 strikes and exactly 2 dodges.
                for (var burst = 0; burst < 10; burst++)
                    Fighter.Cast(client, skill, pot);
                Step(0.25f);
            }
        }

        Assert.InRange(echoes.Count(echo => echo.skill_id == Hammer), 2, 4);
        Assert.Equal(2, echoes.Count(echo => echo.skill_id == Dodge));
        // The first dodge leaves a count of 1 and the second a count of 0, after which further
        // ones are refused.
        Assert.Equal([1u, 0], dodges.Take(2).Select(count => count.times));
    }

    [Fact]
    public void Dodges_on_the_spot_do_not_add_up_to_a_leap()
    {
        var (client, player) = EnterLearned(Warden);
        var echoes = Collect<S2CNwarSkill>(client);
        for (var i = 0; i < 10; i++)
        {
            Fighter.Cast(client, Dodge, null);
            // Waits for the dodge's cooldown, so that all ten are accepted, as the count at the
            // end confirms.
            Skip(Tables.Float("GAME_DODGE_MOVE_CD"));
        }

        var start = player.Position;
        // Tries headings from 0 to 5.9 radians, almost a full circle, for a free spot 35 away. The
        // spot has to be free, or the move could be refused because of an obstacle and prove
        // nothing about the dodges.
        var far = Enumerable.Range(0, 60).Select(i => start + Ground.Heading(i / 10f) * 35).First(player.Map!.Grid.IsFree);
        client.Map.Send(new C2SNwarMoveStop { stop = new PkgNwarMove { id = client.Uuid, pos = far.ToWire() } });
        Step();
        Assert.Equal(10, echoes.Count);
        // The claimed stop must not be believed: the player is still within 1 of where he stood.
        Assert.InRange(player.Position.DistanceTo(start), 0, 1);
    }

    [Fact]
    public void A_blow_misses_whoever_rolls_in_time_and_hurts_him_when_he_does_not()
    {
        var (client, player) = Enter("ash");
        Do(() => Master.Put(player, Village, 103));
        var (beast, hits) = (Spawn(player, Clodling, 2), Collect<S2CNwarHit>(client));
        // Rolls as soon as the beast's cast is echoed, but stops doing so after the first hit
        // message, so the second blow finds him standing.
        client.On<S2CNwarSkill>(echo =>
        {
            if (echo.uuid == beast.Uuid && hits.Count == 0)
                Fighter.Cast(client, Dodge, null);
        });
        // One point of damage is enough to make the beast turn on the player.
        Do(() => Server.Get<Life>().Hurt(beast, 1, player));

        StepUntil(() => hits.Count == 1);
        // A dodged blow is still reported as a hit, with its own type and no damage.
        Assert.Equal((Blows.Dodged, 0ul, player.MostHealth), (hits[0].hit!.hit_type, hits[0].hit!.dmg, player.Health));
        StepUntil(() => hits.Count == 2);
        Assert.True(player.Health < player.MostHealth);
    }

    /// <summary>
    /// Compares a skill's range with the radius of its blow. If the range were larger, a beast
    /// could begin a blow from where it cannot reach. The id is in both pairs so that a failure
    /// names the skill.
    /// </summary>
    [Fact]
    public void Blows_around_the_caster_begin_only_where_they_reach() =>
        Assert.All(
            Tables.Skills.Values.Where(skill => !skill.NeedsTarget && skill.Outcome is { Power: > 0 }),
            skill => Assert.Equal((skill.Id, skill.Range), (skill.Id, skill.Outcome!.Radius)));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_beasts_blow_misses_a_player_who_has_left_its_reach(bool leaves)
    {
        var (client, player) = Enter("ash");
        var clodling = Spawn(player, Clodling, 1.5f);
        var casts = Collect<S2CNwarSkill>(client);
        Do(() => Server.Get<Life>().Hurt(clodling, 1, player));
        // The echo comes when the blow begins and the damage follows later; the player has to
        // leave between the two.
        StepUntil(() => casts.Count > 0);
        if (leaves)
            Do(() => Master.Put(player, Village, player.Position + new Vector2(0, 6)));
        // Half a second covers the delay of the blow, so that staying must have hurt and leaving
        // must not.
        Step(0.5f);
        Assert.Equal(leaves, player.Health == player.MostHealth);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_companion_strikes_only_while_its_owner_can_be_struck(bool isThere)
    {
        const uint Sparrow = 2, Peck = 6201;
        var (client, player) = EnterLearned(Warden);
        var pot = Sturdy(Spawn(player, PracticePot, 2));
        // Read before the cast, since the pot's health is compared with it at the end.
        var health = pot.Health;
        Do(() =>
        {
            Companions.Give(player, Sparrow);
            // Takes the owner off the map while his client stays connected and can still send the
            // companion's cast.
            if (!isThere)
                player.Map!.Remove(player);
        });
        // The owner's client sends the cast under its own uuid; ori_type marks it as the
        // companion's.
        client.Map.Send(new C2SNwarSkill
        {
            uuid = client.Uuid,
            skill_id = Peck,
            ori_type = Companions.Origin,
            cur_pos = client.Position.ToWire(),
            target_ids = { pot.Uuid },
        });
        Step();
        Assert.Equal(isThere, pot.Health < health);
    }

    [Fact]
    public void A_charge_waits_for_its_release_and_a_bullet_hurts_once()
    {
        const uint Lance = 1230;
        var (client, player) = EnterLearned(Emberwright);
        var pot = Sturdy(Spawn(player, PracticePot, 3));
        var (echoes, hits) = (Collect<S2CNwarSkill>(client), Collect<S2CNwarHit>(client));
        Fighter.Cast(client, Lance, pot);
        Step(0.2f);
        // A skill that charges is not echoed until the client lets go, which the next message
        // does.
        Assert.Empty(echoes);

        client.Map.Send(new C2SNwarSkillSing());
        Step(0.5f);
        // The bullet is on its way, but damage waits for the client's report of the hit.
        Assert.Empty(hits);

        // Reports the same bullet three times under one em_id; Single below fails if more than one
        // of them hurts.
        for (var i = 0; i < 3; i++)
            client.Map.Send(
                new C2SNwarSkill { uuid = client.Uuid, skill_id = Lance, cur_pos = new(), em_id = echoes.Single().em_id, is_bullet_hit = 1 });
        Step();
        // The charge was cut short after about 0.2 s, so the blow may do no more than the full
        // power of the skill.
        Assert.InRange(hits.Single().hit!.dmg, 1, player.Attack * Tables.Skills[Lance].Outcome!.Power);
    }

    [Fact]
    public void A_glaze_soaks_up_blows_and_wet_feet_slow_until_they_end()
    {
        const uint Glaze = 1240, WetFeet = 21;
        var (client, player) = EnterLearned(Emberwright);
        var (hits, speeds, ended) = (Collect<S2CNwarHit>(client), Collect<S2CPlayerSyncAttrs>(client), Collect<S2CNwarBuffDel>(client));
        var beast = Spawn(player, Clodling, 1.5f);
        Fighter.Cast(client, Glaze, null);
        Do(() =>
        {
            Server.Get<Life>().Hurt(beast, 1, player);
            Server.Get<Buffs>().Give(player, WetFeet, 2, beast);
        });
        StepUntil(() => hits.Count > 0 && ended.Count > 0);

        // The glaze takes the whole blow: the hit shows 0 damage with the soaked-up mark, and the
        // player's health stays full.
        Assert.Equal((0ul, Blows.SoakedUp, player.MostHealth), (hits[0].hit!.dmg, hits[0].hit!.specs.Single().k, player.Health));
        // One message when the slowing begins and one when it ends: 450 falls by 40% to 270 and
        // then returns to 450.
        Assert.Equal([270, 450], speeds.Select(speed => speed.attr_elm.Single(one => one.attr == Attributes.FinalSpeed).value));
    }

    [Fact]
    public void A_buff_that_mends_tells_only_of_health_that_was_missing()
    {
        const uint WarmLight = 6101, Missing = 5;
        var (client, player) = Enter("ash");
        var mended = Collect<S2CNwarBuffAddHp>(client);
        Do(() =>
        {
            Server.Get<Life>().Hurt(player, Missing, player);
            Server.Get<Buffs>().Give(player, WarmLight, 3, player);
        });
        // Longer than the 3 seconds of the buff, so each of its turns to mend has passed.
        Step(4);
        // Single holds because, once the 5 missing points are back, later turns have nothing to
        // mend and send no message.
        Assert.Equal((Missing, player.MostHealth), (mended.Single().hp, player.Health));
    }

    [Fact]
    public void A_beast_hits_back_goes_home_to_heal_and_is_replaced_when_beaten()
    {
        var (client, player) = Enter("ash");
        Do(() => Master.Put(player, Village, 103));
        var beast = Clodlings(player).First();
        Step(10);
        // Ten seconds near the beasts without a scratch show that Clodlings do not begin a fight.
        Assert.Equal(player.MostHealth, player.Health);

        Do(() => Server.Get<Life>().Hurt(beast, 50, player));
        StepUntil(() => player.Health < player.MostHealth);
        // Picks the tag farthest from the beast's home, so that it gives up the chase.
        Do(() => Master.Put(player, Village, player.Map!.Stage.All(LevelNode.Tag).MaxBy(tag => tag.Position.DistanceTo(beast.Home))!.Id));
        StepUntil(() => beast.Health == beast.MostHealth);
        Assert.InRange(beast.Position.DistanceTo(beast.Home), 0, 1);

        Do(() => Master.Put(player, Village, 103));
        // Collected after the first fight, so the single death and the single gain belong to the
        // kill that follows.
        var (deaths, gains, appeared) = (Collect<S2CNwarUnitDead>(client), Collect<S2CPlayerLvExp>(client), Collect<S2CNwarAppear>(client));
        Do(() => Master.Kill(beast, player));
        Assert.Equal((beast.Uuid, client.Uuid, 10ul, 1u), (deaths.Single().id, deaths[0].killer_id, gains.Single().exp, gains[0].reason));
        StepUntil(() => appeared.Exists(unit => unit.mon_brief?.actor_id == Clodling));
        Assert.Equal(3, Clodlings(player).Count());
        // The count is back at three with a new object in the beaten one's place, not the same
        // beast revived.
        Assert.DoesNotContain(beast, Clodlings(player));
    }

    [Fact]
    public void Beasts_from_one_side_spread_out_around_their_foe_and_all_strike()
    {
        var (client, player) = EnterLearned(Warden);
        Do(() => Master.Put(player, Village, 103));
        // The five start on the same spot, so distance between them at the end can come only from
        // their own moves.
        var beasts = Enumerable.Range(0, 5).Select(_ => Spawn(player, Clodling, 3)).ToList();
        var hits = Collect<S2CNwarHit>(client);
        Do(() => beasts.ForEach(beast => Server.Get<Life>().Hurt(beast, 1, player)));
        Step(6);

        // Counts different attackers rather than hits: one beast striking five times would not do.
        Assert.Equal(beasts.Count, hits.DistinctBy(hit => hit.hit!.act_id).Count());
        Assert.All(beasts, beast => Assert.True(beasts.Where(other => other != beast).Min(beast.DistanceTo) > 1.2f));
    }

    /// <summary>At the foot of the Shardlands' ladder, with the player on the rock above; and behind a brazier there.</summary>
    [Theory]
    [InlineData(Shardback, 29.5f, 42.3f, 29.5f, 39.8f, false)]
    [InlineData(CinderMoth, 29.5f, 42.3f, 29.5f, 39.8f, false)]
    [InlineData(CinderMoth, -0.5f, -12, 2.5f, -12, true)]
    public void A_beast_strikes_nobody_through_an_obstacle_but_goes_round_it_if_it_can(
        uint actor, float x, float z, float beastX, float beastZ, bool canGoRound)
    {
        var (client, player) = EnterLearned(Warden);
        Do(() => Master.Put(player, Shardlands, new Vector2(x, z)));
        // Removes the beasts of the place, whose casts would otherwise be taken for those of the
        // one under test.
        Do(() => GameMaster.Empty(player.Map!));
        var (beast, casts) = (Spawn(player, actor, beastX - x, beastZ - z), Collect<S2CNwarSkill>(client));
        // Makes sure that the obstacle does stand between the two at the start, or the test would
        // show nothing.
        Assert.False(IsOpen());

        Do(() => Server.Get<Life>().Hurt(beast, 1, player));
        // Ends with a cast or with the beast giving up, seen by its full health. The point of
        // damage just before is what keeps this from being true at once.
        StepUntil(() => casts.Count > 0 || beast.Health == beast.MostHealth, mostSeconds: 10);
        // A beast that can go round must have cast and have a free line by now; one that cannot
        // must have neither.
        Assert.Equal((canGoRound, canGoRound), (casts.Count > 0, IsOpen()));

        bool IsOpen() => player.Map!.Grid.IsLineFree(beast.Position, player.Position);
    }

    /// <summary>A boss that has no room behind the player, and a moth for which he stands right beside a rock's corner.</summary>
    [Theory]
    [InlineData(Craquelure, 4.134f, 64.823f, 0.355f, -0.264f)]
    [InlineData(CinderMoth, -23.932795f, 15.390331f, 1.009209f, 4.739178f)]
    public void Nobody_is_safe_from_beasts_at_a_wall(uint actor, float x, float z, float beastX, float beastZ)
    {
        var (client, player) = EnterLearned(Warden);
        // First enters the map to have it emptied, and then takes the exact spot by the wall.
        Do(() => Master.Put(player, Shardlands));
        Do(() => GameMaster.Empty(player.Map!));
        Do(() => Master.Put(player, Shardlands, new Vector2(x, z)));
        var (beast, casts) = (Spawn(player, actor, beastX, beastZ), Collect<S2CNwarSkill>(client));
        Do(() => Server.Get<Life>().Hurt(beast, 1, player));
        // The wait is the whole check: a cast has to come within 10 seconds.
        StepUntil(() => casts.Count > 0, mostSeconds: 10);
    }

    [Fact]
    public void A_hound_attacks_players_nearby_and_the_fallen_revive_safely_at_the_start()
    {
        var (client, player) = Enter("ash");
        var (deaths, buffs) = (Collect<S2CNwarUnitDead>(client), Collect<S2CPlayerBuffAdd>(client));
        Do(() => Master.Put(player, Shardlands, 302));
        // The player never strikes, so his death shows that beasts here attack first.
        StepUntil(() => deaths.Exists(death => death.id == client.Uuid), mostSeconds: 90);

        client.Map.Send(new C2SNwarRevive());
        Step();
        Assert.Equal(player.MostHealth, player.Health);
        Assert.Contains(buffs, buff => buff.buff_id == BackOnOnesFeet);
        // He stands at the map's birth place, not where he fell.
        Assert.InRange(client.Position.DistanceTo(player.Map!.Stage.BirthPlace), 0, 0.01f);
    }

    [Fact]
    public void Each_fall_makes_the_next_fight_easier_and_replaces_missing_tea()
    {
        const uint WarmTea = 1001;
        var (client, player) = Enter("ash");
        var (buffs, attack) = (Collect<S2CPlayerBuffAdd>(client), player.Attack);
        for (var fall = 1u; fall <= 3; fall++)
        {
            Do(() => Master.Kill(player, player));
            // The first two falls end with a revival on the spot's own map, the third with a move
            // to another map; both ways must add a layer.
            if (fall < 3)
                client.Map.Send(new C2SNwarRevive());
            else
                Do(() => Master.Put(player, Slipmere));
            StepUntil(() => player.IsAlive && player.IsPresent);
            Step();
            // The layer equals the number of falls so far: 1, 2, 3.
            Assert.Equal(fall, buffs.FindLast(buff => buff.buff_id == Mending.GoldenSeams)!.layer);
            Assert.True(player.Attack > attack);
            // The tea is filled up to 3, not increased by 3 with each fall.
            Assert.Equal(3, Server.Get<Belongings>().Count(player, WarmTea));
            attack = player.Attack;
        }
    }

    [Theory]
    [InlineData(Slipmere, KillMode.Peace, false)]
    [InlineData(Slipmere, KillMode.Killer, true)]
    [InlineData(Village, KillMode.Killer, false)]
    public void Players_fight_only_where_place_and_mode_allow(uint place, KillMode mode, bool isHurt)
    {
        var ((client, attacker), (_, victim)) = (Enter("ash"), Enter("eve"));
        Do(() => Master.Put(attacker, place));
        Do(() => Master.Put(victim, place));
        // The mode is accepted even in the village; there it is the place that keeps the victim
        // from harm.
        Assert.Equal(0, Request(client, new C2SPlayerPkMode { mode = (uint)mode }));
        Fighter.Cast(client, Hammer, victim);
        Step();
        Assert.Equal(isHurt, victim.Health < victim.MostHealth);
    }

    [Fact]
    public void Striking_a_peaceful_player_makes_the_attacker_a_foe_for_a_while_even_if_he_logs_out_but_a_lasting_burn_does_not()
    {
        const uint Singed = 1220;
        var ((client, attacker), (_, victim)) = (Enter("ash"), Enter("eve"));
        Do(() => Master.Put(attacker, Slipmere));
        Do(() => Master.Put(victim, Slipmere));
        // The burn names the attacker as its source and costs health, yet must not make him a foe.
        Do(() => Server.Get<Buffs>().Give(victim, Singed, 3, attacker));
        StepUntil(() => victim.Health < victim.MostHealth);
        Assert.False(Server.Get<Sides>().AreFoes(victim, attacker));

        Assert.Equal(0, Request(client, new C2SPlayerPkMode { mode = (uint)KillMode.Killer }));
        Fighter.Cast(client, Hammer, victim);
        Step();
        Assert.True(Server.Get<Sides>().AreFoes(victim, attacker));
        (_, attacker) = Enter("ash");
        // Logging in again may give a different Player object, so the check is made with the one
        // just returned.
        Assert.True(Server.Get<Sides>().AreFoes(victim, attacker));
        Skip(61);
        Assert.False(Server.Get<Sides>().AreFoes(victim, attacker));
    }

    /// <summary>
    /// The query runs afresh whenever it is enumerated, so it shows the units on the map at that
    /// moment.
    /// </summary>
    private static IEnumerable<Beast> Clodlings(Player near) => near.Map!.Units.OfType<Beast>().Where(beast => beast.Actor.Id == Clodling);

    private (ScriptedPlayer, Player) EnterLearned(uint vocation)
    {
        var (client, player) = Enter("ash", vocation);
        Do(() =>
        {
            Master.TeachAllSkills(player);
            // Empties the map after the lessons, so that stray beasts do not take or deal blows in
            // the test.
            GameMaster.Empty(player.Map!);
        });
        return (client, player);
    }

    private Beast Sturdy(Beast beast)
    {
        Do(() =>
        {
            // The limit goes up first, and the current health is then filled to it; a million
            // points outlast the blows of a test.
            beast.Attributes[Attributes.MostHealth] = 1_000_000;
            Server.Get<Life>().SetHealth(beast, beast.MostHealth);
        });
        return beast;
    }
}
