namespace Hearth;

public sealed partial class Bundle
{
    /// <summary>Name of the member that a reference without "#member" means.</summary>
    public const string MainMember = "1";

    /// <summary>Loads a member by class and exact name at once; null if it is missing or damaged.</summary>
    /// <param name="type">The asset's class or a base class; a component class finds the template that carries it.</param>
    public EngineObject? Load(string name, Type type)
    {
        var slot = Find(name, type);
        return slot is null ? null : AssetSlot.As(slot.Load(), type);
    }

    public T? Load<T>(string name = MainMember) where T : EngineObject => (T?)Load(name, typeof(T));

    /// <summary>Loads all members of a class, in the bundle's order.</summary>
    public List<T> LoadAll<T>() where T : EngineObject =>
        _slots.Where(slot => slot.Fits(typeof(T))).Select(slot => AssetSlot.As(slot.Load(), typeof(T))).OfType<T>().ToList();

    /// <summary>Loads a member in the background; the result arrives in a later frame.</summary>
    public AssetLoading LoadAsync(string name, Type type) => new(Find(name, type) is { } slot ? [slot] : [], type);

    public AssetLoading LoadAllAsync(Type type) => new(_slots.Where(slot => slot.Fits(type)).ToArray(), type);

    internal AssetSlot? Find(string name, Type type)
    {
        foreach (var slot in _slots)
        {
            if (slot.Entry.Name == name && slot.Fits(type))
                return slot;
        }
        return null;
    }
}
