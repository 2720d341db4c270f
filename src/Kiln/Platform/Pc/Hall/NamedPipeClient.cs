using System.IO.Pipes;
using System.Text;
using System.Threading.Channels;
using Corvid;
using Hearth;
using static System.Buffers.Binary.BinaryPrimitives;

namespace QQGameMsg;

/// <summary>Receives the events of a pipe, on the main thread.</summary>
public interface INamedPipeClientCallBack
{
    void OnReceiveMsg(int cmd, byte[] data);

    /// <param name="obj">The link that has closed.</param>
    void OnConnectionBroken(object obj);
}

/// <summary>One connection to the hall's pipe. It reads and writes in the background, and is never opened twice.</summary>
/// <remarks>
/// A frame is the length of its body, a check word, a zero, and the encrypted body.
/// A body is a command, the length of its data, the data, and a zero. Numbers have four bytes, the lowest first.
/// </remarks>
public sealed class NamedPipeClient(INamedPipeClientCallBack callback) : IDisposable
{
    private const string NameStart = "QQGAME";
    private const int Word = sizeof(int), FrameHead = 3 * Word, BodyHead = 2 * Word;
    private const int ShortestBody = 16, LongestBody = 65_536;

    /// <summary>The hall has to wait at this many unhandled commands.</summary>
    private const int Backlog = 16;

    private readonly byte[] _key = Encoding.ASCII.GetBytes(QQGameConfig.Settings.Key);
    private readonly int _check = QQGameConfig.Settings.CheckConstant;
    private readonly TimeSpan _patience = TimeSpan.FromMilliseconds(QQGameConfig.Settings.PatienceMilliseconds);
    private readonly Channel<(int Command, byte[] Data)> _received = Channel.CreateBounded<(int, byte[])>(Backlog);
    private readonly CancellationTokenSource _closed = new();
    private NamedPipeClientStream? _pipe;
    private volatile string? _failure;
    private Task _sending = Task.CompletedTask;
    private string _name = "";

    /// <summary>A name from outside must not lead to another folder.</summary>
    public static bool IsPlainName(string name) => name.Length > 0 && !name.AsSpan().ContainsAny('/', '\\', '\0');

    /// <summary>Blocks for up to the given milliseconds, so it runs on a thread of its own.</summary>
    public bool Connect(string PipeName, uint Timeout)
    {
        _name = NameStart + PipeName;
        NamedPipeClientStream? pipe = null;
        try
        {
            if (!IsPlainName(PipeName))
                throw new ArgumentException("the name is not allowed");
            pipe = new NamedPipeClientStream(".", _name, PipeDirection.InOut, PipeOptions.Asynchronous);
            pipe.ConnectAsync((int)Timeout, _closed.Token).GetAwaiter().GetResult();
            Write(pipe, "HELLO QQGAME"u8.ToArray()).GetAwaiter().GetResult();
        }
        catch (Exception failure)
        {
            pipe?.Dispose();
            if (!_closed.IsCancellationRequested)
                LogFailure(failure is TimeoutException ? "管道连接失败" : failure.Message);
            return false;
        }

        Log.Info("NamedPipeClient.Connect, m_pipeName:" + _name);
        Volatile.Write(ref _pipe, pipe);
        _ = Task.Run(() => Receive(pipe));
        if (_closed.IsCancellationRequested)
            Close();
        return true;
    }

    /// <summary>Passes on at most one command; a failure comes after everything received before it.</summary>
    public void UpdateMsg()
    {
        if (_pipe is null)
            return;

        var failure = _failure;
        if (_received.Reader.TryRead(out var message))
        {
            callback.OnReceiveMsg(message.Command, message.Data);
        }
        else if (failure is not null && Close())
        {
            LogFailure(failure);
            callback.OnConnectionBroken(this);
        }
    }

    public void SendMsg(int cmd, byte[] data)
    {
        if (_pipe is not { } pipe)
            return;

        var body = new byte[BodyHead + data.Length + Word];
        WriteInt32LittleEndian(body, cmd);
        WriteInt32LittleEndian(body.AsSpan(Word), data.Length);
        data.CopyTo(body, BodyHead);
        _sending = SendAfter(_sending, pipe, body);
    }

    public void Disconnect()
    {
        if (!Close())
            return;
        Log.Info("NamedPipeClient.Disconnect, m_pipeName:" + _name);
        callback.OnConnectionBroken(this);
    }

    /// <summary>Closes without a callback, even while connecting.</summary>
    public void Dispose() => Close();

    /// <summary>Data already being sent still goes out. False if the pipe was not open.</summary>
    private bool Close()
    {
        _closed.Cancel();
        if (Interlocked.Exchange(ref _pipe, null) is not { } pipe)
            return false;
        _sending.ContinueWith(_ => pipe.Dispose(), TaskScheduler.Default);
        return true;
    }

    private void LogFailure(string message) => Log.Error($"NamedPipeClient.OnException, m_pipeName:{_name}, msg:{message}");

    private async Task SendAfter(Task earlier, Stream pipe, byte[] body)
    {
        try
        {
            await earlier.ConfigureAwait(false);
            await Write(pipe, body).ConfigureAwait(false);
        }
        catch (Exception failure)
        {
            _failure ??= failure is OperationCanceledException ? "发送数据超时" : failure.Message;
        }
    }

    private async Task Write(Stream pipe, byte[] body)
    {
        var cipher = Crypter.Encrypt(body, _key);
        var frame = new byte[FrameHead + cipher.Length];
        WriteInt32LittleEndian(frame, cipher.Length);
        WriteInt32LittleEndian(frame.AsSpan(Word), cipher.Length ^ _check);
        cipher.CopyTo(frame, FrameHead);
        using var limit = new CancellationTokenSource(_patience);
        await pipe.WriteAsync(frame, limit.Token).ConfigureAwait(false);
    }

    private async Task Receive(Stream pipe)
    {
        try
        {
            // The hall may be silent for any length of time, but not within a frame.
            var head = new byte[FrameHead];
            while (await pipe.ReadAsync(head.AsMemory(0, 1), _closed.Token) > 0)
            {
                await Read(pipe, head.AsMemory(1));
                var cipher = new byte[BodyLength(head)];
                await Read(pipe, cipher);
                await _received.Writer.WriteAsync(Unpack(Crypter.Decrypt(cipher, _key)), _closed.Token);
            }
            _failure ??= "管道由大厅侧断开";
        }
        catch (Exception failure)
        {
            _failure ??= failure switch
            {
                OperationCanceledException => "接收数据超时",
                EndOfStreamException => "接收数据长度有误",
                _ => failure.Message,
            };
        }
    }

    private async Task Read(Stream pipe, Memory<byte> bytes)
    {
        using var limit = new CancellationTokenSource(_patience);
        await pipe.ReadExactlyAsync(bytes, limit.Token);
    }

    /// <summary>The hall may send 0 as the check word.</summary>
    private int BodyLength(byte[] head)
    {
        var (length, check) = (ReadInt32LittleEndian(head), ReadInt32LittleEndian(head.AsSpan(Word)));
        return length is >= ShortestBody and <= LongestBody && (check == 0 || check == (length ^ _check))
            ? length
            : throw new InvalidDataException("接收到的加密数据错误！");
    }

    private static (int, byte[]) Unpack(byte[] body) =>
        body.Length >= BodyHead && ReadInt32LittleEndian(body.AsSpan(Word)) is >= 0 and var length && length <= body.Length - BodyHead
            ? (ReadInt32LittleEndian(body), body[BodyHead..(BodyHead + length)])
            : throw new InvalidDataException("解密后的数据格式错误！");
}
