/*
 * Packs each atlas folder into one bundle of sprites and the page textures they point to.
 * FindUnits has to run before Build, because it fills the fields that Build and its helpers read:
 * the folders by path, the recipes of drawn pieces and the content folder. Build decodes the
 * pieces, bleeds their edge colours, asks PagePlan for places, copies each piece with its margin
 * and then adds sprites and pages to the output.
 */
using Hearth;
using Packer.Models;
using Workshop;

namespace Packer.Pictures;

/// <summary>Interface art of one folder, packed on shared pages.</summary>
public sealed class AtlasKind : ContentKind
{
    /// <summary>Pixels around each piece, filled with the colours of its edge.</summary>
    private const int Margin = 2;

    private Dictionary<string, AtlasFolder> _folders = [];
    private Dictionary<string, PictureRecipe> _drawn = [];
    private ContentFolder? _content;

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        _drawn = ModelSources.Recipes(content).OfType<PictureRecipe>().ToDictionary(recipe => recipe.AssetPath);
        _content = content;
        _folders = AtlasFolder.FindAll(content).ToDictionary(folder => folder.Path);
        // Drawn pieces share one marker as their source, so Distinct leaves it once however many
        // there are.
        return _folders.Values.Select(folder => new PackUnit(folder.Path, [.. folder.Pieces.Values.Select(SourceOf).Distinct()]));
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        // AsOrdered keeps art[i] in step with names[i] below; without it sprites could get each
        // other's names.
        var art = _folders[unit.Name].Pieces.Values.AsParallel().AsOrdered().Select(ReadPiece).ToArray();
        foreach (var piece in art)
            ColorBleed.Apply(piece.Picture);
        // Each rectangle includes the margin on both sides: a piece of 60 by 30 asks for 64 by 34.
        var places = PagePlan.Place(
            [.. art.Select(piece => (piece.Picture.Width + 2 * Margin, piece.Picture.Height + 2 * Margin))], out var sizes);
        var pages = sizes.ConvertAll(size => new Texture(size.Width, size.Height));
        var reference = PackOutput.ReferenceTo(unit.Name);
        var names = _folders[unit.Name].Pieces.Keys.ToArray();
        var members = new List<BundleMember>();
        for (var i = 0; i < art.Length; i++)
        {
            var (page, x, y) = places[i];
            var picture = art[i].Picture;
            Draw(picture, pages[page], x, y);
            // The sprite's rectangle starts inside the margin, so the filler pixels are not part
            // of it.
            members.Add(SpriteMember.Make(
                names[i], $"{reference}#{PageName(page)}",
                new Rect(x + Margin, y + Margin, picture.Width, picture.Height), art[i].Border, art[i].Pivot, art[i].Scale));
        }
        for (var i = 0; i < pages.Count; i++)
            members.Add(new BundleMember(PageName(i), AssetKind.Texture, TextureAssetFormat.Write(pages[i].EncodePng())));
        output.AddBundle(unit.Name, members);
    }

    private string SourceOf(string piece) => _drawn.ContainsKey(piece) ? PackUnit.Workshop : _content!.FullPath(piece);

    private ArtFile ReadPiece(string path) =>
        _drawn.TryGetValue(path, out var recipe) ? ArtFile.Decode(path, recipe.Make()) : ArtFile.Read(_content!.FullPath(path));

    /// <summary>Pages are named "1", "2" and so on; the first is the asset itself.</summary>
    private static string PageName(int page) => $"{page + 1}";

    private static void Draw(Texture piece, Texture page, int left, int bottom)
    {
        for (var y = -Margin; y < piece.Height + Margin; y++)
        {
            // Clamping repeats the edge: rows -2 and -1 both read row 0.
            var row = Math.Clamp(y, 0, piece.Height - 1) * piece.Width;
            var target = page.Pixels.AsSpan((bottom + Margin + y) * page.Width + left);
            for (var x = -Margin; x < piece.Width + Margin; x++)
                target[x + Margin] = piece.Pixels[row + Math.Clamp(x, 0, piece.Width - 1)];
        }
    }
}
