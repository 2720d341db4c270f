using Hearth;
using Packer.Templates;

namespace Packer.Navigation;

/// <summary>Navigation meshes, baked from the solid parts of each scene with a "navigation" entry; see <see cref="SceneGround"/>.</summary>
/// <remarks>A mesh is named after its scene, or after the map that the entry names. For a map, the server also gets a walk grid.</remarks>
public sealed class NavMeshKind : ContentKind
{
    private const string SceneEnding = ".scn.json";

    private SceneGrounds? _grounds;

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        _grounds = content.Grounds;
        foreach (var file in content.FindAssets(SceneEnding).Select(content.FullPath))
        {
            if (!File.ReadAllText(file).Contains($"\"{SceneGround.Key}\"", StringComparison.Ordinal))
                continue;
            var map = JsonSource.Read(file)[SceneGround.Key]?["map"]?.ToString();
            var name = map ?? Path.GetFileName(file)[..^SceneEnding.Length];
            yield return new PackUnit($"Assets/Res/NavMesh/{name}.txt", TemplateTree.SourcesOf(file, content.Names), map ?? "");
        }
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        var mesh = _grounds!.Of(unit.Sources[0]).Mesh;
        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Text, mesh.ToBytes()));
        if (unit.Extra is { Length: > 0 } map)
            output.AddFile($"server/grids/{map}.grid", WalkGridWriter.Write(mesh));
    }
}
