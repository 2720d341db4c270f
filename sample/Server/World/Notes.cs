namespace Kiln.Sample.Server;

/// <summary>Holds one object of each requested class, so that features can keep their own data with a player or a map.</summary>
internal sealed class Notes
{
    private readonly Dictionary<Type, object> _notes = [];

    public T Get<T>() where T : class, new()
    {
        if (!_notes.TryGetValue(typeof(T), out var note))
            _notes.Add(typeof(T), note = new T());
        return (T)note;
    }
}
