/*
 * Replaces a file while a reader still has it open, then tries again without a source, working in
 * a temporary folder that Dispose deletes.
 */
namespace Kiln.Tests.Foundation;

/// <summary>Replacing one file with another.</summary>
public sealed class SafeFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-").FullName;

    [Fact]
    public void A_file_that_is_being_read_can_be_replaced()
    {
        var (fresh, place) = (Path.Join(_folder, "fresh"), Path.Join(_folder, "place"));
        File.WriteAllText(place, "old");
        File.WriteAllText(fresh, "new");
        // Sharing for deletion is needed on Windows, where an open file could otherwise not be
        // replaced.
        using (var reader = new StreamReader(new FileStream(place, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete)))
        {
            SafeFile.Replace(fresh, place);
            // The open reader still sees the old content, while opening the path again gives the
            // new one.
            Assert.Equal(("old", "new"), (reader.ReadToEnd(), File.ReadAllText(place)));
        }
        // The source is moved, not copied, so it is gone. The second call therefore throws and
        // must leave the target as it was.
        Assert.Equal([place], Directory.GetFiles(_folder));
        Assert.ThrowsAny<IOException>(() => SafeFile.Replace(fresh, place));
        Assert.Equal("new", File.ReadAllText(place));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
