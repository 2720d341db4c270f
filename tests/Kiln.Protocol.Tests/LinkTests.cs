/*
 * Connects a PacketLink to a TcpClient over loopback and checks how the link treats a peer that
 * reads nothing or reads slowly. Connect builds the pair with small socket buffers, so unsent data
 * soon piles up in the link. The link reports its end through a callback, which completes a task
 * with the socket error as a number.
 */
using System.Net;
using System.Net.Sockets;

namespace Kiln.Protocol.Tests;

/// <summary>A peer that takes no data is dropped before it costs too much memory or time; a slow one gets its time.</summary>
public class LinkTests
{
    /// <summary>
    /// The test sends 50 MiB. A backlog of 1 MiB overflows, whereas one of 1 GiB cannot, which
    /// leaves the limit of 200 ms to end the link.
    /// </summary>
    [Theory]
    [InlineData(1 << 20, SocketError.NoBufferSpaceAvailable)]
    [InlineData(1 << 30, SocketError.TimedOut)]
    public async Task A_peer_that_reads_nothing_is_dropped(int backlog, SocketError reason)
    {
        (var link, var deaf, var end) = await Connect(new WireSettings { SendTimeout = 200, SendBacklog = backlog });
        using var peer = deaf;
        var megabyte = new byte[1 << 20];
        // The loop runs on after the small backlog is full, so Send must not throw on a link that
        // has been dropped.
        for (var i = 0; i < 50; i++)
            link.Send(megabyte);
        Assert.Equal((int)reason, await end.WaitAsync(TimeSpan.FromSeconds(60)));
    }

    [Fact]
    public async Task A_slow_peer_gets_everything()
    {
        (var link, var slow, _) = await Connect(new WireSettings { SendTimeout = 2000 });
        using var peer = slow;
        // 2 MiB in reads of at most 16 KiB are at least 128 reads, and with 20 ms after each they
        // take over 2.5 seconds, longer than the limit of 2.
        var frames = new byte[2 << 20];
        link.Send(frames);
        link.Finish();

        // All parts together take longer than the time limit, which applies to each of them.
        var received = 0;
        var buffer = new byte[16_384];
        // A read of 0 bytes ends the loop, so Finish has to close the connection, but not before
        // all waiting data has gone out.
        while (await peer.GetStream().ReadAsync(buffer) is > 0 and var count)
        {
            received += count;
            await Task.Delay(20);
        }

        Assert.Equal(frames.Length, received);
    }

    private static async Task<(PacketLink Link, TcpClient Peer, Task<int> End)> Connect(WireSettings settings)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var peer = new TcpClient { ReceiveBufferSize = 16_384 };
        await peer.ConnectAsync((IPEndPoint)listener.LocalEndpoint);
        var socket = await listener.AcceptSocketAsync();
        socket.SendBufferSize = 16_384;

        var end = new TaskCompletionSource<int>();
        // SetResult throws when called twice, so the link may report its end just once.
        var link = new PacketLink(socket, FrameReader.FromClient(null, 100), settings, (_, _) => { }, end.SetResult);
        link.Start();
        return (link, peer, end.Task);
    }
}
