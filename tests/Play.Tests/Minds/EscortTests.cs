/*
 * Checks the behaviour tree that makes the player's role walk with a ward and fight on the way.
 * BeginEscort gives the player this AI directly; the first test then looks at the tree's reactions
 * near a standing ward, and the second moves a ward along the points of the path table and
 * measures how closely the role follows.
 */
using System.Numerics;
using DesignerTasks;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Fight;
using zr;
using static DBEscortPath;

namespace Kiln.Play.Tests.Minds;

/// <summary>The player's role escorts its ward automatically, through fights on the way.</summary>
public sealed class EscortTests
{
    private const uint Ward = WorldGame.FirstMadeUpBeast, WardSpeed = 3;

    [Fact]
    public void The_escorts_tree_keeps_up_with_its_ward_fights_what_comes_and_rests_when_switched_off()
    {
        using var arena = new Arena(Arena.Warden);
        var (game, player) = (arena.Game, arena.Player);
        var ward = Arena.Figure(arena.SpawnPot(distance: 6));
        // Sharing the player's camp makes the pot a friend to guard; it is set before the AI
        // starts.
        ward.Camp = player.Camp;
        var ai = BeginEscort(player);

        // The ward stands six away, so the role has to walk to get this near.
        game.StepUntil(() => Vector3.Distance(player.Position, ward.Position) < 2, "catches up");
        var foe = arena.Spawn(Arena.Clodling, game.Free(5, 1));
        game.StepUntil(() => !foe.IsAlive, "beats the foe");

        ClientEventMgr.FireWith(ClientEvent.CE_ESCORT_PATH_SELECT, (int)EPathType.Up);
        var escort = (ActionEscortDataManager)ai.mTree!.FindTask("Escort")!;
        Assert.Equal([-21.2f, -12.5f, 1.8f], escort.TargetPoints.Select(point => MathF.Round(point.X, 1)));

        ai.Enabled = false;
        Assert.False(ai.mTree.Enabled);
    }

    [Fact]
    public void The_escort_follows_its_ward_along_the_whole_path_and_goes_on_after_a_fight()
    {
        using var arena = new Arena(Arena.Warden);
        var (game, player) = (arena.Game, arena.Player);
        Vector3[] path = [.. PointsOf(EPathType.Main), .. PointsOf(EPathType.Up).Skip(1), .. PointsOf(EPathType.Finish)];
        game.OnServer((master, role) => master.Put(role, Arena.Lake, new Vector2(path[0].X + 2, path[0].Z)));
        game.Step(0.5f);
        game.ShowBeast(Ward, Arena.PracticePot, path[0]);
        var ward = game.StepUntilShown(Ward);
        ward.Camp = player.Camp;
        BeginEscort(player);

        // Pairs each point with the next, so n points give n - 1 legs.
        foreach (var (from, to) in path.Zip(path.Skip(1)))
        {
            // Moves the ward as a server would.
            var seconds = Places.FlatDistance(from, to) / WardSpeed;
            // A leg of 6 at speed 3 is sent as speed 300 for 2000 milliseconds, with the angle
            // turning from X towards Z.
            game.Receive(new Net.S2CNwarMove
            {
                move = WorldGame.MoveOf(Ward, from, MathF.Atan2(to.Z - from.Z, to.X - from.X), WardSpeed * 100, (uint)(seconds * 1000)),
            });
            // The extra second lets the role close up after the ward has stopped.
            game.Step(seconds + 1);
            Assert.InRange(Places.FlatDistance(to, player.Position), 0, 2.5f);
            // Only the first leg ends in a fight; the later legs show that the escort goes on
            // afterwards.
            if (to != path[1])
                continue;
            var foe = arena.Spawn(Arena.Clodling, game.Free(5));
            game.StepUntil(() => !foe.IsAlive, "beats the foe");
        }

        // The server must agree with the client about where the role ended.
        Assert.InRange(Vector2.Distance(new(path[^1].X, path[^1].Z), game.ServerPlayer.Position), 0, 2.5f);
    }

    /// <summary>
    /// The table holds hundredths, and only X and Z are passed on, so the height comes from
    /// PhysicsHelp.
    /// </summary>
    private static IEnumerable<Vector3> PointsOf(EPathType path) =>
        DBManager.Instance.GetDB<DBEscortPath>()!.GetPathPointsInfo(path)!.points.Select(
            point => PhysicsHelp.GetPosition(point.X / 100, point.Z / 100));

    /// <summary>Starts the escort as auto-fight does in an escort instance, of which the sample has none.</summary>
    private static BehaviourPlayerAI BeginEscort(Actor player)
    {
        player.IsUseVisualTreeAI = true;
        var ai = new BehaviourPlayerAI((LocalPlayer)player);
        // The AI is initialised before the actor receives it.
        ai.Init();
        player.SetAI(ai);
        return ai;
    }
}
