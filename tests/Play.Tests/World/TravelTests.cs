using Hearth;
using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.World;

/// <summary>The way into the world and from map to map.</summary>
public sealed class TravelTests
{
    [Fact]
    public void Probe()
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        for (var i = 0; i < 2; i++)
        {
            using var game = WorldGame.Start();
            Console.Error.WriteLine($"PROBE login {watch.ElapsedMilliseconds} {Application.Clock.FrameCount}");
            game.ExpectErrors("");
            game.CreateRole();
            game.EnterWorld();
            game.StepUntil(() => InstanceHelper.InstanceIsInState(GameState.GS_IN_PLAY), "plays");
            Console.Error.WriteLine($"PROBE play {watch.ElapsedMilliseconds} {Application.Clock.FrameCount}");
            game.Step(1);
            game.Shot("probe");
            watch.Restart();
        }
    }
}
