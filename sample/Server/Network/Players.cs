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
    public Player Enter(Session session, Role role)
    {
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

    public void Leave(Player player)
    {
        if (!_players.Remove(player.Uuid))
            return;

        player.SaveRole(player.Role);
        player.Main?.Finish();
        player.Map?.Finish();
        Left?.Invoke(player);
    }

    private void WaitForReturn(Player player) => loop.After(settings.ReconnectSeconds, () =>
    {
        if (player.Main is null)
            Leave(player);
    });
}
