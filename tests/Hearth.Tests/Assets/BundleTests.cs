/*
 * Checks how bundles are opened from memory and from files, how members are looked up, and what
 * damaged bytes do. TextBundle writes a real bundle through BundleFormat, so the tests read back
 * what the engine's own writer makes. A bundle that cannot be opened is expected to give null
 * instead of an exception. The files lie in a temporary folder that Dispose removes.
 */
using System.Text;

namespace Hearth.Tests.Assets;

/// <summary>Bundles from memory and files, intact and damaged.</summary>
public sealed class BundleTests : IDisposable
{
    private readonly Application _app = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("bundles").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Members_are_found_by_exact_name_and_class()
    {
        var bundle = Bundle.Open(TextBundle("Assets/Res/Note.txt", ("1", "\uFEFFhello"), ("data", "second")))!;

        var main = bundle.Load<TextAsset>()!;
        Assert.Equal("hello", main.Text);
        // The first member takes its name from the bundle's path, while the second keeps its own
        // name, "data".
        Assert.Equal("Note", main.Name);
        // The byte order mark takes 3 bytes in UTF-8 and "hello" takes 5, 8 in all. Text drops the
        // mark, but Bytes keeps it.
        Assert.Equal(6 + 2, main.Bytes.Length);
        Assert.Same(main, bundle.Load("1", typeof(EngineObject)));
        Assert.Equal("data", bundle.Load<TextAsset>("data")!.Name);
        Assert.Null(bundle.Load<TextAsset>("DATA"));
        Assert.Null(bundle.Load<Material>("data"));
        Assert.Equal(["hello", "second"], bundle.LoadAll<TextAsset>().Select(text => text.Text));
    }

    [Fact]
    public void A_bundle_may_lie_inside_a_bigger_file()
    {
        var path = Path.Combine(_folder, "0.bin");
        // Three foreign bytes come first, so the bundles begin at 3 and at 3 plus the first one's
        // length. The first must also open with other bytes after its end.
        File.WriteAllBytes(path, [1, 2, 3, .. TextBundle("a", ("1", "first")), .. TextBundle("b", ("1", "second"))]);

        Assert.Equal("first", Bundle.OpenFile(path, 3)!.Load<TextAsset>()!.Text);
        Assert.Equal("second", Bundle.OpenFile("file://" + path, 3 + TextBundle("a", ("1", "first")).Length)!.Load<TextAsset>()!.Text);
        // One byte off the beginning, a negative offset and a missing file all give null.
        Assert.Null(Bundle.OpenFile(path, 4));
        Assert.Null(Bundle.OpenFile(path, -1));
        Assert.Null(Bundle.OpenFile(path + ".missing"));
    }

    [Fact]
    public void Damaged_bytes_never_throw()
    {
        var good = TextBundle("Assets/Res/Note.txt", ("1", "hello"), ("2", "more"));
        for (var length = 0; length < good.Length; length++)
            Assert.Null(Bundle.Open(good.AsMemory(0, length)));

        // Flips all bits of one byte at a time. The bundle may open or not, but neither opening
        // nor loading its members may throw.
        for (var at = 0; at < good.Length; at++)
        {
            var bad = good.ToArray();
            bad[at] ^= 0xFF;
            Bundle.Open(bad)?.LoadAll<EngineObject>();
        }
    }

    private static byte[] TextBundle(string path, params (string Name, string Text)[] members) =>
        BundleFormat.Write(path, members.Select(m => new BundleMember(m.Name, AssetKind.Text, Encoding.UTF8.GetBytes(m.Text))).ToArray());
}
