using System.Net;
using System.Net.Sockets;
using Xunit;

namespace Kiln.Protocol.Tests;

/// <summary>A peer that takes no data costs neither memory nor patience without end.</summary>
public class LinkTests
{
    [Theory]
    [InlineData(1 << 20, SocketError.NoBufferSpaceAvailable)]
    [InlineData(1 << 30, SocketError.TimedOut)]
    public async Task A_peer_that_reads_nothing_is_given_up(int backlog, SocketError reason)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var deaf = new TcpClient();
        await deaf.ConnectAsync((IPEndPoint)listener.LocalEndpoint);

        var end = new TaskCompletionSource<int>();
        var settings = new WireSettings { SendTimeout = 200, SendBacklog = backlog };
        var link = new PacketLink(await listener.AcceptSocketAsync(), FrameReader.FromClient(null, 100), settings, (_, _) => { }, end.SetResult);
        link.Start();
        byte[] megabyte = new byte[1 << 20];
        for (int i = 0; i < 50; i++)
            link.Send(megabyte);
        Assert.Equal((int)reason, await end.Task.WaitAsync(TimeSpan.FromSeconds(5)));
    }
}
