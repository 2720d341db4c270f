using System.Text.Json.Nodes;
using Hearth;
using Packer.Kinds;
using Packer.Templates;
using SkiaSharp;

namespace Packer.Fonts;

/// <summary>Fonts: font files, or { "families": [...] } for the first of these that the system has, else another sans-serif.</summary>
/// <remarks>The packs contain the font, so that texts measure the same on every machine that plays them.</remarks>
public sealed class FontKind : FileKind
{
    /// <summary>Families that the usual systems have as single files.</summary>
    private static readonly string[] _usualFamilies = ["Segoe UI", "Arial", "Liberation Sans"];

    protected override string[] Endings => [".ttf", ".otf", ".ttc", ".font"];

    /// <summary>A font from the system is packed again when a better family has been installed.</summary>
    public override IEnumerable<PackUnit> FindUnits(ContentFolder content) =>
        base.FindUnits(content).Select(unit => IsList(unit) ? unit with { Extra = ChooseFamily(unit) ?? "" } : unit);

    public override void Build(PackUnit unit, PackOutput output)
    {
        var bytes = IsList(unit) ? FromSystem(unit) : File.ReadAllBytes(unit.Sources[0]);
        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Font, bytes));
    }

    private static bool IsList(PackUnit unit) => unit.Sources[0].EndsWith(".json", StringComparison.OrdinalIgnoreCase);

    private static byte[] FromSystem(PackUnit unit)
    {
        if (unit.Extra.Length == 0)
            throw new PackMistake($"the system has none of the fonts {string.Join(", ", FamiliesOf(unit))}");
        var regular = Find(unit.Extra, SKFontStyle.Normal)!;
        var bold = Find(unit.Extra, SKFontStyle.Bold);
        return bold is null || bold.AsSpan().SequenceEqual(regular) ? regular : FontCollection.Join(regular, bold);
    }

    /// <summary>The first family that the system has; null if it has none, or if the list cannot be read.</summary>
    private static string? ChooseFamily(PackUnit unit)
    {
        try
        {
            return FamiliesOf(unit).Concat(_usualFamilies).Append(SKTypeface.Default.FamilyName)
                .FirstOrDefault(family => Find(family, SKFontStyle.Normal) is not null);
        }
        catch (PackMistake)
        {
            // Building the font reports it.
            return null;
        }
    }

    private static string[] FamiliesOf(PackUnit unit) => JsonSource.Read(unit.Sources[0])["families"] is JsonArray families
        ? [.. families.Select(family => $"{family}")]
        : throw new PackMistake("\"families\" must be a list");

    /// <summary>The font's file. Null if the system lacks the family, or has it only in a collection.</summary>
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
