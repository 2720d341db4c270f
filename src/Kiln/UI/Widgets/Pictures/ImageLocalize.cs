/*
 * Swaps the sprite once, normally in OnCreated, for the entry that matches the current language.
 * The entries come from stored data or AddSprite, which has to run before the swap to affect it.
 */
using Hearth;

namespace zr;

/// <summary>Replaces a picture with the one of the same name in the player's language.</summary>
[ScriptVisible]
public class ImageLocalize : Behaviour
{
    [ScriptVisible]
    public class LocalizeImageItem
    {
        [Stored] public LanguageType language;
        [Stored] public Sprite? sprite;
    }

    [Stored] public List<LocalizeImageItem> localizedImages = [];

    private bool _isInitialized;

    public void OnLocalize()
    {
        // Without an image the flag stays unset, so a later call can try again.
        if (_isInitialized || GetComponent<Image>() is not { } image)
            return;
        if (GetLocalizedSprite() is { } localized && image.Sprite?.Name == localized.Name)
            image.Sprite = localized;
        // Set even if no sprite matched, so later calls change nothing.
        _isInitialized = true;
    }

    public Sprite? GetLocalizedSprite() => ItemOf(Const.Language)?.sprite;

    public void AddSprite(LanguageType lang, Sprite? image)
    {
        // An existing entry is overwritten, as look-ups use the first match.
        if (ItemOf(lang) is { } item)
            item.sprite = image;
        else
            localizedImages.Add(new LocalizeImageItem { language = lang, sprite = image });
    }

    public void ClearSprites() => localizedImages.Clear();

    protected override void OnCreated() => OnLocalize();

    private LocalizeImageItem? ItemOf(LanguageType language) => localizedImages.Find(item => item.language == language);
}
