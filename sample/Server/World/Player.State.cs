namespace Kiln.Sample.Server;

/// <summary>The data that features keep about a player.</summary>
public sealed partial class Player
{
    private readonly Notes _notes = new();

    public Role Role => Saved.Role;

    internal SavedState Saved { get; } = state;

    /// <summary>The role's saved state of one kind: the same record that the client gets, or a feature's own plain class.</summary>
    public T State<T>() where T : class, new() => Saved.Get<T>();

    /// <summary>Saves a state after a change. The client gets nothing more until the change is written.</summary>
    public void SaveState<T>() where T : class, new() => Saved.Mark<T>();

    public void SaveRole(Role role) => Saved.Mark(role);

    /// <summary>Like <see cref="State{T}"/>, but forgotten when the role leaves the game.</summary>
    public T Note<T>() where T : class, new() => _notes.Get<T>();
}
