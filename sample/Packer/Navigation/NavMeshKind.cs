using System.Text.Json.Nodes;
using Hearth;
using Packer.Templates;

namespace Packer.Navigation;

/// <summary>Navigation meshes, baked from what is solid in a scene that has a "navigation" entry.</summary>
/// <remarks>"navigation": { "starts": [[x, y, z]], "areas": [{ "number": 3, "center": [x, y, z], "size": [x, y, z], "rotation": 90 }] };
/// only ground that can be reached from a start is kept.</remarks>
public sealed class NavMeshKind : ContentKind
{
    public const string Key = "navigation";

    private ContentNames? _names;

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        _names = content.Names;
        return content.FindAssets(".scn.json")
            .Where(file => File.ReadAllText(content.FullPath(file)).Contains($"\"{Key}\"", StringComparison.Ordinal))
            .Select(file => new PackUnit(
                $"Assets/Res/NavMesh/{Path.GetFileName(file)[..^".scn.json".Length]}.txt", TemplateTree.FilesOf(content.FullPath(file), content.Names)));
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        var scene = JsonSource.Read(unit.Sources[0]);
        new TemplateTree(_names!).ExpandChildren(scene, "roots");
        var source = new NavMeshSource();
        var solids = new SolidParts(_names!.Models, source);
        foreach (var root in scene["roots"]?.AsArray() ?? [])
            solids.Add(root!.AsObject());
        foreach (var start in scene[Key]!["starts"]?.AsArray() ?? [])
            source.Starts.Add(SolidParts.ReadVector(start!));
        foreach (var area in scene[Key]!["areas"]?.AsArray() ?? [])
            source.Volumes.Add(ReadArea(area!));
        var mesh = NavMeshBaker.Bake(source) ?? throw new PackMistake("there is no solid ground to walk on");
        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Text, mesh.ToBytes()));
    }

    private static NavMeshVolume ReadArea(JsonNode area) => new(
        SolidParts.ReadVector(area["center"]!), SolidParts.ReadTurn(area["rotation"]), SolidParts.ReadVector(area["size"]!), (int)area["number"]!);
}
