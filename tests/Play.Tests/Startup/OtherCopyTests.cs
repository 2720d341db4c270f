using Kiln.Sample.Server;
using zpatch;
using zr;

namespace Kiln.Play.Tests.Startup;

/// <summary>A player's folder outlives the copy of the game that filled it. The next copy packs its own world, and counts its versions anew.</summary>
public sealed class OtherCopyTests : StartupTest
{
    /// <param name="versions">How many versions the first copy published; the second one publishes a single one.</param>
    /// <param name="isCutOff">A start has ended after the new list was written, but before its version was.</param>
    [Theory]
    [InlineData(1, false)]
    [InlineData(3, false)]
    [InlineData(3, true)]
    public void The_world_of_another_copy_replaces_the_old_one(int versions, bool isCutOff)
    {
        for (var seed = 1; seed <= versions; seed++)
            World.Publish(seed);
        StartProgram();
        Update();
        EndProgram();
        Assert.Equal($"{versions}", Version());

        Directory.Delete(World.Published, recursive: true);
        World.Publish(seed: 9);
        if (isCutOff)
            File.Copy(Path.Join(World.Published, PublishedWorld.Bundles, "0.pak"), Path.Join(Player, "0.pak"), overwrite: true);
        StartProgram();
        Update();
        // Players and staged servers compare these numbers.
        Assert.Equal((1, "1.1.1"), (VersionInfoManager.Instance.LocalVersionInfo[UpdateOffer.Bundles], VersionInfoManager.Instance.RemoteVersion));
        Assert.Equal("1", Version());
        AssertWhole();
    }

    private string Version() => File.ReadAllText(Path.Join(Player, "bundle_version.pak"));
}
