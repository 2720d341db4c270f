/*
 * Swaps the texture of a raw image once, normally in OnCreated, for the entry of the current
 * language. A texture is replaced only by one with an equal name, so an image that shows something
 * else is left alone.
 */
using Hearth;

namespace zr;

/// <summary>Replaces a picture with the one of the same name in the player's language.</summary>
[ScriptVisible]
public class RawImageLocalize : Behaviour
{
    [ScriptVisible]
    public class LocalizeRawImageItem
    {
        [Stored] public LanguageType language;
        [Stored] public Texture? texture;
    }

    [Stored] public List<LocalizeRawImageItem> localizedRawImages = [];

    private bool _isInitialized;

    public void OnLocalize()
    {
        // A missing raw image leaves the flag unset, which allows another attempt later.
        if (_isInitialized || GetComponent<RawImage>() is not { } image)
            return;
        if (GetLocalizedTexture() is { } localized && image.Texture?.Name == localized.Name)
            image.Texture = localized;
        // From here on, neither a new language nor AddTexture changes the shown texture through
        // this method.
        _isInitialized = true;
    }

    public Texture? GetLocalizedTexture() => ItemOf(Const.Language)?.texture;

    public void AddTexture(LanguageType lang, Texture? image)
    {
        // Updating in place keeps a second entry for the language from being added and never
        // found.
        if (ItemOf(lang) is { } item)
            item.texture = image;
        else
            localizedRawImages.Add(new LocalizeRawImageItem { language = lang, texture = image });
    }

    public void ClearTextures() => localizedRawImages.Clear();

    protected override void OnCreated() => OnLocalize();

    private LocalizeRawImageItem? ItemOf(LanguageType language) => localizedRawImages.Find(item => item.language == language);
}
