/*
 * Spoils the replies to a first download and checks that it ends whole or that the player is told
 * what to do. Requests go through BadLine, which counts how often each Fault has matched, so its
 * Times, set against the client's own tries, decides whether a question is asked. A test publishes
 * a world and sets its faults and hooks before StartProgram and Update, because the requests begin
 * there. Line.Asked acts when a request arrives and OnQuestion when the player is asked.
 */
using Hearth;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Play.Tests.Startup;

/// <summary>What can go wrong with the first download: it ends well, or the player reads what to do.</summary>
public sealed class FaultTests : StartupTest
{
    /// <summary>Pattern of all bundles, but not of their list.</summary>
    private const string Bundles = "bundles/[0-9a-f]{32}";

    private static readonly EnglishLocalize _texts = new();

    /// <summary>Each row has the question, if any, that the player must agree to before all is well.</summary>
    public static TheoryData<string, Fault[], string?> Faults => new()
    {
        { "cut before the reply", [new("updateCheck", FaultKind.Cut, -1)], null },
        { "cut in the reply", [new("updateCheck", FaultKind.Cut, 40)], null },
        { "cut in the pack list", [new("bin_config", FaultKind.Cut, 10)], null },
        { "cut in the bundle list", [new("0.pak", FaultKind.Cut, 900)], null },
        { "cut at the list's last byte", [new("0.pak", FaultKind.Cut, -2)], null },
        { "cut before a bundle", [new(Bundles, FaultKind.Cut, -1, Times: 4)], null },
        { "cut in a bundle's head", [new(Bundles, FaultKind.Cut, 20, Times: 9)], null },
        { "cut in the data", [new(Bundles, FaultKind.Cut, 30_000, Times: 20)], null },
        { "cut at the last byte", [new(Bundles, FaultKind.Cut, -2, Times: 12)], null },
        { "cut anywhere", [.. Enumerable.Range(0, 12).Select(i => new Fault(Bundles, FaultKind.Cut, new Random(i).Next(200_000)))], null },
        { "damaged bundle list", [new("0.pak", FaultKind.Damage, 100)], null },
        { "damaged bundles", [new(Bundles, FaultKind.Damage, 700, Times: 5)], null },
        { "always damaged", [new(Bundles, FaultKind.Damage, 700, Times: 200)], _texts.DownloadException },
        { "errors", [new(Bundles, FaultKind.Status, 500, Times: 6)], null },
        { "nothing there for long", [new(Bundles, FaultKind.Status, 404, Times: 200)], _texts.DownloadException },
        { "service down for long", [new("updateCheck", FaultKind.Status, 503, Times: 6)], _texts.InitSceneGetUpgradeInfoFailed },
        { "slow", [new(Bundles, FaultKind.Slow, 8000, Times: 20)], null },
        { "silent", [new(Bundles, FaultKind.Silence, 1000, Times: 3)], null },
        { "silent again and again", [new(Bundles, FaultKind.Silence, 55_000, Times: 1000)], null },
        { "next to nothing", [new(Bundles, FaultKind.Slow, 1, Times: 3)], null },
        { "without end", [new(Bundles, FaultKind.Endless, Times: 3)], null },
        { "always without end", [new(Bundles, FaultKind.Endless, Times: 200)], _texts.DownloadException },
    };

