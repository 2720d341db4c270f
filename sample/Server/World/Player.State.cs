namespace Kiln.Sample.Server;

/// <summary>What features keep about him.</summary>
public sealed partial class Player
{
    private readonly Notes _notes = new();

    public Role Role => Saved.Role;

    internal SavedState Saved { get; } = state;

    /// <summary>What the role has gathered of one kind: the very record that the client gets, or a plain class of the feature's own.</summary>
    public T State<T>() where T : class, new() => Saved.Get<T>();

    /// <summary>Call it after a change. Nothing more reaches the client until the change is written.</summary>
    public void SaveState<T>() where T : class, new() => Saved.Mark<T>();

    public void SaveRole(Role role) => Saved.Mark(role);

    /// <summary>Like <see cref="State{T}"/>, but forgotten when the role leaves the game.</summary>
    public T Note<T>() where T : class, new() => _notes.Get<T>();
}
