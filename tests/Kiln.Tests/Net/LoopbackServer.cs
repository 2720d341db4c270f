/*
 * Plays the game server with the protocol's own reader and writer. A test first lets the client
 * connect and then calls Accept, which sets up both directions; after that Add and TakeFrames
 * build bytes and Send passes them on. Building and sending are separate so that a test can cut or
 * replace the bytes.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Kiln.Protocol;
using Net;

namespace Kiln.Tests.Net;

/// <summary>A game server for one connection at a time; the test decides every byte it sends.</summary>
internal sealed class LoopbackServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one, which Port then reports.
    /// </summary>
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private Socket? _socket;
    private FrameWriter _writer = FrameWriter.ToClient(null, int.MaxValue);

    public LoopbackServer() => _listener.Start();

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    public BlockingCollection<(ushort Id, byte[] Body)> Received { get; } = [];

    public void Accept()
    {
        // AcceptSocket would block forever without a client, so the wait before it is limited to
        // 60 seconds.
        Assert.True(_listener.Server.Poll(TimeSpan.FromSeconds(60), SelectMode.SelectRead), "no client connects");
        _socket = _listener.AcceptSocket();
        // Each connection gets a new scrambler, shared by its reader and writer.
        var scrambler = new PQEncrypt(KilnSettings.Current.Wire);
        _writer = FrameWriter.ToClient(scrambler, 100);
        var link = new PacketLink(_socket, FrameReader.FromClient(scrambler, 10_000), KilnSettings.Current.Wire,
            (id, body) => Received.Add((id, body)), _ => { });
        link.Start();
    }

    public void Add(ushort id, IRecord record) => _writer.Add(id, record);

    public byte[] TakeFrames() => _writer.Take().ToArray();

    public void Send(ReadOnlySpan<byte> bytes) => _socket!.Send(bytes);

    public void Close() => _socket!.Shutdown(SocketShutdown.Both);

    public void Dispose()
    {
        _socket?.Dispose();
        _listener.Dispose();
    }
}