    /// <summary>
    /// A negative place counts from the end of the body, so a cut at -2 in 1,000 bytes sends 998. A
    /// cut or silence beyond the end lets the reply through whole, yet still uses up one of its
    /// Times.
    /// </summary>
    [Theory]
    [MemberData(nameof(Faults))]
    public void A_bad_line_loses_nothing_and_leaves_no_stack_traces(string what, Fault[] faults, string? question)
    {
        World.Publish();
        // A spent fault no longer matches and the next in the list takes over, so the twelve
        // single cuts strike twelve bundle requests in turn. Their seeds, 0 to 11, give the same
        // places in every run.
        Line.Faults.AddRange(faults);

        // Only these lines need a short limit, which a busy machine might exceed on a good line.
        if (faults.Any(fault => fault.Kind == FaultKind.Silence || fault is { Kind: FaultKind.Slow, At: 1 }))
            Settings.Session.DownloadSilenceSeconds = 1;
        var traces = new List<string>();
        // Only messages that come with a stack are kept, so a plain log line about a failed try is
        // allowed.
        Log.Listener remember = (message, stack, _, _) => traces.AddRange(stack.Length > 0 ? [message] : []);
        Log.Written += remember;
        StartProgram();
        Update();
        // Taken off before the asserts, since a failed assert would leave the listener on the
        // static event for later tests.
        Log.Written -= remember;
        Assert.Empty(traces);
        AssertWhole();
        // A question may come more than once but must not be missing: with no questions,
        // FirstOrDefault appends a null, which differs from the text. Assert.All alone would pass
        // on an empty list.
        if (question is null)
            Assert.True(Questions.Count == 0, $"{what}: {string.Join(" | ", Questions)}");
        else
            Assert.All(Questions.Append(Questions.FirstOrDefault()), asked => Assert.Equal(question, asked));
    }

    [Fact]
    public void A_line_that_always_fails_near_the_end_of_a_file_is_explained()
    {
        Settings.Session.DownloadSilenceSeconds = 1;
        World.Publish();
        var length = (int)new FileInfo(Path.Join(World.Published, "bundles", World.LargestFile)).Length;
        // The place counts from the start of each reply's body, not of the file. For 103,000 bytes
        // it is 50,000: a reply with the whole file stops there, and one resumed from there stops
        // with 3,000 bytes missing.
        Line.Faults.Add(new Fault(World.LargestFile, FaultKind.Silence, (length - 3000) / 2, Times: 8));
        StartProgram();
        Update();
        Assert.Contains(_texts.DownloadException, Questions);
        AssertWhole();
    }

    [Fact]
    public void A_service_that_is_still_starting_is_given_some_seconds()
    {
        Settings.Session.DownloadRetrySeconds = 1;
        World.Publish();
        Line.Faults.Add(new Fault("updateCheck", FaultKind.Status, 503, Times: 3));
        var tries = new List<float>();
        Line.Asked = path =>
        {
            if (path.Contains("updateCheck"))
                tries.Add(Application.Clock.UnscaledTime);
        };
        StartProgram();
        Update();
        // Three failures put three waits before the fourth try, tries[3]. Waits of 1, 2 and 4
        // seconds add up to 7, while three equal waits of one second would give only 3 and fail.
        Assert.True(tries[3] - tries[0] >= 7, string.Join(", ", tries));
        Assert.Empty(Questions);
    }

    /// <summary>The answers are the page of a hotel's network, and that of a service that has lost its data.</summary>
    [Theory]
    [InlineData("<html>Welcome!</html>", true)]
    [InlineData("""{ "result": 1, "args": null }""", false)]
    public void A_strange_answer_is_only_a_failed_try(string answer, bool isEnciphered)
    {
        Settings.ControlServer.EncipherUrls = isEnciphered;
        World.Publish();
        // BadLine replaces the body but keeps the real server's status, so the client can only
        // tell from the content that the answer is useless.
        Line.Faults.Add(new Fault("updateCheck", FaultKind.Stranger, Times: 2, Text: answer));
        StartProgram();
        Update();
        AssertWhole();
        Assert.Empty(Questions);
    }

