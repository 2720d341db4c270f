using System.Numerics;
using Kiln.Harness;
using Net;
using zr;

namespace Kiln.Bench;

/// <summary>Measures what mounts and flying companions add to a frame.</summary>
internal sealed class WorldRidersBench : BenchGroup
{
    private const int Players = 100, InRow = 10, Frames = 60, Rounds = 7;
    private const uint LittleMoth = 5001;

    public override void Run()
    {
        using var game = WorldGame.Enter(new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null });
        // The first run lets the compiler settle; otherwise the first crowd measured would look slow.
        Measure(game, Gather(game, Rider));
        var empty = Measure(game, []);
        var walkers = Measure(game, Gather(game, _ => new PkgPlayerBrief()));
        var riders = Measure(game, Gather(game, Rider));
        AtMost(3, (riders - empty) / (walkers - empty), "times", $"{Players} riders with a companion each against {Players} walkers, all posed, not drawn");
    }

    private static PkgPlayerBrief Rider(int number) => new() { ride = 1, ride_skin = 1 + (uint)number % 2, shows = { LittleMoth } };

    private static Actor[] Gather(WorldGame game, Func<int, PkgPlayerBrief> dress)
    {
        var crowd = Enumerable.Range(0, Players).Select(i =>
        {
            var brief = dress(i);
            (brief.rid, brief.gender) = (1 + (uint)i % 3, 1 + (uint)i / 3 % 2);
            return game.AddExtra(brief, new Vector2(i % InRow - InRow / 2, i / InRow));
        }).ToArray();
        game.StepUntil(() => crowd.All(player => !player.mRideCtrl!.IsRideTobeLoaded()), "loads the crowd");
        // Animators that nobody sees would otherwise keep their pose.
        foreach (var animator in crowd.SelectMany(player => player.Trans!.GetComponentsInChildren<Hearth.Animator>()))
            animator.Culling = Hearth.AnimatorCulling.Always;
        return crowd;
    }

    /// <summary>Seconds for the frames in which everyone walks there and back. The crowd leaves afterwards.</summary>
    private static double Measure(WorldGame game, Actor[] crowd)
    {
        var seconds = BestSeconds(Rounds, () =>
        {
            foreach (var way in new[] { Vector3.UnitZ, -Vector3.UnitZ })
            {
                Array.ForEach(crowd, player => player.WalkAlong(way));
                game.Step(Frames / 2 * WorldGame.Frame);
            }
        });
        Array.ForEach(crowd, player => ActorManager.Instance!.DestroyActor(player.UID));
        return seconds;
    }
}
