/*
 * Checks packing and unpacking through ZipClass and ZipHelper, copying of trees, and the byte
 * order of Utils.BitConverter. The tests write real files below the test's Folder, reached through
 * PathOf, and compare what is there afterwards. WriteArchive builds archives with chosen entry
 * names, which lets a test include paths that lead outside or damage the bytes. Failures show
 * themselves in different ways, as an exception, null, false or a logged error, and callers depend
 * on which one it is.
 */
using ICSharpCode.SharpZipLib.Zip;
using Utils;

namespace Kiln.Tests.Foundation;

/// <summary>Packing, unpacking and copying files, even with damaged or hostile archives, and the order of a number's bytes.</summary>
public sealed class ArchiveTests : GameTest
{
    private const string Password = "Clay and fire 16";

    private readonly ZipClass _zip = ZipClass.GetInstance();

    private string PathOf(string name) => Path.Combine(Folder, name);

    [Fact]
    public void One_file_goes_into_an_archive_beside_it_and_back()
    {
        // The dot in the folder's name must not be mistaken for the start of the file's extension
        // when the archive's name is formed.
        Directory.CreateDirectory(PathOf("v1.2"));
        File.WriteAllText(PathOf("v1.2/tables"), "first");
        var archive = _zip.ZipFile(PathOf("v1.2/tables"), Password);

        Assert.Equal(PathOf("v1.2/tables.uass"), archive);
        Assert.Equal("first"u8, _zip.UnZipFileToMemoryEx(archive, Password)!);
        Assert.ThrowsAny<Exception>(() => _zip.UnZipFileToMemoryEx(archive, "another"));
        // A path that does not exist gives null, while a wrong password throws.
        Assert.Null(_zip.UnZipFileToMemoryEx(archive + "?", Password));

        // The file is changed after packing, so that unpacking has to overwrite it to bring back
        // the first text.
        File.WriteAllText(PathOf("v1.2/tables"), "later");
        _zip.UnZipFile(archive, Password);
        Assert.Equal("first", File.ReadAllText(PathOf("v1.2/tables")));
    }

    [Fact]
    public void A_folder_tree_survives_packing_and_unpacking()
    {
        Directory.CreateDirectory(PathOf("tree/empty"));
        Directory.CreateDirectory(PathOf("tree/deep/er"));
        File.WriteAllText(PathOf("tree/a"), "a");
        // This is more than 64 KB, so a copy that ended after one block of that size would show in
        // the length below.
        File.WriteAllBytes(PathOf("tree/deep/er/b"), new byte[70_000]);

        Assert.True(ZipHelper.Zip(PathOf("tree"), PathOf("tree.zip"), "pass"));
        Assert.True(ZipHelper.UnZip(PathOf("tree.zip"), PathOf("out"), "pass"));
        // The packed folder's own name is kept, so the files lie in out/tree and not directly in
        // out.
        Assert.Equal("a", File.ReadAllText(PathOf("out/tree/a")));
        Assert.Equal(70_000, new FileInfo(PathOf("out/tree/deep/er/b")).Length);
        Assert.True(Directory.Exists(PathOf("out/tree/empty")));
        Assert.False(ZipHelper.Zip(PathOf("nothing"), PathOf("x.zip")));
    }

    [Fact]
    public void Entries_that_lead_out_of_the_folder_are_skipped()
    {
        // The second name first enters a folder and then climbs two levels, so looking at the
        // start of a name would not be enough to notice it.
        WriteArchive(("../stolen", "x"), ("in/../../stolen", "x"), ("good", "y"));
        Assert.True(ZipHelper.UnZip(PathOf("a.zip"), PathOf("out")));
        Assert.Equal(["good"], Directory.GetFiles(PathOf("out")).Select(Path.GetFileName));
        Assert.False(File.Exists(PathOf("stolen")));
        // Each of the two skipped entries is logged, but the unpacking as a whole still reports
        // success.
        Assert.Equal(2, Errors.Count);
    }

