using zr;

namespace Kiln.Sample.Server;

/// <summary>Closes the server after a warning. Nobody can enter until it is restarted.</summary>
[Service]
public sealed class ClosingTime
{
    private readonly Players _players;
    private readonly SessionHost _host;
    private readonly GameServers _servers;
    private readonly GameClock _clock;

    /// <summary>The moment of closing, or 0.</summary>
    private long _end;

    public ClosingTime(Players players, Travel travel, SessionHost host, GameServers servers, GameClock clock)
    {
        (_players, _host, _servers, _clock) = (players, host, servers, clock);
        travel.Arrived += Remind;
    }

    public void Announce(uint seconds)
    {
        var end = _end = _clock.In(seconds);
        _players.Tell(News.OfClosing(seconds));
        _host.Loop.After(seconds, () =>
        {
            // A later announcement counts in place of this one.
            if (end == _end)
                Close();
        });
    }

    /// <summary>Repeats the warning on each map: who logs in late has not seen it, and a change of maps removes it from the screen.</summary>
    private void Remind(Player player)
    {
        if (_end > _clock.Now)
            player.Send(News.OfClosing((uint)(_end - _clock.Now) / 1000));
    }

    private void Close()
    {
        _servers.Trouble = Kiln.Protocol.Trouble.Maintenance;
        foreach (var session in _host.MainSessions)
            session.SendError(ErrorCode.ERR_SERVER_MANTAIN);

        // Before anybody leaves, so that nobody reads how the others do.
        foreach (var session in _host.Sessions)
            session.Finish();
        foreach (var player in _players.All.ToArray())
            _players.Leave(player);
    }
}
