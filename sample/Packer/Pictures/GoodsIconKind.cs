/*
 * Packs the icon files into one square page and an XML index that gives each icon's place as
 * fractions of the page. FindUnits makes a single unit of all files in the folder, or none if
 * there are none. Build checks each file, copies it into the next free cell, row by row, and
 * collects its index entry, so page and index come from the same loop.
 */
using System.Text;
using System.Xml.Linq;
using Hearth;

namespace Packer.Pictures;

/// <summary>The icons of goods: "icons/1001.svg" is icon 1001. All share one page, beside a file that says where each lies.</summary>
public sealed class GoodsIconKind : ContentKind
{
    private const string Folder = "icons/";
    private const string Page = "Assets/Res/L_UI/Textures/Goods/GoodsPack/GoodsPack.png";
    private const string Index = "Assets/Res/L_UI/Textures/Goods/GoodsPack/GoodsPackAsset.xml";

    /// <summary>Side of an icon in pixels. A drawing is 80 units wide and high, margin included.</summary>
    private const int Side = 160;

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        var files = content.Files.Where(file => file.StartsWith(Folder, StringComparison.Ordinal)).Select(content.FullPath).ToList();
        return files.Count == 0 ? [] : [new PackUnit(Page, files)];
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        // The smallest square grid that holds all icons: 5 icons need 3 columns, so the page is
        // 480 pixels wide and high.
        var columns = (int)Math.Ceiling(Math.Sqrt(unit.Sources.Count));
        var page = new Texture(columns * Side, columns * Side);
        var known = new HashSet<uint>();
        var icons = new XElement("MainIconTexture", new XAttribute("MainTexturePath", Page));
        foreach (var (place, file) in unit.Sources.Index())
        {
            // With 3 columns, place 4 is row 1, column 1.
            var (row, column) = Math.DivRem(place, columns);
            var picture = ArtFile.Read(file).Picture;
            if (!uint.TryParse(Path.GetFileNameWithoutExtension(file), out var id) || picture is not { Width: Side, Height: Side })
                throw new PackMistake($"{Path.GetFileName(file)}: an icon is named by its number and measures 80 by 80");
            // Numbers are compared, not names, so "7.svg" and "07.svg" clash.
            if (!known.Add(id))
                throw new PackMistake($"{Path.GetFileName(file)}: another file is icon {id} already");
            ColorBleed.Apply(picture);
            for (var y = 0; y < Side; y++)
                picture.Pixels.AsSpan(y * Side, Side).CopyTo(page.Pixels.AsSpan((row * Side + y) * page.Width + column * Side));
            icons.Add(new XElement("Icon", new XAttribute("Id", id), Share("x", column), Share("y", row), Share("width", 1), Share("height", 1)));
        }

        var index = Encoding.UTF8.GetBytes(new XElement("MainIconTextures", icons).ToString());
        output.AddBundle(Page, [.. PictureKind.Members(Page, page.EncodePng(), 1)]);
        output.AddBundle(Index, new BundleMember(Bundle.MainMember, AssetKind.Text, index));

        // Cells become a share of the page side: column 1 of 3 gives about 0.333. The cast
        // prevents whole-number division.
        XAttribute Share(string name, int cells) => new(name, (float)cells / columns);
    }
}
