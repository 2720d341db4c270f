using Hearth;
using zr;

/// <summary>A list of sprites, some of which look different in other languages.</summary>
[ScriptVisible]
public class WUIAtlas : Behaviour
{
    [Stored] public List<Sprite?> m_AtlasSprites = [];
    [Stored] public List<LocalizeImageItem> localizedAtlas = [];

    /// <summary>The look of a sprite in one language.</summary>
    public class LocalizeImageItem
    {
        [Stored] public Sprite? originalSprite;
        [Stored] public LanguageType language;
        [Stored] public Sprite? localizedSprite;
    }

    /// <summary>All sprites in their look for the current language, in a new list.</summary>
    public List<Sprite> m_AtlasLocalizedSprites =>
        m_AtlasSprites.Where(sprite => sprite.IsAlive()).Select(sprite => GetLocalizedSprite(sprite!) ?? sprite!).ToList();

    /// <summary>Null if the sprite looks the same in the current language.</summary>
    public Sprite? GetLocalizedSprite(Sprite sprite) => Find(sprite, Const.Language)?.localizedSprite;

    public void AddLocalizedSprite(Sprite sprite, LanguageType language, Sprite localizedSprite)
    {
        if (Find(sprite, language) is { } item)
            item.localizedSprite = localizedSprite;
        else
            localizedAtlas.Add(new LocalizeImageItem { originalSprite = sprite, language = language, localizedSprite = localizedSprite });
    }

    public void ClearLocalizedSprites() => localizedAtlas.Clear();

    private LocalizeImageItem? Find(Sprite sprite, LanguageType language) =>
        localizedAtlas.Find(item => item.originalSprite == sprite && item.language == language);
}
