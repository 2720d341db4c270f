/*
 * Compares the patcher's first download with a bare parallel HTTP download of the same files from
 * one local server. Publish writes 2,000 files of noise and a catalogue for them, the server
 * offers that folder, and then both ways take turns for three rounds. The best time of each goes
 * into the ratio. Both leave their files on disk, and all folders lie under one temporary folder
 * that is deleted at the end, even after a failure.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Packer;
using zpatch;

namespace Kiln.Bench;

/// <summary>Compares the first download with a plain parallel one of the same files from the same server.</summary>
internal sealed class StartupDownloadBench : BenchGroup
{
    private const int Files = 2000;
    private const int FileSize = 250_000;
    private const int Connections = 8;

    public override void Run()
    {
        ClassRegistry.AddAssembly(typeof(ZPatchManager).Assembly);
        var folder = Directory.CreateTempSubdirectory("kiln-bench-").FullName;
        try
        {
            Measure(folder).GetAwaiter().GetResult();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private async Task Measure(string folder)
    {
        // The files and their catalogue must exist before the server starts on this folder.
        var bundles = Publish(Path.Join(folder, "world"));
        var settings = new KilnSettings
        {
            ControlServer = { UrlKey = "0123456789abcdef" },
            Server = { DataFolder = Path.Join(folder, "server"), WorldFolder = Path.Join(folder, "world") },
        };
        await using var server = await SampleServer.Start(settings);
        // The server's address is known only once it runs, so the update check is pointed at it
        // here, before Update reads it from the current settings.
        settings.Platform.UpdateCheckAddress = server.WebAddress + "v1/updateCheck";
        KilnSettings.Current = settings;
        // An unmeasured download of the first 100 files, so that the first round does not bear the
        // cost of starting up code on either side of the connection.
        await DownloadPlainly(server.WebAddress, bundles[..100], Path.Join(folder, "warm"));

        // Both start at the largest value, so the first round replaces them. Keeping the minimum
        // drops rounds that something else on the computer slowed down.
        double plain = double.MaxValue, client = double.MaxValue;
        for (var round = 0; round < 3; round++)
        {
            plain = Math.Min(plain, await DownloadPlainly(server.WebAddress, bundles, Path.Join(folder, "plain")));
            // Each round gets a new player folder. With an old one the patcher could find files in
            // place and would have less to download.
            client = Math.Min(client, Update(Path.Join(folder, "player" + round)));
        }
        // The plain time is divided by the client's, so a higher value is better: 4 s against 5 s
        // gives exactly the required 0.8. The rate in the text is 500 MB over the plain time.
        AtLeast(0.8, plain / client, "of the speed", string.Create(System.Globalization.CultureInfo.InvariantCulture,
            $"of a plain parallel download ({Files * (FileSize / 1e6) / plain:0} MB/s): {Files} files with digests to disk"));
    }

    /// <returns>Seconds that the download took.</returns>
    private static async Task<double> DownloadPlainly(string server, PackedBundle[] bundles, string folder)
    {
        Directory.CreateDirectory(folder);
        using var http = new HttpClient();
        var start = Stopwatch.GetTimestamp();
        await Parallel.ForEachAsync(bundles, new ParallelOptions { MaxDegreeOfParallelism = Connections }, async (bundle, stop) =>
        {
            var path = Path.Join(folder, Path.GetFileName(bundle.File));
            await using (var body = await http.GetStreamAsync($"{server}resources/{bundle.File}", stop))
            await using (var file = File.Create(path))
                await body.CopyToAsync(file, stop);
            // The checksum is computed from the file on disk, after both streams are closed. This
            // puts the digest work inside the measured time, and a mismatch ends the run.
            if (HashHelper.ComputeCRC32(path) != bundle.Crc)
                throw new InvalidDataException(path);
        });
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        // Deleting comes after the clock has been read, so it costs the measurement nothing, and
        // the next round writes into an empty folder again.
        Directory.Delete(folder, recursive: true);
        return seconds;
    }

    /// <summary>Downloads as the start-up does, with frames in quick succession, and returns the seconds.</summary>
    private static double Update(string player)
    {
        using var app = new Application(new ApplicationOptions { StorageFolder = player });
        var patcher = ZPatchManager.Instance;
        patcher.SetUpdateCheckUrl(KilnSettings.Current.Platform.UpdateCheckAddress + "?a=b");
        patcher.InitFileInfo();
        patcher.IsBinPatch = false;
        var progress = patcher.CreatePatchProcess();
        patcher.StartRoutine(patcher.Init(progress));
        // Initialisation ends either in the ready state or with an error. Waiting for both keeps a
        // failed start from stepping for ever, and the error is then thrown.
        StepUntil(app, () => patcher.State == EPatchState.Ready || progress.HasError);
        if (progress.HasError)
            throw new InvalidOperationException(progress.Error);
        patcher.CollectAllPatchInfo(progress);
        StepUntil(app, () => progress.IsReady);

        // The clock starts only when the patch list is ready, so the update check and the
        // comparison of files are not part of the result.
        var start = Stopwatch.GetTimestamp();
        progress.Start();
        StepUntil(app, () => progress.IsFinish);
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        // The application is closed before its storage folder is deleted. The using declaration
        // still closes it when something above throws.
        app.Dispose();
        Directory.Delete(player, recursive: true);
        return seconds;
    }

    /// <summary>
    /// Steps the application with the real time since the previous step, so its clock keeps pace
    /// with the stopwatch. The condition is tested before each step, so nothing is stepped if it
    /// already holds.
    /// </summary>
    private static void StepUntil(Application app, Func<bool> done)
    {
        for (var last = Stopwatch.GetTimestamp(); !done();)
        {
            var now = Stopwatch.GetTimestamp();
            app.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            // Stands for the time that a frame takes.
            Thread.Sleep(1);
        }
    }

    private static PackedBundle[] Publish(string world)
    {
        Directory.CreateDirectory(Path.Join(world, PackOutput.BundleFolder));
        var noise = new byte[FileSize];
        var bundles = new PackedBundle[Files];
        for (var i = 0; i < Files; i++)
        {
            // The index is the seed, so every run publishes the same bytes and each file differs
            // from the others. The one buffer can be reused because the file and both digests are
            // finished before the next fill.
            new Random(i).NextBytes(noise);
            // The name is the index as 32 hexadecimal digits, so file 255 is thirty zeros followed
            // by ff.
            var file = $"{PackOutput.BundleFolder}/{i:x32}.pak";
            File.WriteAllBytes(Path.Join(world, file), noise);
            bundles[i] = new PackedBundle(
                $"Assets/Res/{i:0000}.bytes", file, FileSize, Convert.ToHexStringLower(MD5.HashData(noise)), HashHelper.ComputeCRC32(noise), ["1"], []);
        }
        Catalogue.Write(world, bundles, new PatchPlan(), isNewPlan: true, lastVersion: 0);
        return bundles;
    }
}
