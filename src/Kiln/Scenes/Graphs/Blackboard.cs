using Hearth;

namespace Loom.Runtime;

/// <summary>How a value of a blackboard has changed.</summary>
public enum BlackboardUpdateType
{
    Add = 0,
    Remove = 1,
    Modify = 2,
}

/// <summary>Named values shared by the nodes below one start node, and by scripts. They are never stored.</summary>
[ScriptVisible]
public class Blackboard
{
    private readonly Dictionary<string, object?> _values = [];

    public event Action<Blackboard, BlackboardUpdateType>? UpdateEvent;

    public bool HaveDatas => _values.Count > 0;

    public void SetData(string name, object? value)
    {
        var change = _values.ContainsKey(name) ? BlackboardUpdateType.Modify : BlackboardUpdateType.Add;
        _values[name] = value;
        UpdateEvent?.Invoke(this, change);
    }

    /// <summary>Returns the removed value.</summary>
    public object? RemoveData(string name)
    {
        if (_values.Remove(name, out var value))
            UpdateEvent?.Invoke(this, BlackboardUpdateType.Remove);
        return value;
    }

    /// <summary>Reports a change inside the value.</summary>
    public void UpdateData(string name)
    {
        if (_values.ContainsKey(name))
            UpdateEvent?.Invoke(this, BlackboardUpdateType.Modify);
    }

    /// <summary>Throws if the name is missing.</summary>
    public T? GetData<T>(string name) => _values[name] is { } value ? (T)value : default;
}
