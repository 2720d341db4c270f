using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>The roles that are in the game.</summary>
[Service]
public sealed class Players
{
    private const float SecondsBetweenSaves = 3;

    private readonly Dictionary<uint, Player> _players = [];
    private readonly AccountStore _store;
    private readonly Tables _tables;
    private readonly GameLoop _loop;
    private readonly GameClock _clock;
    private readonly ServerSettings _settings;
    private readonly ILogger<Players> _log;

    public Players(AccountStore store, Tables tables, GameLoop loop, GameClock clock, ServerSettings settings, ILogger<Players> log)
    {
        (_store, _tables, _loop, _clock, _settings, _log) = (store, tables, loop, clock, settings, log);
        loop.Post(() => loop.Every(SecondsBetweenSaves, SaveAll));
    }

    /// <summary>Raised before the client is told that the role is in the game.</summary>
    public event Action<Player>? Entered;

    /// <summary>Raised when a player has lost or replaced one of his connections, or has left.</summary>
    public event Action<Player>? Disconnected;

    /// <summary>Raised every few seconds and on leaving, to store state that changes too often to be saved each time.</summary>
    public event Action<Player>? Saving;

    public event Action<Player>? Left;

    public IReadOnlyCollection<Player> All => _players.Values;

    public void Tell<T>(T message) where T : IServerMessage
    {
        foreach (var player in All)
            player.Send(message);
    }

    public Player? Find(uint uuid) => _players.GetValueOrDefault(uuid);

    /// <summary>Puts a role into the game, or gives a role that is still in it the new connection.</summary>
    /// <remarks>An account plays one role at a time.</remarks>
    /// <returns>Null if the role's data does not fit the tables any more. Then the role stays outside, and as it was saved.</returns>
    public Player? Enter(Session session, Role role)
    {
        LeaveAll(role.Account, except: role.Uuid);
        if (_players.TryGetValue(role.Uuid, out var player))
        {
            player.Attach(session);
            return player;
        }

        try
        {
            player = new Player(role, _tables.ActorOf(role.Brief.rid, role.Brief.gender), _store.Load(role), _clock);
            player.Lost += WaitForReturn;
            _players.Add(role.Uuid, player);
            player.Attach(session);
            Entered?.Invoke(player);
            return player;
        }
        catch (Exception failure)
        {
            _log.LogError(failure, "Role {Uuid} cannot enter", role.Uuid);
            _players.Remove(role.Uuid);
            session.Player = null;
            return null;
        }
    }

    public void LeaveAll(long account, uint except = 0)
    {
        foreach (var player in All.Where(player => player.Role.Account == account && player.Uuid != except).ToArray())
            Leave(player);
    }

    public void Leave(Player player)
    {
        // The role may already have returned, as another player.
        if (Find(player.Uuid) != player)
            return;

        _players.Remove(player.Uuid);
        Disconnected?.Invoke(player);
        Saving?.Invoke(player);
        Left?.Invoke(player);
        player.Saved.Write();
        player.Main?.Dismiss();
        player.Cross?.Dismiss();
    }

    private void SaveAll()
    {
        foreach (var player in All)
        {
            Saving?.Invoke(player);
            player.Saved.Write();
        }
    }

    private void WaitForReturn(Player player, Session lost)
    {
        Disconnected?.Invoke(player);
        if (lost.IsMap)
            return;

        var losses = player.Losses;
        _loop.After(_settings.ReconnectSeconds, () =>
        {
            if (player.Main is null && player.Losses == losses)
                Leave(player);
        });
    }
}
