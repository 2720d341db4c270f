/*
 * Tries the AI of summoned fighters under different behaviour trees. Summon feeds the client an
 * appear message that names the player as father, waits for the figure, gives it a skill and a
 * tree and restarts its AI. The tests then place foes around it and watch where it goes and
 * whether it strikes, or run actions and conditions by name when there is no tree to do so. xUnit
 * makes a new instance for each test, so every test has an arena of its own.
 */
using System.Numerics;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Fight;
using Net;
using zr;

namespace Kiln.Play.Tests.Minds;

/// <summary>Summoned fighters. The sample has none, so a sparrow known only to the client stands in for one.</summary>
public sealed class SummonTests : IDisposable
{
    private const uint Sparrow = 3002, Peck = 6201;

    private readonly Arena _arena = new(Arena.Warden);

    private WorldGame Game => _arena.Game;

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void A_summon_that_follows_keeps_up_and_attacks_a_foe_near_its_owner()
    {
        // The summon starts 7 away, so coming within 3 takes a walk of its own.
        var summon = Summon("normal_summon_monster", Game.Free(7));
        Game.StepUntil(() => Places.FlatDistance(summon.Position, Game.Player.Position) < 3, "has caught up", 10);

        // No foe is selected for the summon here; it has to find the pot by itself and be within 3
        // of it when it strikes.
        var pot = Arena.Figure(_arena.SpawnPot(distance: 6, nth: 3));
        Game.StepUntil(summon.IsAttacking, "strikes", 10);
        Assert.InRange(Places.FlatDistance(summon.Position, pot.Position), 0, 3);
    }

    [Fact]
    public void A_summon_that_stays_is_not_kept_from_a_near_foe_by_a_far_one()
    {
        var place = Game.Free(2);
        var summon = Summon("normal_summon_monster_not_follow", place);
        // A pot 9 away must not provoke an attack. It stays there while the nearer one, 3 away, is
        // added and selected.
        _arena.SpawnPot(distance: 9);
        Game.Step(2);
        Assert.False(summon.IsAttacking());

        // A summon attacks the foe that its owner has selected.
        Game.Player.AttackCtrl!.CurSelectActor = Arena.Figure(_arena.SpawnPot(distance: 3)).GetActorComp();
        Game.StepUntil(summon.IsAttacking, "strikes", 3);
        // Striking must not draw the summon from its place: it may be off by 1 at most.
        Places.AssertAt(place, summon, within: 1);
    }

    [Fact]
    public void A_missing_tree_is_logged_once_and_the_summons_states_still_work()
    {
        // Announced before the summon appears, because switching its AI on is what tries to read
        // the missing file.
        Game.ExpectErrors("no_such_tree");
        var summon = Summon("no_such_tree", Game.Free(2));
        var (ai, start) = ((BehaviourMonsterAI)summon.GetAI()!, summon.Position);
        Game.Step(1);
        Assert.Single(Game.Errors, error => error.Contains("read ai file error 1:AI/no_such_tree.json"));

        // Without a tree nothing chooses a state, so the test starts strolling and escaping by
        // hand.
        ai.RunAction("ActionPatrol", [true]);
        Game.StepUntil(() => Places.FlatDistance(start, summon.Position) > 1, "strolls", 20);

        // The condition is false at full life and true at half. Once the escape has begun it is
        // false again, although life is still at half.
        Assert.False(ai.RunCondition("ConditionIsNeedEscapeWithHpBeacon", []));
        summon.CurLife = summon.FullLife / 2;
        Assert.True(ai.RunCondition("ConditionIsNeedEscapeWithHpBeacon", []));
        ai.RunAction("ActionEscape", []);
        Assert.False(ai.RunCondition("ConditionIsNeedEscapeWithHpBeacon", []));
        Game.StepUntil(() => !ai.RunCondition("ConditionIsEscaping", []), "has calmed down", 8.5f);
    }

    /// <summary>
    /// The uuid is fixed, so this is meant to be called once per arena.
    /// </summary>
    private Actor Summon(string tree, Vector3 place)
    {
        const uint Uuid = (uint)GameConst.INIT_PARTNER_UUID + 1;
        Game.Receive(new S2CNwarAppear
        {
            move = WorldGame.MoveOf(Uuid, place),
            mon_brief = new PkgMonBrief
            {
                uuid = Uuid,
                actor_id = Sparrow,
                father_id = Game.Player.UID.obj_idx,
                hp = 100,
                attr_elm = { new PkgAttrElm { attr = GameConst.AR_MAX_HP, value = 100 } },
            },
        });
        var summon = Game.StepUntilShown(Uuid);
        summon.AddSkillCastInfo(Peck, 100);
        // The tree has to be named before the AI is switched off and on, so that the restart picks
        // up this tree.
        summon.ActorAttribute.SummonBehaviourTree = $"AI/{tree}.json";
        summon.ActiveAI(false);
        summon.ActiveAI(true);
        return summon;
    }
}
