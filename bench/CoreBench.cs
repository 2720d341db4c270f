/*
 * Sets up a game in a temporary folder, lets one engine step and one update pass, then times
 * game.Update alone and counts what it allocates. At the end it resets the singletons and deletes
 * the folder.
 */
using Hearth;
using Kiln.Protocol;
using zr;

namespace Kiln.Bench;

/// <summary>Measures what the game's frame costs before anything happens in it.</summary>
internal sealed class CoreBench : BenchGroup
{
    private const int Frames = 20_000;

    public override void Run()
    {
        KilnSettings.Current = new KilnSettings { Wire = { ScrambleKey = "benchkey", MixingConstant = 1 } };
        var folder = Directory.CreateTempSubdirectory("kiln-bench-").FullName;
        using var app = new Application(new ApplicationOptions { ProgramFolder = folder, StorageFolder = folder });
        var game = Game.Instance;
        game.mIsInited = true;
        app.Step(0.033f);
        game.Update();

        var before = GC.GetAllocatedBytesForCurrentThread();
        var seconds = BestSeconds(3, () =>
        {
            for (var i = 0; i < Frames; i++)
                game.Update();
        });
        // Both operands are whole numbers, so fewer than 60,000 bytes over the 60,000 updates give
        // 0, which leaves room for the delegate made for BestSeconds.
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / (3 * Frames);
        TimeAtMost(0.2, seconds / Frames * 1000, "ms", "an empty frame of the game");
        AtMost(0, bytes, "bytes", "allocated in it");
        Singletons.ResetAll();
        Directory.Delete(folder, recursive: true);
    }
}
