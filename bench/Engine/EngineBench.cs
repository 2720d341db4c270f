using Hearth;

namespace Kiln.Bench;

/// <summary>Measures what the engine layer needs for a frame. Each topic has its own file.</summary>
internal sealed partial class EngineBench : BenchGroup
{
    private const float Frame = 1 / 60f;

    public override void Run()
    {
        MeasureWorld();
        MeasureInterface();
    }

    /// <summary>Milliseconds per frame in the fastest of several rounds.</summary>
    private static double MillisecondsPerFrame(Application app, int frames, Action beforeEach) =>
        BestSeconds(5, () => Step(app, frames, beforeEach)) * 1000 / frames;

    /// <summary>Bytes allocated per frame: the lowest of several rounds, since a garbage collection in between distorts the count.</summary>
    private static long BytesPerFrame(Application app, int frames, Action beforeEach)
    {
        var least = long.MaxValue;
        for (var round = 0; round < 3; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Step(app, frames, beforeEach);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least / frames;
    }

    private static void Step(Application app, int frames, Action beforeEach)
    {
        for (var i = 0; i < frames; i++)
        {
            beforeEach();
            app.Step(Frame);
        }
    }
}
