using Hearth;

/// <summary>Sprites by name, from a list and from atlases; if names are equal, the first one is used.</summary>
[ScriptVisible]
public class SpriteList : Behaviour
{
    [Stored] public List<Sprite?> m_SpriteList = [];
    [Stored] public List<WUIAtlas?> m_SpriteAtlas = [];

    /// <summary>Built by the first look-up; later changes of the lists are ignored.</summary>
    private Dictionary<string, Sprite>? _byName;

    public Sprite? LoadSprite(string name) => (_byName ??= MakeNames()).GetValueOrDefault(name);

    public List<Sprite?> GetSpriteList() => m_SpriteList;

    /// <summary>Null before the first look-up.</summary>
    public Dictionary<string, Sprite>? GetSpriteDic() => _byName;

    protected override void OnDestroyed()
    {
        _byName?.Clear();
        m_SpriteList.Clear();
        m_SpriteAtlas.Clear();
    }

    private Dictionary<string, Sprite> MakeNames()
    {
        var names = new Dictionary<string, Sprite>();
        SpriteArray.AddNames(names, m_SpriteList);
        foreach (var atlas in m_SpriteAtlas)
            if (atlas.IsAlive())
                SpriteArray.AddNames(names, atlas.m_AtlasLocalizedSprites);
        return names;
    }
}
