/*
 * Starts the client against a world whose base comes in packs, and checks what it asks, what it
 * requests and what it leaves on the disk. Every test publishes Plan through SmallWorld, then lets
 * StartProgram and Update or StepUntil drive the real update code. Most end in AssertWhole, which
 * also closes the program, so anything asked of ZPatchManager has to come before it. Some tests
 * alter the pack or the player's folder between or during starts.
 */
using System.Text;
using Hearth;
using zpatch;
using zr;

namespace Kiln.Play.Tests.Startup;

/// <summary>Downloads in packs: a region whose base comes in them, and a patch that is fetched on demand.</summary>
public sealed class PackTests : StartupTest
{
    /// <summary>
    /// The base comes in packs and patch 1 takes the hills. SmallWorld puts files 9 to 11 there, so
    /// Hill/10.bytes belongs to patch 1 and is absent once the base alone is complete.
    /// </summary>
    private const string Plan = """{ "basePacks": true, "patches": [{ "id": 1, "assets": ["Assets/Res/Hill/"] }] }""";
    private const string Hill = "Assets/Res/Hill/10.bytes";

    private static readonly EnglishLocalize _texts = new();

    [Fact]
    public void Packs_are_unpacked_and_a_patch_comes_when_it_is_wanted()
    {
        World.Publish(plan: Plan);
        StartProgram(RegionType.KOREA);
        Update();
        // The question gives the size of the pack in units of 1048576 bytes, and it is the only
        // one asked.
        Assert.Equal([string.Format(_texts.UpgradeWithWifiTips, new System.IO.FileInfo(World.PackFile("1.bin")).Length / 1048576f)], Questions);
        // 0.pak is the list of the bundles, the one file of that folder that may come by itself;
        // the others have to arrive inside the pack.
        Assert.DoesNotContain(Line.Requests, path => path.Contains("bundles/") && !path.Contains("0.pak"));

        var patcher = ZPatchManager.Instance;
        Assert.False(patcher.IsAssetDownloaded(Hill, out var patch));
        // The hill is traced to patch 1, while 0 is reported as downloaded because only the base
        // is there. The second start reports 1.
        Assert.Equal((1, 0), (patch, patcher.GetDownloadPatchId()));
        var progress = patcher.CreatePatchProcess();
        patcher.StartRoutine(patcher.CollectPatchContextByList(progress, [patcher.GetExtendPatchProgress(1)!.PatchContext!]));
        // The collecting runs as a routine, so it only advances while the program is stepped;
        // Start is called once the progress is ready.
        StepUntil(() => progress.IsReady);
        Assert.True(progress.Start());
        StepUntil(() => progress.IsFinish);
        Assert.True(patcher.IsAssetDownloaded(Hill, out _));
        AssertWhole();

        // The second start has nothing left to do.
        Questions.Clear();
        // Both records are emptied so that they hold the second start alone. AssertWhole has
        // closed the first program, so the second knows only what is on the disk.
        Line.Requests.Clear();
        StartProgram(RegionType.KOREA);
        Update();
        Assert.Equal((0, 1), (Questions.Count, ZPatchManager.Instance.GetDownloadPatchId()));
        Assert.DoesNotContain(Line.Requests, path => path.Contains(".bin") || path.Contains(".pak"));
    }

    [Fact]
    public void A_picture_beside_the_program_is_the_background_of_the_start()
    {
        World.Publish(plan: Plan);
        // ProgramFor later builds its links in this same folder and leaves the picture alone. The
        // width of 64 then tells that the background is this picture.
        File.WriteAllBytes(Path.Join(Directory.CreateDirectory(Path.Join(Folder, "program")).FullName, "loading_bg.jpg"), new Texture(64, 36).EncodePng());
        StartProgram(RegionType.KOREA);
        StepUntil(() => Questions.Count > 0);
        var background = SceneObject.Find("Canvas")!.GetComponent<PatchUI>()!.CustomBackground!;
        Assert.Equal((true, 64), (background.Enabled, background.Texture!.Width));
    }

    [Fact]
    public void A_network_that_is_lost_during_the_question_leads_to_another_question()
    {
        World.Publish(plan: Plan);
        // The handler runs before OK is clicked, so the question is asked on a local network and
        // answered on carrier data.
        OnQuestion = () => Application.Device.Reachability = Reachability.CarrierData;
        StartProgram(RegionType.KOREA);
        Application.Device.Reachability = Reachability.LocalNetwork;
        Update();
        Assert.Equal(_texts.NoWifiContinue, Questions[1]);
    }

