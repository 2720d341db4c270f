using Hearth;
using Kiln.Protocol;

namespace Net;

/// <summary>The client's end of one connection to a game server.</summary>
/// <remarks>
/// I/O threads queue what happens on the connection. Once a frame, the main thread hands the queue to the listener and
/// sends the frame's messages.
/// </remarks>
[ScriptVisible]
public partial class NetClient(NetType netType, bool isCrossClient, PQEncrypt? encrypt)
{
    /// <summary>Code of a disconnect that the heartbeat check reports.</summary>
    internal const int HeartbeatMissing = -2;

    private const int ConnectTimedOut = -1;

    // Re-entrant: Update holds it while handlers start, stop and send.
    private readonly Lock _lock = new();
    private readonly Queue<Reply> _replies = new();
    private ServerConnection? _connection;
    private FrameWriter? _batch;
    private int _connectWaitTime;
    private bool _hasJustStarted;

    /// <summary>Receives a client's events on the main thread.</summary>
    public interface IListener
    {
        void OnNetConnect(int netType);

        /// <summary>
        /// e is 0 when the server closed, -1 after the connect time-out, -2 for a missing heartbeat, -3 for damaged data, else a socket error.
        /// </summary>
        void OnNetDisconnect(int netType, int e);

        void OnNetDataReply(int netType, ushort protocol, byte[] data);
    }

    public enum ENetState
    {
        ES_UnInit,
        ES_Connecting,
        ES_Connected,
        ES_Disconnect,
    }

    private enum EReplyType
    {
        RT_Connected,
        RT_Disconnect,
        RT_DataReply,
    }

    public IListener? mListener { get; set; }

    public ENetState NetState { get; private set; }

    /// <summary>If null, messages are sent and read unscrambled.</summary>
    public PQEncrypt? Encrypt { get; set; } = encrypt;

    /// <summary>Records messages for developers; null without a connection or without the developer tools.</summary>
    private zr.PackRecorder? Recorder => zr.Const.IsDevelopmentBuild && _batch != null ? zr.Game.Instance.PackRecorder : null;

    /// <summary>Starts to connect; does nothing while connecting or connected.</summary>
    public void Start(string ip, int port)
    {
        lock (_lock)
        {
            if (NetState is ENetState.ES_Connecting or ENetState.ES_Connected)
                return;

            CloseSocket();
            Clear();
            Encrypt?.ResetKey();

            GameDebug.Log($"begin connnect ip: {ip}:{port}");
            _connectWaitTime = 0;
            NetState = ENetState.ES_Connecting;
            _hasJustStarted = true;
            // Each connection unscrambles with its own copy, because the previous connection's thread may still use the original.
            _connection = new ServerConnection(this, netType, Encrypt?.Twin());
            _connection.Connect(ip, port);
        }
    }

    public void Stop()
    {
        lock (_lock)
        {
            Clear();
            CloseSocket();
            NetState = ENetState.ES_UnInit;
        }
    }

    public void CloseSocket()
    {
        lock (_lock)
        {
            GameDebug.Log($"Try to close socket ! Is Cross Client : {isCrossClient}");
            _connection?.Close();
            _connection = null;
            GameDebug.Log("Close socket finished");
        }
    }

    /// <summary>Appends a message to this frame's batch; without a connection it is dropped.</summary>
    public void SendData<T>(ushort protocol, T record) where T : IRecord
    {
        _batch?.Add(protocol, record);
        Recorder?.RecordSendPack(protocol, record);
    }

    /// <summary>Appends a message to this frame's batch, with the id that belongs to its record.</summary>
    public void Send<T>(T record) where T : IClientMessage => SendData(T.MessageId, record);

    /// <summary>Sends a ready packet: message id and encoded record.</summary>
    public void SendData(byte[] packet)
    {
        _batch?.AddPacket(packet);
        Recorder?.RecordSendPacket(packet);
    }

    /// <summary>Sends a record that a script has encoded.</summary>
    public void SendLuaData(ushort protocol, byte[] body)
    {
        _batch?.Add(protocol, body);
        Recorder?.RecordSendPack(protocol, body);
    }

    /// <summary>Called once a frame: reports events, then sends the batch.</summary>
    public void Update()
    {
        if (mListener is null)
            return;

        lock (_lock)
        {
            // However quick a connection is, it is reported in a later frame, so that every run takes the same frames.
            if (_hasJustStarted)
            {
                _hasJustStarted = false;
                return;
            }

            if (NetState == ENetState.ES_Connecting)
                WaitForConnection();

            while (!_hasJustStarted && _replies.TryDequeue(out var reply))
                Deliver(reply);

            if (NetState == ENetState.ES_Disconnect)
                Clear();

            if (_batch is { IsEmpty: false })
                _connection?.Send(_batch.Take());
        }
    }

    /// <summary>Describes the code of a disconnect.</summary>
    internal static string CauseOf(int e) => e switch
    {
        PacketLink.ClosedByPeer => "closed by the server",
        ConnectTimedOut => "no answer in time",
        HeartbeatMissing => "no heartbeat",
        PacketLink.DamagedData => "damaged data",
        _ => $"{(System.Net.Sockets.SocketError)e}",
    };

    internal void OnConnect(ServerConnection connection)
    {
        lock (_lock)
        {
            if (Enqueue(connection, new Reply(EReplyType.RT_Connected)))
                NetState = ENetState.ES_Connected;
        }
    }

    internal void OnDisconnect(ServerConnection connection, int e)
    {
        lock (_lock)
        {
            if (!Enqueue(connection, new Reply(EReplyType.RT_Disconnect, e: e)))
                return;

            NetState = ENetState.ES_Disconnect;
            CloseSocket();
        }
    }

    internal void OnPacket(ServerConnection connection, ushort protocol, byte[] data)
    {
        lock (_lock)
            Enqueue(connection, new Reply(EReplyType.RT_DataReply, protocol, data));
    }

    /// <summary>Queues a report. False, and nothing is queued, if its connection has been abandoned.</summary>
    private bool Enqueue(ServerConnection connection, Reply reply)
    {
        if (connection != _connection)
            return false;

        _replies.Enqueue(reply);
        return true;
    }

    private void WaitForConnection()
    {
        _connectWaitTime += (int)(Hearth.Application.Clock.Delta * 1000f);
        if (_connectWaitTime <= KilnSettings.Current.Wire.ConnectTimeout)
            return;

        NetState = ENetState.ES_Disconnect;
        CloseSocket();
        Deliver(new Reply(EReplyType.RT_Disconnect, e: ConnectTimedOut));
    }

    private void Deliver(Reply reply)
    {
        var listener = mListener;
        try
        {
            switch (reply.Type)
            {
                case EReplyType.RT_Connected:
                    _batch = FrameWriter.ToServer(Encrypt);
                    listener?.OnNetConnect((int)netType);
                    break;
                case EReplyType.RT_Disconnect:
                    GameDebug.Log("socket OnDisconnect Update open win OnNetDisconnect");
                    listener?.OnNetDisconnect((int)netType, reply.e);
                    break;
                default:
                    listener?.OnNetDataReply((int)netType, reply.Protocol, reply.Data!);
                    break;
            }
        }
        catch (Exception failure)
        {
            GameDebug.LogException($"Message {reply.Protocol} failed", failure);
        }
    }

    private void Clear()
    {
        _replies.Clear();
        _batch = null;
    }

    private readonly record struct Reply(EReplyType Type, ushort Protocol = 0, byte[]? Data = null, int e = 0);
}
