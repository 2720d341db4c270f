/*
 * Writes download logs, closes them and opens them again, as if the game had been restarted. Write
 * opens a log, changes it and closes it; Read goes through Write as well, so looking at a log also
 * runs the clean-up done on opening. Tests damage or replace the file on disk between such
 * sessions.
 */
using zpatch;
using zr;

namespace Kiln.Tests.Resources;

/// <summary>The logs of finished downloads, as later starts read them.</summary>
public sealed class DownloadRecordTests : GameTest
{
    private static string LogFile => Const.persistentDataPath + "/dl_files.data";

    /// <summary>
    /// The folder must exist before a log or a prepared file is written into it.
    /// </summary>
    public DownloadRecordTests() => Directory.CreateDirectory(Const.persistentDataPath);

    [Fact]
    public void The_latest_record_of_a_file_counts_and_outdated_ones_are_removed()
    {
        Write(log =>
        {
            log.AddDownloadedFile("a", "1");
            log.AddDownloadedFile("b", "1");
            log.AddDownloadedFile("a", "2");
            log.DeleteDownloadedFile("b");
        });
        // Measured before Read, whose opening rewrites the four records as the single one that
        // still counts.
        var length = new System.IO.FileInfo(LogFile).Length;
        Assert.Equal([("a", "2")], Read());
        Assert.True(new System.IO.FileInfo(LogFile).Length < length);
    }

    [Fact]
    public void A_log_that_ends_inside_a_record_is_repaired_at_the_next_start()
    {
        Write(log =>
        {
            log.AddDownloadedFile("first", "1");
            log.AddDownloadedFile(new string('x', 150), "2");
        });
        // The 150 letters make the last record longer than 20 bytes, so the cut falls inside it
        // and leaves the first record whole.
        File.WriteAllBytes(LogFile, File.ReadAllBytes(LogFile)[..^20]);
        // A leftover temporary file must not hinder the repair.
        File.WriteAllText(LogFile + ".tmp", "left over");

        // The session that finds the damage refuses new records; the one after it accepts them.
        Write(log => Assert.False(log.AddDownloadedFile("lost", "3")));
        Write(log => Assert.True(log.AddDownloadedFile("kept", "4")));
        Assert.Equal([("first", "1"), ("kept", "4")], Read());
    }

    [Fact]
    public void A_missing_log_starts_from_the_installed_one_and_accepts_more()
    {
        // A record is an operation, 1 for adding, then name and checksum, each after its length.
        // The lone 7 is no known operation: it is logged and skipped, and b is still read.
        File.WriteAllBytes(Const.persistentDataPath + "/install_dl_files.data", [1, 1, (byte)'a', 1, (byte)'5', 7, 1, 1, (byte)'b', 1, (byte)'6']);
        Write(log => Assert.True(log.MergeAdd([1, 1, (byte)'c', 1, (byte)'7'])));
        Assert.Equal([("a", "5"), ("b", "6"), ("c", "7")], Read());
        Assert.EndsWith("Invalid Op = 7", Errors[0]);
    }

    [Fact]
    public void The_highest_patch_number_is_reported()
    {
        var patches = new DownloadedPatchesInfo();
        patches.Init();
        Assert.Equal(0, patches.GetDownloadPatchId());
        // The highest number comes neither first nor last, so order cannot give the right answer
        // by chance.
        foreach (var id in new[] { 3, 12, 5 })
            patches.AddDownloadedPatch(id);
        patches.Destroy();
        var again = new DownloadedPatchesInfo();
        again.Init();
        Assert.Equal(12, again.GetDownloadPatchId());
        again.Destroy();
    }

    private static void Write(Action<DownloadedFilesInfo> change)
    {
        var log = new DownloadedFilesInfo();
        log.Init();
        change(log);
        log.Destroy();
    }

    private static (string, string)[] Read()
    {
        (string, string)[] entries = [];
        // Copied into an array before Write closes the log.
        Write(log => entries = [.. log.AllDownloadedFiles.Values.Select(file => (file.FileName, file.FileMD5))]);
        return entries;
    }
}
