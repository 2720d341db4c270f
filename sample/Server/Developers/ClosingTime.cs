using zr;

namespace Kiln.Sample.Server;

/// <summary>Closes the server after a warning. Nobody can enter until it is restarted.</summary>
[Service]
public sealed class ClosingTime(Players players, GameServers servers, GameLoop loop)
{
    public void Announce(uint seconds)
    {
        players.Tell(News.OfClosing(seconds));
        loop.After(seconds, Close);
    }

    private void Close()
    {
        servers.Trouble = Kiln.Protocol.Trouble.Maintenance;
        foreach (var player in players.All.ToArray())
        {
            player.SendError(ErrorCode.ERR_SERVER_MANTAIN);
            players.Leave(player);
        }
    }
}
