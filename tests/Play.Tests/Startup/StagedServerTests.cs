/*
 * Checks the client's question to a game server about its resources, and the version number that
 * goes with it. One test runs the check as a routine until an answer is in; the other starts the
 * program twice and reads the address it would ask.
 */
using zpatch;

namespace Kiln.Play.Tests.Startup;

/// <summary>Asking a game server, before a player enters it, which resources it expects.</summary>
public sealed class StagedServerTests : StartupTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_server_tells_what_it_expects(bool isEnciphered)
    {
        Settings.ControlServer.EncipherUrls = isEnciphered;
        World.Publish();
        StartProgram();
        var staged = GrayServerManager.Instance;
        StepUntil(() => AssemblyBridge.Instance.ComponentEmployer is not null);
        staged.SetUpdateURL(PQOSManager.getOSBridge().getUpdateCheckUrl());
        ZPatchManager.Instance.StartRoutine(staged.CheckUpdate(7));
        // Stops at a failure too, so a refused check fails at the next line and not after the long
        // patience of StepUntil.
        StepUntil(() => staged.HasFailed || staged.UpdateInfo.Count > 0);
        Assert.Equal([1, 2, 4], staged.UpdateInfo.Keys);
    }

    [Fact]
    public void The_request_names_the_installed_version()
    {
        World.Publish();
        StartProgram();
        Update();
        EndProgram();
        // The second start has to read the version from the disk, where the first one left it.
        StartProgram();
        Update();

        var version = ZPatchManager.Instance.LocalVersion;
        // Without this, a program that had lost its version could pass with a zero in the address.
        Assert.NotEqual(0, version);
        Assert.Contains($"&res_v={version}&", PQOSManager.getOSBridge().getUpdateCheckUrlEx());
    }
}
