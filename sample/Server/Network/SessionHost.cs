using System.Net;
using System.Net.Sockets;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>Accepts clients on the ports of the main and the map server, and brings their messages to the game loop.</summary>
[Service]
public sealed class SessionHost : IDisposable
{
    private readonly KilnSettings _settings;
    private readonly ConnectionLimits _limits;
    private readonly MessageRouter _router;
    private readonly ILogger<SessionHost> _log;
    private readonly HashSet<Session> _sessions = [];

    /// <summary>Connections that may not have logged in yet, the oldest first.</summary>
    private readonly SortedDictionary<long, Session> _newcomers = [];

    /// <summary>Room for connections that the loop has not seen yet. It closes those above the limit, so a burst cannot use up the files.</summary>
    private readonly SemaphoreSlim _unseen;
    private readonly Socket _mainSocket = MakeSocket();
    private readonly Socket _mapSocket = MakeSocket();
    private long _lastNumber;
    private volatile bool _isOver;

    public SessionHost(
        KilnSettings settings, ConnectionLimits limits, GameLoop loop, GameClock clock, SaveQueue saves, MessageRouter router, ILogger<SessionHost> log)
    {
        _settings = settings;
        _limits = limits;
        _unseen = new SemaphoreSlim(1 + limits.Game / 8);
        _router = router;
        _log = log;
        Loop = loop;
        Clock = clock;
        Saves = saves;
        Loop.RoundEnded += FlushAll;
    }

    internal IReadOnlyCollection<Session> Sessions => _sessions;

    public int MainPort => ((IPEndPoint)_mainSocket.LocalEndPoint!).Port;

    public int MapPort => ((IPEndPoint)_mapSocket.LocalEndPoint!).Port;

    internal GameLoop Loop { get; }

    internal GameClock Clock { get; }

    internal SaveQueue Saves { get; }

    /// <summary>Sessions with messages that go out at the end of the loop's round.</summary>
    internal List<Session> Unsent { get; } = [];

    /// <summary>The open connections to the main server.</summary>
    public IEnumerable<Session> MainSessions => _sessions.Where(session => !session.IsMap && !session.IsOver);

    public IEnumerable<Session> SessionsOf(long account) => MainSessions.Where(session => session.Account == account);

    /// <exception cref="SocketException">A port is taken.</exception>
    public void Start()
    {
        Listen(_mainSocket, _settings.Server.MainPort);
        Listen(_mapSocket, _settings.Server.MapPort);
        Accept(_mainSocket, isMap: false);
        Accept(_mapSocket, isMap: true);
        Loop.Post(() => Loop.Every(Math.Min(1, _settings.Server.SilenceSeconds / 4), CutIdle));
    }

    public void Dispose()
    {
        _isOver = true;
        _mainSocket.Dispose();
        _mapSocket.Dispose();
        Loop.Ask(CutAll).Wait();
    }

    /// <summary>Cuts every connection without a message to the client; returns how many there were.</summary>
    public int CutAll()
    {
        Session[] sessions = [.. _sessions];
        foreach (var session in sessions)
            session.Cut();
        return sessions.Length;
    }

    internal void Receive(Session session, ushort id, byte[] body) => Loop.Post(() =>
    {
        if (session.IsOver)
            return;

        if (session.CountMessage())
        {
            _router.Route(session, id, body);
            return;
        }

        _log.LogWarning("A client sent too many messages and was cut off");
        session.Cut();
    }, session.Number);

    internal void End(Session session, int code) => Loop.Post(() =>
    {
        if (code == PacketLink.DamagedData)
            _log.LogWarning("A client sent damaged data and was cut off");
        session.Cut();
    }, session.Number);

    internal void Forget(Session session)
    {
        if (!_sessions.Remove(session))
            return;

        _newcomers.Remove(session.Number);
        session.Player?.Lose(session);
    }

    /// <summary>A socket that sends at once, as the connections that it accepts will do.</summary>
    private static Socket MakeSocket() => new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };

    private void Listen(Socket socket, int port)
    {
        socket.Bind(new IPEndPoint(IPAddress.Parse(_settings.Server.Address), port));
        socket.Listen(1024);
    }

    private async void Accept(Socket listener, bool isMap)
    {
        while (!_isOver)
        {
            try
            {
                Welcome(await listener.AcceptAsync(), isMap);
                await _unseen.WaitAsync();
            }
            catch (Exception) when (_isOver)
            {
                return;
            }
            catch (SocketException failure) when (failure.SocketErrorCode
                is SocketError.ConnectionReset or SocketError.ConnectionAborted or SocketError.NotConnected)
            {
                // The connection was closed before it was accepted.
            }
            catch (SocketException failure)
            {
                // For example, too many open files; later connections may succeed.
                _log.LogWarning("A connection was not accepted: {Message}", failure.Message);
                await Task.Delay(100);
            }
        }
    }

    private void Welcome(Socket socket, bool isMap)
    {
        var session = new Session(this, socket, _settings, isMap, Interlocked.Increment(ref _lastNumber));
        Loop.Post(() => Admit(session), session.Number);
        session.Start();
    }

    /// <summary>Above the limit of connections, drops the oldest one that has not logged in, which may be the new one.</summary>
    private void Admit(Session session)
    {
        _unseen.Release();
        _sessions.Add(session);
        _newcomers.Add(session.Number, session);
        while (_sessions.Count > _limits.Game)
        {
            var oldest = _newcomers.Values.First();
            _newcomers.Remove(oldest.Number);
            if (oldest.Account == 0)
                oldest.Cut();
        }
    }

    /// <summary>Cuts connections that were silent for too long, or did not log in in time.</summary>
    private void CutIdle()
    {
        var heardBefore = Clock.In(-_settings.Server.SilenceSeconds);
        var openedBefore = Clock.In(-_settings.Server.LoginSeconds);
        foreach (var session in _sessions.Where(IsIdle).ToArray())
            session.Cut();

        bool IsIdle(Session session) => session.LastHeard < heardBefore || (session.Account == 0 && session.Opened < openedBefore);
    }

    private void FlushAll()
    {
        foreach (var session in Unsent)
            session.Flush();
        Unsent.Clear();
    }
}
