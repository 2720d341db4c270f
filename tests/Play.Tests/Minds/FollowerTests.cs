/*
 * Tries the figures that follow a player: his own pet, another player's pet, and mercenaries. The
 * tests play in an Arena, where the server hands out pets and items or the test feeds the client a
 * message, and then time is stepped until the follower has moved, struck or gone. Hits are judged
 * by skill, kind of cast and target, so that a blow of the owner cannot pass for one of his pet.
 * The last test runs the leaves of the behaviour trees by name, without waiting for a fight that
 * would reach them.
 */
using System.Numerics;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Fight;
using Kiln.Sample.Server;
using KilnEngine;
using Newtonsoft.Json.Linq;
using zr;

namespace Kiln.Play.Tests.Minds;

/// <summary>Pets and mercenaries keep to their owner and join his fights.</summary>
public sealed class FollowerTests
{
    /// <summary>
    /// Lantern and Sparrow are pet ids, which also name the cards in the pet window. SparrowWhistle
    /// is an item for the bag, and Peck is the skill_id by which a pet's hits are recognised.
    /// </summary>
    private const uint Lantern = 1, Sparrow = 2, SparrowWhistle = 3102, Peck = 6201;

    [Fact]
    public void The_sparrow_waits_to_be_called_and_then_keeps_up_pecks_at_its_owners_foe_and_can_be_sent_home()
    {
        using var arena = new Arena(Arena.Warden);
        var (game, player) = (arena.Game, (Player)arena.Player);
        game.OnServer((_, owner) =>
        {
            // Only the lantern is given as a pet; for the sparrow the owner gets no more than its
            // whistle. That is why the lantern is the pet found after the first step.
            Companions.Give(owner, Lantern);
            game.Server.Get<Belongings>().Give(owner, new Gift(SparrowWhistle, 1));
        });
        game.Step(1);
        var lantern = player.GetPet()!;
        Assert.Equal(Lantern, lantern.PetId);

        Call(Sparrow);
        game.StepUntil(() => player.GetPet() is { PetId: Sparrow, IsResLoaded: true }, "has the sparrow");
        var sparrow = player.GetPet()!;
        // The variable still holds the figure from before the call, so this proves that the old
        // pet was removed and not merely replaced in GetPet.
        Assert.True(lantern.IsDestroy);

        // The pet is put at a free place 6 away and then 40 away, and both times it has to be
        // within 3.2 of its owner after Step(3).
        foreach (var way in new[] { game.Free(6, 0) - player.Position, new Vector3(40, 0, 0) })
        {
            sparrow.SetPosition(player.Position + way);
            game.Step(3);
            Assert.InRange(Vector3.Distance(sparrow.Position, player.Position), 0, 3.2f);
        }

        var pot = arena.SpawnPot(distance: 4);
        player.ActiveAI(true);
        // Waits for the skill alone. The next check then demands that the same hit was cast by a
        // pet and struck the pot.
        game.StepUntil(() => arena.Hits.Any(hit => hit.skill_id == Peck), "sees a peck");
        Assert.Contains(arena.Hits, hit => (hit.skill_id, hit.ori_type, hit.dst_id) == (Peck, Damage.CastByPet, pot.Uuid));

        // Both the target of the player's AI and his selected actor are moved to the new pot. The
        // wait asks for Peck and the new pot's Uuid together, so a late peck at the first pot does
        // not satisfy it.
        var other = arena.SpawnPot(distance: 4, nth: 6);
        ((BehaviourAI)player.GetAI()!).RunningProperty.TargetActor = Arena.Figure(other);
        player.AttackCtrl!.CurSelectActor = Arena.Figure(other).GetActorComp();
        game.StepUntil(() => arena.Hits.Any(hit => (hit.skill_id, hit.dst_id) == (Peck, other.Uuid)), "sees a peck at his next foe");

        Call(Lantern);
        game.StepUntil(() => player.GetPet() is { PetId: Lantern }, "has the lantern back");

        // Calls a pet as a player would, through the window: Call(2) clicks
        // UIPetWindow/Card2/CallButton. The step after opening lets the window appear before it is
        // clicked.
        void Call(uint pet)
        {
            zr.ui.wui.UIManager.Instance.ShowSysWindow("UIPetWindow");
            game.Step(1);
            game.Shot("companions");
            game.Click($"UIPetWindow/Card{pet}/CallButton");
            game.Click("UIPetWindow/CloseButton");
        }
    }

