using System.Net.Sockets;
using System.Threading.Channels;
using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A client's connection without a client, built only on the protocol library.</summary>
public sealed class ScriptedConnection : IDisposable
{
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(30);

    private readonly Channel<(ushort Id, byte[] Body)> _received = Channel.CreateUnbounded<(ushort, byte[])>();
    private readonly TaskCompletionSource _closed = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly Lock _sendLock = new();
    private readonly FrameWriter _writer;
    private readonly FrameReader _reader;
    private readonly PacketLink _link;

    private ScriptedConnection(Socket socket, WireSettings settings)
    {
        var scrambler = new PQEncrypt(settings);
        _writer = FrameWriter.ToServer(scrambler);
        _reader = FrameReader.FromServer(scrambler);
        _link = new PacketLink(socket, _reader, settings, (id, body) => _received.Writer.TryWrite((id, body)), _ => End());
        _link.Start();
    }

    public static async Task<ScriptedConnection> Open(string address, int port, WireSettings settings)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        await socket.ConnectAsync(address, port);
        return new ScriptedConnection(socket, settings);
    }

    public void Send<T>(T message) where T : IClientMessage
    {
        lock (_sendLock)
        {
            _writer.Add(T.MessageId, message);
            _link.Send(_writer.Take());
        }
    }

    /// <summary>Drops all other messages unread from now on.</summary>
    public void KeepOnly(IEnumerable<ushort> ids) => _reader.IsWanted = ids.ToHashSet().Contains;

    /// <summary>Waits for the next message of any kind; throws if the connection is closed or nothing arrives for half a minute.</summary>
    public async Task<(ushort Id, byte[] Body)> ReceiveAny()
    {
        using var patience = new CancellationTokenSource(_patience);
        return await _received.Reader.ReadAsync(patience.Token);
    }

    /// <summary>Takes the next message, if one has arrived.</summary>
    public bool TryReceive(out (ushort Id, byte[] Body) message) => _received.Reader.TryRead(out message);

    /// <summary>Waits for the next message of this kind, and skips others before it.</summary>
    public async Task<T> Receive<T>() where T : IServerMessage, new()
    {
        while (true)
        {
            (var id, var body) = await ReceiveAny();
            if (id == T.MessageId)
                return S2CPackBase.DeserializePack<T>(body);
        }
    }

    /// <summary>
    /// Completes once the server has closed the connection, whose last messages can still be received; throws after half a minute.
    /// </summary>
    public Task WaitUntilClosed() => _closed.Task.WaitAsync(_patience);

    public void Dispose() => _link.Close();

    private void End()
    {
        _received.Writer.TryComplete();
        _closed.TrySetResult();
    }
}