    [Fact]
    public void A_damaged_archive_leaves_the_old_files_alone()
    {
        Directory.CreateDirectory(PathOf("out"));
        File.WriteAllText(PathOf("out/good"), "old");
        WriteArchive(("good", new string('y', 5000)));
        var bytes = File.ReadAllBytes(PathOf("a.zip"));
        // The range starts behind the fixed 30 bytes of a zip entry's header and the 4 letters of
        // its name.
        for (var i = 40; i < 50; i++)
            bytes[i] ^= 0x55;
        File.WriteAllBytes(PathOf("a.zip"), bytes);

        Assert.ThrowsAny<Exception>(() => ZipHelper.UnZip(PathOf("a.zip"), PathOf("out")));
        Assert.Equal("old", File.ReadAllText(PathOf("out/good")));
        // One file means that no partly unpacked copy is left beside the old one.
        Assert.Single(Directory.GetFiles(PathOf("out")));
    }

    [Fact]
    public void Archives_in_memory_hold_small_entries_only()
    {
        WriteArchive(("folder/", ""), ("x", "1"), ("y", "2"));
        var contents = _zip.UnZipToMemory(File.ReadAllBytes(PathOf("a.zip")), "");
        Assert.Equal("x=1 y=2", string.Join(' ', contents.Select(e => $"{e.Key}={(char)e.Value[0]}")));
        // For an archive with several entries the content of the last is returned. The password
        // does no harm, although these entries are not encrypted.
        Assert.Equal("2"u8, _zip.UnZipFileToMemory(PathOf("a.zip"), Password)!);

        // Spaces pack very small, so it is the unpacked size of 600 KB that exceeds the limit, not
        // the size of the archive.
        WriteArchive(("large", new string(' ', 600 * 1024)));
        Assert.Throws<InvalidDataException>(() => _zip.UnZipToMemory(File.ReadAllBytes(PathOf("a.zip")), ""));
    }

    [Fact]
    public void Copying_a_tree_skips_excluded_names()
    {
        Directory.CreateDirectory(PathOf("from/.hidden"));
        File.WriteAllText(PathOf("from/a.txt"), "a");
        File.WriteAllText(PathOf("from/a.tmp"), "a");
        // The names match by their ending, for files and folders alike. The empty name would match
        // everything if it were not ignored.
        Assert.True(CommonTools.CopyDirectory(PathOf("from"), PathOf("to"), false, [".tmp", ".hidden", ""]));
        Assert.Equal(["a.txt"], Directory.GetFileSystemEntries(PathOf("to")).Select(Path.GetFileName));
        // Copying again into the filled folder gives false, whereas a source that does not exist
        // counts as success.
        Assert.False(CommonTools.CopyDirectory(PathOf("from"), PathOf("to"), false, [".tmp"]));
        Assert.True(CommonTools.CopyDirectory(PathOf("nothing"), PathOf("to"), false, []));
    }

    [Fact]
    public void Numbers_are_written_with_their_high_byte_first()
    {
        // The class is written with its namespace because System has a BitConverter too, which
        // follows the machine's byte order.
        Assert.Equal([0x12, 0x34], Utils.BitConverter.GetBytes(0x1234));
        Assert.Equal(0x1234, Utils.BitConverter.ToUInt16([0x12, 0x34], 0));
        Assert.Equal(-2, Utils.BitConverter.ToInt32([0xFF, 0xFF, 0xFF, 0xFE], 0));
        // Reading starts at index 1 and skips 0xAA. The bytes 3F 80 00 00 are the number 1 as a
        // float.
        Assert.Equal(1f, Utils.BitConverter.ToSingle([0xAA, 0x3F, 0x80, 0, 0], 1));
    }

    /// <summary>
    /// Replaces a.zip with an unencrypted archive. Disposing the stream at the end of the method
    /// completes the archive, so it can be read as soon as the call returns.
    /// </summary>
    private void WriteArchive(params (string Name, string Content)[] entries)
    {
        using var archive = new ZipOutputStream(File.Create(PathOf("a.zip")));
        foreach (var (name, content) in entries)
        {
            archive.PutNextEntry(new ZipEntry(name));
            archive.Write(System.Text.Encoding.ASCII.GetBytes(content));
        }
    }
}