    [Fact]
    public void An_old_pack_list_is_forgotten_when_the_new_one_comes()
    {
        World.Publish(plan: Plan);
        var list = Path.Join(Player, "bin_config.json");
        StartProgram(RegionType.KOREA);
        // Stops as soon as the first list is on the disk, so that the next start finds an outdated
        // one.
        StepUntil(() => File.Exists(list));
        EndProgram();

        // Adds one more record to the pack: a name of length 1, "a", a four-byte size of 1 with
        // the lowest byte first, and the content 7.
        World.ReplacePack("1.bin", [.. File.ReadAllBytes(World.PackFile("1.bin")), 1, (byte)'a', 1, 0, 0, 0, 7]);
        Line.Requests.Clear();
        Line.Faults.Add(new Fault("bin_config", FaultKind.Cut, 10));
        StartProgram(RegionType.KOREA);
        Update();
        // The old list has another digest for this pack, so a single request shows that the pack
        // was judged by the new list.
        Assert.Single(Line.Requests, path => path.EndsWith("/1.bin"));
        AssertWhole();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pack_that_was_not_unpacked_when_the_program_ended_is_unpacked_later(bool isFirstStart)
    {
        World.Publish(plan: Plan);
        if (!isFirstStart)
        {
            StartProgram(RegionType.KOREA);
            Update();
            EndProgram();
            World.ReplacePack("1.bin", [.. File.ReadAllBytes(World.PackFile("1.bin")), 1, (byte)'a', 1, 0, 0, 0, 7]);
        }

        Directory.CreateDirectory(Player);
        // Lays a complete pack where a download would have left it. The copy does not overwrite,
        // so it also fails if the earlier start kept its own 1.bin.
        File.Copy(World.PackFile("1.bin"), Path.Join(Player, "1.bin"));
        Line.Requests.Clear();
        StartProgram(RegionType.KOREA);
        Update();
        Assert.DoesNotContain(Line.Requests, path => path.EndsWith("/1.bin"));
        // Only the pack of the second case has the record "a", so that file is missing on a first
        // start and present otherwise. The pack itself is gone in both.
        Assert.Equal((isFirstStart, false), (!File.Exists(Path.Join(Player, "a")), File.Exists(Path.Join(Player, "1.bin"))));
        AssertWhole();
    }

    [Fact]
    public void A_pack_that_cannot_be_deleted_once_it_is_unpacked_does_not_hold_up_the_start()
    {
        World.Publish(plan: Plan);
        StartProgram(RegionType.KOREA);
        var files = World.BaseFiles().Keys.Select(name => Path.Join(Player, name)).ToArray();
        StepUntil(() => ZPatchManager.Instance.IsResUnPacking);
        App.Step(0.02f);
        // Waits without stepping the program. The files appear meanwhile, and whatever the program
        // does after unpacking is held back until the folder below is in place.
        Assert.True(SpinWait.SpinUntil(() => Array.TrueForAll(files, File.Exists), TimeSpan.FromSeconds(30)));

        // A folder in the pack's place cannot be deleted as a file.
        File.Delete(Path.Join(Player, "1.bin"));
        Directory.CreateDirectory(Path.Join(Player, "1.bin"));
        Update();
        AssertWhole();
    }

    [Theory]
    [InlineData("truncated")]
    [InlineData("names a file outside")]
    [InlineData("names a device")]
    [InlineData("names a size below zero")]
    public void A_damaged_pack_is_never_taken_for_complete(string damage)
    {
        World.Publish(plan: Plan);
        var good = File.ReadAllBytes(World.PackFile("1.bin"));
        // ReplacePack renews the digests as well, so the damaged bytes match their list. In the
        // records, 14 and 7 are the lengths of the names, and four bytes of 255 read as a size of
        // -1.
        World.ReplacePack("1.bin", damage switch
        {
            "truncated" => good[..(good.Length / 2)],
            "names a file outside" => [14, .. Encoding.UTF8.GetBytes("../../evil.pak"), 1, 0, 0, 0, 7],
            "names a device" => [7, .. Encoding.UTF8.GetBytes("Nul.pak"), 1, 0, 0, 0, 7],
            _ => [1, (byte)'a', 255, 255, 255, 255, .. good],
        });
        // Agree adds the question before it calls this, so the count is 2 at the second question.
        // The good pack is back before OK is clicked, and the next try can succeed.
        OnQuestion = () =>
        {
            // The first question is the usual one about the download.
            if (Questions.Count == 2)
                World.ReplacePack("1.bin", good);
        };
        StartProgram(RegionType.KOREA);
        Update();

        // Damage found only after the download makes the update start again, with its first question.
        Assert.True(Questions[1] == _texts.DownloadException || Questions[1].StartsWith("A new version is ready"), Questions[1]);
        AssertWhole();
    }
}
