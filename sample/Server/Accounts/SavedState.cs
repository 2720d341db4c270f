using System.Text.Json;
using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A role's saved state, and a list of what is not on disk yet.</summary>
/// <remarks>
/// Each kind of state is stored under its class's name: protocol records as on the wire, other classes as JSON.
/// A failed write counts as a new change, so a later write repeats it.
/// </remarks>
public sealed class SavedState(Role role, Dictionary<string, byte[]> stored, AccountStore store, SaveQueue queue)
{
    private readonly Dictionary<Type, object> _states = [];

    /// <summary>Kinds of state that changed since the last write. <see cref="Role"/> stands for the role itself.</summary>
    private readonly HashSet<Type> _changed = [];

    /// <summary>Kinds of state handed to the queue, and not known to be written yet.</summary>
    private readonly HashSet<Type> _underWay = [];
    private bool _mustClientWait;
    private Task _written = Task.CompletedTask;

    /// <summary>The write that must finish before the client is answered.</summary>
    private Task _awaited = Task.CompletedTask;

    public Role Role { get; private set; } = role;

    public T Get<T>() where T : class, new()
    {
        if (!_states.TryGetValue(typeof(T), out var state))
            _states.Add(typeof(T), state = stored.Remove(typeof(T).Name, out var body) ? Decode<T>(body) : new T());
        return (T)state;
    }

    /// <summary>Marks a change that must be written before the client learns of it.</summary>
    public void Mark<T>() where T : class, new()
    {
        Get<T>();
        _changed.Add(typeof(T));
        _mustClientWait = true;
    }

    /// <inheritdoc cref="Mark{T}"/>
    public void Mark(Role changed)
    {
        Role = changed;
        _changed.Add(typeof(Role));
        _mustClientWait = true;
    }

    /// <summary>Replaces a state that changes all the time, and whose last seconds may be lost; it is written with the next batch.</summary>
    public void Update<T>(T state) where T : class, IEquatable<T>, new()
    {
        if (state.Equals(Get<T>()))
            return;

        _states[typeof(T)] = state;
        _changed.Add(typeof(T));
    }

    /// <summary>Hands all changes to the queue, which writes them together or not at all.</summary>
    public void Write()
    {
        TakeBackFailures();
        if (_changed.Count == 0)
            return;

        _underWay.UnionWith(_changed);
        var (current, brief) = (Role, _changed.Remove(typeof(Role)) ? Encode(Role.Brief) : null);
        var states = _changed.Select(type => (type.Name, Body: Encode(_states[type]))).ToList();
        var written = queue.Add(() =>
        {
            if (brief is not null)
                store.SaveRole(current, brief);
            foreach (var (name, body) in states)
                store.SaveState(current.Uuid, name, body);
        });

        _written = Task.WhenAll(_written, written);
        if (_mustClientWait)
            _awaited = Task.WhenAll(_awaited, written);
        _changed.Clear();
        _mustClientWait = false;
    }

    /// <summary>Completes once everything the client must wait for is written.</summary>
    public Task WriteBeforeTelling()
    {
        TakeBackFailures();
        if (_mustClientWait)
            Write();
        return _awaited;
    }

    public static byte[] Encode(object state) =>
        state is IRecord record ? RecordWriter.Encode(record) : JsonSerializer.SerializeToUtf8Bytes(state);

    private static T Decode<T>(byte[] body) => typeof(T).IsAssignableTo(typeof(IRecord))
        ? (T)S2CPackBase.DeserializePack(body, typeof(T), keepsUnknown: false)
        : JsonSerializer.Deserialize<T>(body)!;

    private void TakeBackFailures()
    {
        // One write can complete both tasks, but a moment apart.
        if (!_written.IsCompleted || !_awaited.IsCompleted)
            return;

        if (_written.IsFaulted)
            _changed.UnionWith(_underWay);
        _mustClientWait |= _awaited.IsFaulted;
        _underWay.Clear();
        _written = _awaited = Task.CompletedTask;
    }
}
