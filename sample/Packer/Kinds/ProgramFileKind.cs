using Packer.Pictures;

namespace Packer.Kinds;

/// <summary>Files that belong beside the program, where the platform finds them by name. Vector art becomes a picture.</summary>
public sealed class ProgramFileKind : ContentKind
{
    private const string Folder = "Program/";

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content) => content.Files
        .Where(file => file.StartsWith(Folder, StringComparison.Ordinal))
        .Select(file => new PackUnit(file[Folder.Length..], [content.FullPath(file)]));

    public override void Build(PackUnit unit, PackOutput output)
    {
        if (unit.Name.EndsWith(".svg", StringComparison.OrdinalIgnoreCase))
            output.AddFile(Path.ChangeExtension(unit.Name, ".png"), ArtFile.Read(unit.Sources[0]).Picture.EncodePng());
        else
            output.AddFile(unit.Name, File.ReadAllBytes(unit.Sources[0]));
    }
}
