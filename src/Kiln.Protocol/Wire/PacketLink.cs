using System.Net;
using System.Net.Sockets;

namespace Kiln.Protocol;

/// <summary>Carries packets over one connected socket, for either end.</summary>
/// <remarks>Packets are reported one at a time and in order. Like the link's end, they may come on any thread.</remarks>
public sealed class PacketLink : IThreadPoolWorkItem
{
    /// <summary>Most bytes taken by one receive.</summary>
    public const int ReceiveSize = 8192;

    /// <summary>Most bytes in one send. The time limit applies to each send, so that a slow peer is not taken for a dead one.</summary>
    private const int SendSize = 32_768;

    /// <summary>Reasons for a link's end, besides the numbers of <see cref="SocketError"/>.</summary>
    public const int ClosedByPeer = 0, DamagedData = -3;

    private readonly Socket _socket;
    private readonly FrameReader _reader;
    private readonly WireSettings _settings;
    private readonly Action<ushort, byte[]> _onPacket;
    private readonly Action<int> _onEnd;
    private readonly Lock _sendLock = new();
    private byte[] _waiting = [];
    private byte[] _underWay = [];
    private int _waitingCount;
    private bool _isSending;
    private bool _isFinishing;
    private int _hasEnded;

    public PacketLink(Socket socket, FrameReader reader, WireSettings settings, Action<ushort, byte[]> onPacket, Action<int> onEnd)
    {
        _socket = socket;
        _reader = reader;
        _settings = settings;
        _onPacket = onPacket;
        _onEnd = onEnd;
        Progressed?.Invoke(this);
    }

    /// <summary>Whether other threads make the system call that sends, which spares a thread that serves hundreds of links.</summary>
    public bool SendsInBackground { get; init; }

    /// <summary>Raised when any link of this process is made, starts, hands over packets or ends; on any thread.</summary>
    internal static event Action<PacketLink>? Progressed;

    /// <summary>Port numbers of both ends; zeros until the link starts.</summary>
    internal (int Local, int Remote) Ports { get; private set; }

    internal long BytesQueued { get; private set; }

    internal long BytesHandedOver { get; private set; }

    internal bool IsFinishing => _isFinishing;

    /// <summary>Whether the link has ended. The end has been reported by then, unless this side closed the link.</summary>
    internal bool IsOver { get; private set; }

    /// <summary>Starts to receive; call it once.</summary>
    public async void Start()
    {
        var buffer = new byte[ReceiveSize];
        try
        {
            Ports = (PortOf(_socket.LocalEndPoint), PortOf(_socket.RemoteEndPoint));
            Progressed?.Invoke(this);
            int count;
            while ((count = await _socket.ReceiveAsync(buffer.AsMemory(), SocketFlags.None).ConfigureAwait(false)) > 0)
            {
                _reader.Read(buffer, count, _onPacket);
                BytesHandedOver += count;
                Progressed?.Invoke(this);
            }

            End(ClosedByPeer);
        }
        catch (Exception failure)
        {
            End(CodeOf(failure));
        }
    }

    /// <summary>Queues a copy of finished frames.</summary>
    public void Send(ReadOnlySpan<byte> frames)
    {
        if (_hasEnded != 0 || frames.IsEmpty)
            return;

        bool isTooMuch;
        lock (_sendLock)
        {
            if (_isFinishing)
                return;

            isTooMuch = _waitingCount + frames.Length > _settings.SendBacklog;
            if (!isTooMuch)
            {
                AppendWaiting(frames);
                if (_isSending)
                    return;
                _isSending = true;
            }
        }

        if (isTooMuch)
            End((int)SocketError.NoBufferSpaceAvailable);
        else if (SendsInBackground)
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        else
            SendWaiting();
    }

    /// <summary>Sends what is queued, then tells the peer that nothing follows. The peer closes the link.</summary>
    public void Finish()
    {
        lock (_sendLock)
        {
            _isFinishing = true;
            if (!_isSending)
                ShutDownSending();
        }
    }

    /// <summary>Closes the socket at once, without a report.</summary>
    public void Close()
    {
        Interlocked.Exchange(ref _hasEnded, 1);
        _socket.Dispose();
        MarkOver();
    }

    void IThreadPoolWorkItem.Execute() => SendWaiting();

    private static int PortOf(EndPoint? end) => (end as IPEndPoint)?.Port ?? 0;

    private void MarkOver()
    {
        IsOver = true;
        Progressed?.Invoke(this);
    }

    private void AppendWaiting(ReadOnlySpan<byte> frames)
    {
        var count = _waitingCount + frames.Length;
        if (_waiting.Length < count)
            Array.Resize(ref _waiting, Math.Max(_waiting.Length * 2, count));
        frames.CopyTo(_waiting.AsSpan(_waitingCount));
        _waitingCount = count;
        BytesQueued += frames.Length;
    }

    private async void SendWaiting()
    {
        try
        {
            while (TakeWaiting() is { Length: > 0 } next)
                while (next.Length > 0)
                    next = next[await SendSome(next).ConfigureAwait(false)..];
        }
        catch (Exception failure)
        {
            End(CodeOf(failure));
        }
    }

    private ReadOnlyMemory<byte> TakeWaiting()
    {
        lock (_sendLock)
        {
            (_waiting, _underWay) = (_underWay, _waiting);
            var count = _waitingCount;
            _waitingCount = 0;
            _isSending = count > 0;
            if (count == 0 && _isFinishing)
                ShutDownSending();
            return _underWay.AsMemory(0, count);
        }
    }

    private ValueTask<int> SendSome(ReadOnlyMemory<byte> bytes)
    {
        var sending = _socket.SendAsync(bytes[..Math.Min(bytes.Length, SendSize)], SocketFlags.None);
        return sending.IsCompleted
            ? sending
            : new ValueTask<int>(sending.AsTask().WaitAsync(TimeSpan.FromMilliseconds(_settings.SendTimeout)));
    }

    private void ShutDownSending()
    {
        try
        {
            _socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            // The link is gone already; its receiving side reports that.
        }
    }

    private void End(int code)
    {
        if (Interlocked.Exchange(ref _hasEnded, 1) != 0)
            return;

        _socket.Dispose();
        _onEnd(code);
        MarkOver();
    }

    private static int CodeOf(Exception failure) => failure switch
    {
        SocketException socket => (int)socket.SocketErrorCode,
        TimeoutException => (int)SocketError.TimedOut,
        ObjectDisposedException => (int)SocketError.OperationAborted,
        _ => DamagedData,
    };
}
