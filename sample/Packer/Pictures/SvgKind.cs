namespace Packer.Pictures;

/// <summary>Vector art outside an atlas, such as a background: "Sky.svg" becomes the picture "Sky.png".</summary>
public sealed class SvgKind : ContentKind
{
    public override IEnumerable<PackUnit> FindUnits(ContentFolder content) => content.FindAssets(".svg")
        .Select(file => new PackUnit(Path.ChangeExtension(file, ".png"), [content.FullPath(file)]));

    public override void Build(PackUnit unit, PackOutput output)
    {
        var art = ArtFile.Read(unit.Sources[0]);
        output.AddBundle(unit.Name, [.. PictureKind.Members(unit.Name, art.Picture.EncodePng(), art.Scale)]);
    }
}
