using Hearth;

namespace Packer.Kinds;

/// <summary>Shaders: files that name one of the engine's own.</summary>
public sealed class ShaderKind : FileKind
{
    protected override string[] Endings => [".shader"];

    public override void Build(PackUnit unit, PackOutput output) =>
        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Shader, File.ReadAllBytes(unit.Sources[0])));
}
