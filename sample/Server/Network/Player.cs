using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>A role in the game, with its two connections; it outlives them for a while, so that its player can come back.</summary>
public sealed class Player
{
    private readonly AccountStore _store;
    private readonly Dictionary<Type, IRecord> _state = [];

    internal Player(Role role, AccountStore store)
    {
        Role = role;
        _store = store;
    }

    /// <summary>Raised when the main connection is gone.</summary>
    public event Action<Player>? Lost;

    public Role Role { get; private set; }

    public uint Uuid => Role.Uuid;

    public Session? Main { get; private set; }

    public Session? Map { get; private set; }

    /// <summary>How often the main connection was lost.</summary>
    internal int Losses { get; private set; }

    /// <summary>On the main connection.</summary>
    public void Send<T>(T message) where T : IServerMessage => Main?.Send(message);

    /// <summary>What the role has gathered of one kind, kept as the very record that the client gets; save it after a change.</summary>
    public T State<T>() where T : class, IRecord, new()
    {
        if (!_state.TryGetValue(typeof(T), out IRecord? state))
            _state.Add(typeof(T), state = _store.LoadState<T>(Uuid));
        return (T)state;
    }

    public void SaveState<T>() where T : class, IRecord, new() => _store.SaveState(Uuid, State<T>());

    public void SaveRole(Role role)
    {
        Role = role;
        _store.SaveRole(role);
    }

    /// <summary>Takes the place of an older connection of the same kind, which is ended.</summary>
    internal void Attach(Session session)
    {
        Session? old = session.IsMap ? Map : Main;
        if (session.IsMap)
            Map = session;
        else
            Main = session;
        session.Player = this;
        session.Account = Role.Account;
        if (old is null || old == session)
            return;

        old.Player = null;
        old.Finish();
    }

    internal void Lose(Session session)
    {
        if (Map == session)
            Map = null;
        if (Main != session)
            return;

        Main = null;
        Losses++;
        Lost?.Invoke(this);
    }
}
