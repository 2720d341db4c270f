/*
 * Puts one sprite into the widget that the base class creates: Init finds the image inside it, and
 * ResetStyleInfo applies a style's sprite and size. Until the image is found, the setters do
 * nothing.
 */
using System.Numerics;
using Hearth;

/// <summary>A picture above a head.</summary>
[ScriptVisible]
public class UI3DImage : UI3DWidget
{
    /// <summary>The picture and its size.</summary>
    [ScriptVisible]
    public new class StyleInfo : UI3DWidget.StyleInfo
    {
        public string SpritName = "";

        /// <summary>The sprite keeps its own size unless width and height are both above 0.</summary>
        public int SpriteWidth;
        public int SpriteHeight;
    }

    public override string RootName => "3DImage";
    public Image? Sprite { get; private set; }

    public string SpritName
    {
        set
        {
            if (!Sprite.IsAlive())
                return;
            Sprite.SetPicture(LoadSprite(value));
            // Each new sprite brings its native size, so a size set before the name is lost.
            Sprite.Rect.SizeDelta = Sprite.NativeSize;
        }
    }

    public int Width
    {
        get => (int)(Sprite?.Rect.Rect.Width ?? 0);
        set => Sprite?.Rect.SetSize(0, value);
    }

    public int Height
    {
        get => (int)(Sprite?.Rect.Rect.Height ?? 0);
        set => Sprite?.Rect.SetSize(1, value);
    }

    public void ResetStyleInfo(StyleInfo info)
    {
        base.ResetStyleInfo(info);
        SpritName = info.SpritName;
        // Must follow the name, which resets the size. With 64 by 0 the test fails and the native
        // size stays.
        if (info is { SpriteWidth: > 0, SpriteHeight: > 0 })
            Sprite?.Rect.SetSize(new Vector2(info.SpriteWidth, info.SpriteHeight));
    }

    public override void Init()
    {
        base.Init();
        Sprite = Trans!.Find("Image")?.GetComponent<Image>();
    }
}