    [Fact]
    public void A_full_disk_is_reported_and_the_download_goes_on_when_there_is_room()
    {
        World.Publish();
        var place = Path.Join(Player, "tmp", World.LargestFile + ".tmp");
        Line.Asked = path =>
        {
            // Opening /dev/full works but each write to it fails for lack of space. The check of
            // Questions keeps the link from coming back once the player has answered.
            if (path.Contains(World.LargestFile) && Questions.Count == 0)
                File.CreateSymbolicLink(place, "/dev/full");
        };
        OnQuestion = () => File.Delete(place);
        StartProgram();
        Update();
        Assert.Equal([_texts.InitSceneLackStorage], Questions);
        AssertWhole();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Without_a_free_byte_a_start_says_so_unless_everything_is_downloaded(bool isFirst)
    {
        World.Publish();
        if (!isFirst)
        {
            StartProgram();
            Update();
            EndProgram();
        }

        var isFull = true;
        Line.Asked = _ => FillDisk();
        // This only clears the flag. Links already in place go at the next request, when FillDisk
        // deletes them and makes no new ones.
        OnQuestion = () => isFull = false;
        // Line.Asked runs only on requests, so files written before the first one need their links
        // now.
        FillDisk();
        StartProgram();
        Update();
        Assert.Equal(isFirst ? [_texts.InitSceneLackStorage] : [], Questions);
        AssertWhole();

        // Makes writes to these files fail while the disk counts as full.
        void FillDisk()
        {
            foreach (var file in (string[])["bin_config.json", "0.pak", "doc/Resources/x_cf.uass", "doc/Resources/player_config.json"])
            {
                var path = Path.Join(Player, file + ".new");
                // On a first start the folder may not exist yet, and both File.Delete and the link
                // need it.
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.Delete(path);
                if (isFull)
                    File.CreateSymbolicLink(path, "/dev/full");
            }
        }
    }

    [Fact]
    public void A_file_whose_place_is_taken_is_moved_there_later()
    {
        World.Publish();
        var place = Directory.CreateDirectory(Path.Join(Player, World.LargestFile)).FullName;
        var arrived = Directory.CreateDirectory(Path.Join(Player, "tmp")).FullName;
        // The bundle already lies complete in tmp, so what is left to fail is the move to its
        // place, where a directory stands.
        File.Copy(Path.Join(World.Published, PublishedWorld.Bundles, World.LargestFile), Path.Join(arrived, World.LargestFile + ".tmp"));
        OnQuestion = () => Directory.Delete(place);
        StartProgram();
        Update();
        Assert.Equal([_texts.DownloadException], Questions);
        AssertWhole();
    }

    [Fact]
    public void A_version_that_changes_during_the_download_is_followed()
    {
        World.Publish();
        Line.Faults.Add(new Fault(Bundles, FaultKind.Slow, 20_000, Times: 100));
        var bundles = 0;
        Line.Asked = path =>
        {
            // Replies may be served in parallel, hence the interlocked count, and the comparison
            // with 5 publishes just once. The hook runs before the request is passed on, so the
            // fifth bundle is already asked of the new version.
            if (path.Contains("bundles/") && !path.Contains("0.pak") && Interlocked.Increment(ref bundles) == 5)
                World.Publish(seed: 2);
        };
        StartProgram();
        Update();
        AssertWhole();
        Assert.Empty(Questions);
    }

    [Fact]
    public void Files_that_are_withdrawn_during_the_download_are_not_missed()
    {
        World.Publish();
        // Lazy runs the withdrawal once and makes parallel requests wait for it, so no bundle is
        // passed on before the files are gone.
        var withdrawal = new Lazy<bool>(() =>
        {
            World.WithdrawHills();
            return true;
        });
        Line.Asked = path => _ = path.Contains("bundles/") && !path.Contains("0.pak") && withdrawal.Value;
        StartProgram();
        Update();
        AssertWhole();
        Assert.Empty(Questions);
    }

    [Fact]
    public void A_damaged_list_on_the_device_is_fetched_again()
    {
        World.Publish();
        StartProgram();
        Update();
        EndProgram();
        File.WriteAllBytes(Path.Join(Player, "0.pak"), new byte[500]);
        File.AppendAllText(Path.Join(Player, "dl_files.data"), "\u0001half a record");
        StartProgram();
        Update();
        AssertWhole();
        Assert.Empty(Questions);
    }
}
