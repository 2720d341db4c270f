using Hearth;

namespace Packer.Kinds;

/// <summary>Texts and raw bytes, packed unchanged.</summary>
public sealed class TextKind : FileKind
{
    protected override string[] Endings => [".txt", ".xml", ".csv", ".bytes"];

    public override void Build(PackUnit unit, PackOutput output)
    {
        var bytes = File.ReadAllBytes(unit.Sources[0]);
        // Built-in texts are plain files: the region is read before the engine runs.
        if (unit.Name.StartsWith(ContentFolder.Resources + "/", StringComparison.Ordinal))
            output.AddFile($"{PackOutput.ProgramFolder}/{Path.ChangeExtension(unit.Name, ".txt")}", bytes);
        else
            output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Text, bytes));
    }
}
