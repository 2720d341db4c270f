using SkiaSharp;

namespace Hearth;

/// <summary>A font for interface texts; characters that it lacks come from the player's system.</summary>
public sealed class Font : Asset
{
    private readonly FontCut _regular;
    private readonly FontCut _bold;

    internal Font(FontFace regular, FontFace bold)
    {
        _regular = new FontCut(regular, false);
        _bold = new FontCut(bold, true);
    }

    /// <summary>The one of texts without a font: the built-in resource "Fonts/Main", else a plain one of the system.</summary>
    public static Font Default => Application.UI.DefaultFont;

    internal static Font FindDefault() =>
        Application.Assets.LoadBuiltIn<Font>("Fonts/Main") ??
        new Font(SystemFonts.Plain(false), SystemFonts.Plain(true)) { Name = "system" };

    /// <summary>Height of a line, as a multiple of the font size.</summary>
    public float LineHeight => _regular.Face.Ascent + _regular.Face.Descent;

    internal float Ascent => _regular.Face.Ascent;

    internal float Descent => _regular.Face.Descent;

    /// <summary>Width that one character takes in a text of that size, alone.</summary>
    public float Advance(char character, float size, FontStyle style = FontStyle.Normal) =>
        Cut(style).Find(character).Advance * size;

    internal FontCut Cut(FontStyle style) => (style & FontStyle.Bold) != 0 ? _bold : _regular;
}

/// <summary>Reads fonts: a TrueType or OpenType file, or a collection with the regular and the bold face.</summary>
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
