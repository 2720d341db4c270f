using Hearth;
using Packer.Kinds;
using Packer.Templates;
using SkiaSharp;

namespace Packer.Fonts;

/// <summary>Fonts: font files, or { "families": [...] } for the first of these that the system has, else its own sans-serif.</summary>
/// <remarks>The packs contain the font, so that texts measure the same on every machine that plays them.</remarks>
public sealed class FontKind : FileKind
{
    /// <summary>Families that the usual systems have as single files.</summary>
    private static readonly string[] _usualFamilies = ["Segoe UI", "Arial", "Liberation Sans"];

    protected override string[] Endings => [".ttf", ".otf", ".ttc", ".font"];

    public override void Build(PackUnit unit, PackOutput output)
    {
        var source = unit.Sources[0];
        var bytes = source.EndsWith(".json", StringComparison.OrdinalIgnoreCase) ? FromSystem(source) : File.ReadAllBytes(source);
        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Font, bytes));
    }

    private static byte[] FromSystem(string source)
    {
        var families = JsonSource.Read(source)["families"]!.AsArray().Select(name => (string)name!).ToArray();
        foreach (var family in families.Concat(_usualFamilies).Append(SKTypeface.Default.FamilyName))
        {
            if (Find(family, SKFontStyle.Normal) is not { } regular)
                continue;
            var bold = Find(family, SKFontStyle.Bold);
            return bold is null || bold.AsSpan().SequenceEqual(regular) ? regular : FontCollection.Join(regular, bold);
        }
        throw new PackMistake($"the system has none of the fonts {string.Join(", ", families)}");
    }

    /// <summary>The font's file, or null if the system would take another family instead.</summary>
    private static byte[]? Find(string family, SKFontStyle style)
    {
        using var face = SKFontManager.Default.MatchFamily(family, style);
        if (face is null || face.FamilyName != family)
            return null;
        using var stream = face.OpenStream(out _);
        var bytes = new byte[stream.Length];
        return stream.Read(bytes, bytes.Length) == bytes.Length && FontCollection.CanJoin(bytes) ? bytes : null;
    }
}
