/*
 * Writes three packs of one file each, unpacks them while the second is held open, and checks that
 * the first pack's file arrives, the third's does not and one error is logged.
 */
using zr;

namespace Kiln.Tests.Resources;

/// <summary>Packs that came with the program.</summary>
public sealed class InstalledPackTests : GameTest
{
    [Fact]
    public void Names_may_have_255_bytes_and_a_pack_that_cannot_be_opened_ends_the_list()
    {
        // The character takes three bytes in UTF-8, so 85 of them make 255.
        var longest = new string('窯', 85);
        var target = Path.Join(Folder, "target");
        foreach (var (pack, file) in new[] { ("1.bin", longest), ("2.bin", "locked"), ("3.bin", "late") })
        {
            using var packer = new ResPacker(Path.Join(Folder, pack));
            packer.Init();
            packer.AddFile(file, [7]);
        }

        using (new FileStream(Path.Join(Folder, "2.bin"), FileMode.Open, FileAccess.Read, FileShare.None))
            new ResCopying { SrcFolder = Folder, TargetFolder = target, UnPackList = ["1.bin", "2.bin", "3.bin"] }.Start();

        Assert.Equal([longest], Directory.GetFiles(target).Select(Path.GetFileName));
        Assert.Contains("Init failed: ", Assert.Single(Errors));
    }
}
