using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>The roles that are in the game.</summary>
public sealed class Players(AccountStore store, GameLoop loop, ServerSettings settings)
{
    private readonly Dictionary<uint, Player> _players = [];

    public event Action<Player>? Entered;

    public event Action<Player>? Left;

    public IReadOnlyCollection<Player> All => _players.Values;

    public Player? Find(uint uuid) => _players.GetValueOrDefault(uuid);

    /// <summary>Puts a role into the game, or gives one that is still there its new connection.</summary>
    /// <remarks>An account plays one role at a time.</remarks>
    public Player Enter(Session session, Role role)
    {
        LeaveAll(role.Account, except: role.Uuid);
        if (_players.TryGetValue(role.Uuid, out Player? player))
        {
            player.Attach(session);
            return player;
        }

        player = new Player(role, store);
        player.Lost += WaitForReturn;
        _players.Add(role.Uuid, player);
        player.Attach(session);
        Entered?.Invoke(player);
        return player;
    }

    public void LeaveAll(long account, uint except = 0)
    {
        foreach (Player player in All.Where(player => player.Role.Account == account && player.Uuid != except).ToArray())
            Leave(player);
    }

    public void Leave(Player player)
    {
        // The role may be back already, as another player.
        if (Find(player.Uuid) != player)
            return;

        _players.Remove(player.Uuid);
        player.SaveRole(player.Role);
        player.Main?.Finish();
        player.Map?.Finish();
        Left?.Invoke(player);
    }

    private void WaitForReturn(Player player)
    {
        var losses = player.Losses;
        loop.After(settings.ReconnectSeconds, () =>
        {
            if (player.Main is null && player.Losses == losses)
                Leave(player);
        });
    }
}
