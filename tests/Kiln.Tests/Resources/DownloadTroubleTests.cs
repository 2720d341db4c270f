/*
 * Runs single parts of the download path on their own: one request, the merging of file lists, the
 * check for finished patches and the unpacking of installed packs. Requests read local files
 * through file addresses, so no server is needed. Results are read from the request's error text,
 * the files left on disk or the logged errors. The constructor starts the loader, because Run uses
 * it to drive routines.
 */
using Hearth;
using Kiln.Protocol;
using KilnFirstPass;
using zpatch;
using zpatch.http;
using zr;

namespace Kiln.Tests.Resources;

/// <summary>Single steps of fetching and unpacking, mostly with files that are empty, damaged or missing.</summary>
public sealed class DownloadTroubleTests : AssetWorld
{
    private const string EmptyList = """{ "Version": 2, "FileList": [] }""";

    public DownloadTroubleTests() => Start();

    /// <summary>
    /// The rows stop at different steps. An empty source fails on reading whichever check is
    /// chosen, a target in a folder that does not exist fails on opening, and text that is no
    /// address fails before any connection is made.
    /// </summary>
    [Theory]
    [InlineData("empty", FileAlgorithm.CRC_32, "saved", "WebStream Read Failed!")]
    [InlineData("empty", FileAlgorithm.MD5, "saved", "WebStream Read Failed!")]
    [InlineData("empty", FileAlgorithm.SHA1, "saved", "WebStream Read Failed!")]
    [InlineData("whole", FileAlgorithm.MD5, "no folder/saved", "File.Open Failed!")]
    [InlineData(null, FileAlgorithm.MD5, "saved", "WebRequest.Create Failed!")]
    public void A_download_names_the_step_that_failed(string? source, FileAlgorithm check, string target, string error)
    {
        File.WriteAllText(Path.Join(Folder, "empty"), "");
        File.WriteAllText(Path.Join(Folder, "whole"), "clay");
        var request = new Request
        {
            Url = source is null ? "no address" : "file://" + Path.Join(Folder, source),
            SavePath = Path.Join(Folder, target),
            KeepsPartial = true,

            // Checksums of an empty file, which therefore passes its check.
            FileAlgorithm = check,
            FileCRC = "00000000",
            FileMd5 = CommonTool.GetMD5([]),
        };

        request.ExecuteDownload();
        StepUntil(() => request.IsDone);

        Assert.Equal(error, request.Error);
    }

    [Fact]
    public void A_download_with_a_low_speed_limit_does_not_count_as_stuck()
    {
        // At 500 bytes a second, 1100 bytes take about two seconds, far longer than the 0.3
        // seconds of silence allowed. Pauses made to keep to the limit must not be taken for a
        // stalled connection.
        KilnSettings.Current.Session.DownloadSilenceSeconds = 0.3f;
        var source = Path.Join(Folder, "source");
        File.WriteAllBytes(source, new byte[1100]);
        var request = new Request
        {
            Url = "file://" + source,
            SavePath = Path.Join(Folder, "saved"),
            MaxBytesPerSec = 500,
            FileAlgorithm = FileAlgorithm.SHA1,
        };

        request.ExecuteDownload();
        StepUntil(() => request.IsDone);

        Assert.Equal(("", 1100), (request.Error, request.BytesDownloaded));
    }

    /// <summary>
    /// The first list breaks off in the middle, so it cannot be parsed. The second is valid JSON
    /// but names one file twice. Both must give way to the new list, which ends up on disk
    /// unchanged.
    /// </summary>
    [Theory]
    [InlineData("""{ "Version": 1, "FileL""")]
    [InlineData("""{ "Version": 1, "FileList": [{ "FileName": "twice" }, { "FileName": "twice" }] }""")]
    public void A_damaged_list_of_files_is_replaced(string local)
    {
        var list = Path.Join(Folder, "list.json");
        File.WriteAllText(list, local);

        Run(new ResUpdateManager(3, list, Folder).ParseJson(EmptyList));

        Assert.Equal(EmptyList, File.ReadAllText(list));
    }

    [Fact]
    public void A_list_of_files_that_cannot_be_written_is_logged()
    {
        // A folder already has the name of the list, so writing a file there must fail. The
        // routine has to log this and still end.
        var taken = Directory.CreateDirectory(Path.Join(Folder, "list.json")).FullName;

        Run(new ResUpdateManager(3, taken, Folder).ParseJson(EmptyList));

        Assert.Contains(Errors, error => error.Contains("write json file error"));
    }

    [Fact]
    public void Installed_bundles_count_as_downloaded()
    {
        var bundles = new AssetBundleInfoRuntime { assetpathList = ["a"], info = { new() { is_from_install_package_ = true } } };
        // Patch 0 needs only bundle 0, which came with the installation, so it counts as complete
        // without a download. Patch 1 is not in the table and counts as missing.
        ZPatchManager.Instance.SetBundleAndPatchConfig(bundles, new AssetPatchInfoRuntime { info = { new() { bundleIds = [0] } } });
        Assert.Equal((true, false), (ZPatchManager.Instance.IsPatchDownloaded(0), ZPatchManager.Instance.IsPatchDownloaded(1)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Installed_packs_are_unpacked_only_with_their_record(bool hasRecord)
    {
        var pack = Path.Join(Const.persistentDataPath, "1.bin");
        // The pack holds one file, named a.
        File.WriteAllBytes(pack, [1, (byte)'a', 1, 0, 0, 0, 7]);
        if (hasRecord)
            File.WriteAllBytes(Path.Join(Const.persistentDataPath, "install_dl_res.data"), [3, .. "1,1"u8]);
        // Inactive, so that it does not run the whole start-up.
        var asleep = new SceneObject("Loader");
        asleep.SetActive(false);

        // The loader's object is inactive, so the routine is driven by the resource loader through
        // Run.
        Run(asleep.AddComponent<NewInitSceneLoader>().UnpackBinPatch());

        // With the record, the file is unpacked and the pack deleted. Without it, the pack stays
        // untouched and the missing record is logged by name.
        Assert.Equal(hasRecord, File.Exists(Path.Join(Const.persistentDataPath, "a")));
        Assert.Equal(!hasRecord, File.Exists(pack));
        Assert.Equal(!hasRecord, Errors.Exists(error => error.Contains("install_dl_res.data")));
    }
}
