using System.Net.Sockets;
using System.Text;
using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A client's connection to the main or the map server; used on the game loop's thread.</summary>
public sealed class Session
{
    /// <summary>Time for a client to close the connection itself after being told to.</summary>
    private const float SecondsToLeave = 3;

    private readonly SessionHost _host;
    private readonly PacketLink _link;
    private readonly FrameWriter _writer;
    private readonly ServerSettings _settings;
    private Task _held = Task.CompletedTask;
    private long _secondStart;
    private int _messagesInSecond;

    internal Session(SessionHost host, Socket socket, KilnSettings settings, bool isMap, long number)
    {
        var scrambler = new PQEncrypt(settings.Wire);
        _host = host;
        _settings = settings.Server;
        IsMap = isMap;
        Number = number;
        Opened = LastHeard = host.Clock.Now;
        _writer = FrameWriter.ToClient(scrambler, _settings.CompressFrom);
        _link = new PacketLink(socket, FrameReader.FromClient(scrambler, _settings.MaxFrame), settings.Wire,
            (id, body) => host.Receive(this, id, body), code => host.End(this, code))
        {
            SendsInBackground = true,
        };
    }

    public bool IsMap { get; }

    /// <summary>0 until the client has proved its identity.</summary>
    public long Account { get; set; }

    /// <summary>The game server that the client chose; 0 until it is let in, and on a connection to the map server.</summary>
    public uint Server { get; set; }

    /// <summary>Set while a role is in the game over this connection.</summary>
    public Player? Player { get; set; }

    /// <summary>True once the client has been told to leave, or has left.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Numbers the connections in the order of their arrival.</summary>
    internal long Number { get; }

    internal long Opened { get; }

    internal long LastHeard { get; private set; }

    public void Send<T>(T message) where T : IServerMessage => Writer()?.Add(T.MessageId, message);

    /// <summary>Sends a message that was encoded once for many clients.</summary>
    public void Send(ushort id, ReadOnlySpan<byte> body) => Writer()?.Add(id, body);

    /// <summary>Reports an error to the client; the error-code table has the text.</summary>
    public void SendError(ushort code, params string[] values)
    {
        var error = new S2CSysError { err_code = code };
        error.@params.AddRange(values.Select(Encoding.UTF8.GetBytes));
        Send(error);
    }

    /// <summary>Closes the connection once everything sent has arrived.</summary>
    public void Finish()
    {
        Flush();
        IsOver = true;
        if (_held.IsCompleted)
            _link.Finish();
        else
            _host.Saves.Then(_link.Finish);
        _host.Loop.After(SecondsToLeave, Cut);
    }

    internal void Start() => _link.Start();

    /// <summary>Closes a connection that its role no longer uses, so that its end does not count as a loss.</summary>
    internal void Dismiss()
    {
        Finish();
        Player = null;
    }

    /// <summary>Sends the gathered messages once the role's changes are written. If that fails, drops them and closes the connection.</summary>
    internal void Flush()
    {
        if (_writer.IsEmpty)
            return;

        var written = Player?.Saved.WriteBeforeTelling() ?? Task.CompletedTask;
        if (written.IsCompletedSuccessfully && _held.IsCompleted)
            _link.Send(_writer.Take());
        else
            HoldBack(written);
    }

    private void HoldBack(Task written)
    {
        var frames = _writer.Take().ToArray();
        _held = _host.Saves.Then(() =>
        {
            // The writes were queued before this, but their common task may complete a moment after the last of them.
            Task.WaitAny(written);
            if (written.IsCompletedSuccessfully)
                _link.Send(frames);
            else
                _link.Finish();
        });
    }

    internal void Cut()
    {
        IsOver = true;
        _link.Close();
        _host.Forget(this);
    }

    /// <summary>False if the client sends more messages than a player can.</summary>
    internal bool CountMessage()
    {
        LastHeard = _host.Clock.Now;
        if (LastHeard - _secondStart >= 1000)
        {
            _secondStart = LastHeard;
            _messagesInSecond = 0;
        }

        return ++_messagesInSecond <= _settings.MaxMessagesPerSecond;
    }

    /// <summary>Null once the connection is over.</summary>
    private FrameWriter? Writer()
    {
        if (IsOver)
            return null;

        if (_writer.IsEmpty)
            _host.Unsent.Add(this);
        return _writer;
    }
}
