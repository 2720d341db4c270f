using SkiaSharp;

namespace Hearth;

/// <summary>A font for interface texts. Missing characters come from the player's system fonts.</summary>
public sealed class Font : Asset
{
    private readonly FontCut _regular;
    private readonly FontCut _bold;

    internal Font(FontFace regular, FontFace bold)
    {
        _regular = new FontCut(regular, false);
        _bold = new FontCut(bold, true);
    }

    /// <summary>The default font: the built-in resource "Fonts/Main", else a plain system font.</summary>
    public static Font Default => Application.UI.DefaultFont;

    internal static Font FindDefault() =>
        Application.Assets.LoadBuiltIn<Font>("Fonts/Main") ??
        new Font(SystemFonts.Plain(false), SystemFonts.Plain(true)) { Name = "system" };

    /// <summary>Height of a line, as a multiple of the font size.</summary>
    public float LineHeight => _regular.Face.Ascent + _regular.Face.Descent;

    internal float Ascent => _regular.Face.Ascent;

    internal float Descent => _regular.Face.Descent;

    /// <summary>Width of a single character at a font size.</summary>
    public float Advance(char character, float size, FontStyle style = FontStyle.Normal) =>
        Cut(style).Find(character).Advance * size;

    internal FontCut Cut(FontStyle style) => (style & FontStyle.Bold) != 0 ? _bold : _regular;
}

/// <summary>Reads fonts from bundles: a TrueType or OpenType file, or a collection with the regular and the bold face.</summary>
public sealed class FontFormat : AssetFormat<Font, SKTypeface[]>
{
    public override AssetKind Kind => AssetKind.Font;

    protected override SKTypeface[] Decode(ReadOnlyMemory<byte> bytes)
    {
        using var data = SKData.CreateCopy(bytes.Span);
        var regular = SKTypeface.FromData(data) ?? throw new InvalidDataException("not a font");
        var bold = SKTypeface.FromData(data, 1);
        return bold is null ? [regular] : [regular, bold];
    }

    protected override Font Create(SKTypeface[] decoded, IAssetReferences references) =>
        new(new FontFace(decoded[0], false), new FontFace(decoded[^1], synthesizeBold: decoded.Length == 1));
}
