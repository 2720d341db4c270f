using Kiln.Protocol;
using Kiln.Sample.Server;

namespace Kiln.Harness;

/// <summary>Turns the client into the edition for computers.</summary>
public static class ComputerEdition
{
    /// <summary>Applies the sample's settings and channel file, with this server's port. Call it before the client starts, each time.</summary>
    public static void Use(KilnSettings settings, string channel, SampleServer server)
    {
        var (pc, sampleAddress) = (settings.Pc, settings.Platform.TestServer + "/");
        var text = File.ReadAllText(Path.Combine(Repository.Folder, pc.ChannelFile));
        File.WriteAllText(pc.ChannelFile = Path.Join(settings.Server.DataFolder, "channel.json"), text.Replace(sampleAddress, server.WebAddress));
        pc.Reporting.Address = pc.Reporting.Address.Replace(sampleAddress, server.WebAddress);
        (settings.Platform.Edition, pc.Channel, pc.Hall.PatienceMilliseconds) = (Edition.PCRelease, channel, 30_000);
        settings.ControlServer.Hosts["CHINA"] = server.WebAddress;
    }
}