    [Fact]
    public void Another_players_pet_plays_only_the_casts_that_the_server_sends_and_leaves_with_him()
    {
        using var arena = new Arena(Arena.Warden);
        var game = arena.Game;
        var other = (Player)game.AddExtra(new Net.PkgPlayerBrief { rid = 1, gender = 1 }, new Vector2(2, 0));
        // Two changes follow each other without a step between them, and the later one has to win.
        other.UpdatePetId(Lantern);
        other.UpdatePetId(Sparrow);
        game.StepUntil(() => other.GetPet() is RemotePet { PetId: Sparrow, IsResLoaded: true }, "sees his sparrow");
        var sparrow = other.GetPet()!;

        // A step of 2 leaves the pet where it is, while a jump of 20 must carry it along by more
        // than 1. The owner himself has to stand exactly at the goal after two frames.
        foreach (var (way, isTakenAlong) in new[] { (2f, false), (20f, true) })
        {
            // The pet's position is read before the message goes in, since it is the starting
            // point for measuring how far the pet was moved.
            var (before, goal) = (sparrow.Position, other.Position + new Vector3(way, 0, 0));
            game.Receive(new Net.S2CNwarMoveStop { stop = WorldGame.MoveOf(other.UID.obj_idx, goal) });
            game.Step(2 * WorldGame.Frame);
            Assert.Equal((goal.X, isTakenAlong), (other.Position.X, Vector3.Distance(before, sparrow.Position) > 1));
        }

        // The server sends the pet's attacks; one that the pet started itself would be shown as well.
        var mind = (BehaviourAI)sparrow.GetAI()!;
        // The pet gets a foe on its own spot and a skill to use, so neither a missing target nor
        // distance can explain why DoAttack returns false.
        mind.RunningProperty.TargetActor = Arena.Figure(arena.Spawn(Arena.PracticePot, sparrow.Position));
        mind.RunningProperty.TargetSkillId = Peck;
        Assert.False(mind.DoAttack());

        // The message counts in hundredths and has the ground plane's Z in py: X 1.5 and Z 2
        // become px 150 and py 200.
        var place = new Net.PkgNwarPos { px = (int)(sparrow.Position.X * 100), py = (int)(sparrow.Position.Z * 100) };
        // The uuid is the owner's; ori_type is what marks the cast as his pet's. Hence the check
        // that the pet attacks and the owner does not.
        game.Receive(new Net.S2CNwarSkill
        {
            uuid = other.UID.obj_idx,
            skill_id = Peck,
            ori_type = Damage.CastByPet,
            cur_pos = place,
            atk_speed = 10000,
        });
        game.Step();
        Assert.Equal((true, false, false), (sparrow.IsAttacking(), other.IsAttacking(), sparrow.AttackCtrl!.mIsSendMsg));

        ActorManager.Instance!.DestroyActor(other.UID);
        game.Step(0.5f);
        Assert.True(sparrow.IsDestroy);
    }

    [Fact]
    public void Mercenaries_stay_until_the_line_up_changes_and_die_and_revive_with_their_owner()
    {
        using var arena = new Arena(Arena.Warden);
        var (game, player) = (arena.Game, (Player)arena.Player);
        // Defines the Lua global with rawset, which passes by any metatable on _G. Whatever
        // mercenary is asked for, the answer is actor 3002.
        LuaScriptMgr.Instance.DoString("rawset(_G, 'MercenaryManager_GetActorIDByMercenaryID', function() return 3002 end)", "test");

        // The same pairs in another order must leave the same figures standing. Changing only the
        // second value from 1 to 2 replaces both figures, including the one whose value stayed 1.
        var first = Hire(new() { [1] = 1, [2] = 1 });
        Assert.Equal(first, Hire(new() { [2] = 1, [1] = 1 }));
        var second = Hire(new() { [1] = 1, [2] = 2 });
        Assert.All(first, one => Assert.True(one.IsDestroy));

        player.Kill();
        // Comparing with a list of two also proves that there are exactly two mercenaries.
        Assert.Equal([true, true], second.Select(one => one.IsDead()));
        player.Relive();
        Assert.Equal([false, false], second.Select(one => one.IsDead()));
        Assert.Empty(Hire([]));

        // Hands the line-up to the player, gives the figures Step(1) to come or go, and returns
        // the local mercenaries among the followers. An empty line-up has to give an empty array.
        LocalMercenary[] Hire(Dictionary<uint, ulong> shapes)
        {
            player.UpdateMercenaryId(shapes);
            game.Step(1);
            return [.. ActorManager.Instance!.FollowActorSet.Values.OfType<LocalMercenary>()];
        }
    }

    /// <summary>An unknown name only writes an error line, which the harness turns into a failure.</summary>
    [Theory]
    [InlineData("player"), InlineData("normal_pet normal_summon_monster normal_summon_monster_not_follow normal_npc_follow")]
    public void Every_leaf_of_the_trees_is_known_to_its_driver(string trees)
    {
        // The lantern is given in both cases, because the second one needs a pet whose AI can run
        // the leaves.
        using var arena = new Arena(Arena.Warden);
        arena.Game.OnServer((_, owner) => Companions.Give(owner, Lantern));
        arena.Game.Step(1);
        arena.Player.ActiveAI(true);
        var ai = (BehaviourAI)(trees == "player" ? arena.Player : ((Player)arena.Player).GetPet()!).GetAI()!;

        // The second case names four trees, and all of them are run against the pet's driver.
        var files = trees.Split(' ').Select(name =>
            (Hearth.TextAsset)ResourceLoader.Instance!.LoadAsset($"Assets/Res/AI/{name}.json", typeof(Hearth.TextAsset))!.asset!);
        // Descendants reaches properties at any depth, so nested branches are covered without
        // walking the tree. A condition such as "!A|B" is split into A and B, and its negation is
        // dropped because only the names matter here.
        foreach (var leaf in files.SelectMany(file => JObject.Parse(file.Text).Descendants().OfType<JProperty>()))
        {
            if (leaf.Name == "action")
                ai.RunAction((string)leaf.Value!, [1f]);
            else if (leaf.Name == "condition")
                Array.ForEach(((string)leaf.Value!).Split('|'), name => ai.RunCondition(name.TrimStart('!'), [1f]));
        }
        arena.Game.Step();
    }
}
