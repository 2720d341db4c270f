using Hearth;

/// <summary>Sprites by name; if names are equal, the first one is used.</summary>
[ScriptVisible]
public class SpriteArray : Behaviour
{
    [Stored] public List<Sprite?> Sprites = [];

    /// <summary>Built by the first look-up; later changes of the list are ignored.</summary>
    private Dictionary<string, Sprite>? _byName;

    public Sprite? LoadSprite(string name)
    {
        if (_byName is null)
            AddNames(_byName = [], Sprites);
        return _byName.GetValueOrDefault(name);
    }

    protected override void OnDestroyed()
    {
        _byName = null;
        Sprites.Clear();
    }

    /// <summary>Adds assets by name, but keeps existing names.</summary>
    internal static void AddNames<T>(Dictionary<string, T> names, IEnumerable<T?> assets) where T : Asset
    {
        foreach (var asset in assets)
            if (asset.IsAlive())
                names.TryAdd(asset.Name, asset);
    }
}
