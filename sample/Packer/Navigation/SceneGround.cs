using System.Collections.Concurrent;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Hearth;
using Packer.Templates;

namespace Packer.Navigation;

/// <summary>Knows what is solid in one scene, where its named objects stand, and where people can walk.</summary>
/// <remarks>"navigation": { "map": 1001, "starts": ["Start", [x, y, z]], "except": ["Beyond"],
/// "areas": [{ "number": 3, "center": "Door", "size": [x, y, z], "rotation": 90 }] }. Places are names of objects, or numbers.
/// Only ground within reach of a start is kept. Objects named by "except" do not count as solid.</remarks>
internal sealed class SceneGround
{
    public const string Key = "navigation";

    private const float Sky = 500;

    private readonly Dictionary<string, Matrix4x4> _poses = [];
    private readonly NavMeshSource _source = new();
    private readonly Lazy<TriangleTree> _solids;
    private readonly Lazy<NavMesh> _mesh;

    public SceneGround(string file, ContentNames names)
    {
        var scene = JsonSource.Read(file);
        new TemplateTree(names).ExpandChildren(scene, "roots");
        var except = ListOf(scene, "except").Select(name => (string?)name).ToHashSet();
        foreach (var placed in SceneObjects.In(scene["roots"]))
        {
            _poses.TryAdd(placed.Name, placed.Pose);
            if (placed.Layer == Layers.Collision && !except.Contains(placed.Name))
                SceneObjects.AddSolids(placed, names.Models, _source);
        }
        _source.Starts.AddRange(ListOf(scene, "starts").Select(start => ReadPlace(start!)));
        _source.Volumes.AddRange(ListOf(scene, "areas").Select(area => ReadArea(area!)));
        _solids = new(_source.ToTree);
        _mesh = new(() => NavMeshBaker.Bake(_source) ?? throw new PackMistake("there is no solid ground to walk on"));
    }

    public NavMesh Mesh => _mesh.Value;

    /// <param name="who">Who stands there, for the mistake if there is no such object.</param>
    public Matrix4x4 PoseOf(string name, string who) =>
        _poses.TryGetValue(name, out var pose) ? pose : throw new PackMistake($"{who}: the scene has no object \"{name}\"");

    /// <summary>Height of the highest solid at a place, as the game finds it; null if there is nothing.</summary>
    public float? HeightAt(float x, float z) =>
        _solids.Value.Meets(new Ray(new Vector3(x, Sky, z), -Vector3.UnitY), 2 * Sky, out var fall, out _) ? Sky - fall : null;

    private static JsonArray ListOf(JsonObject scene, string name) => scene[Key]?[name]?.AsArray() ?? [];

    private Vector3 ReadPlace(JsonNode json) =>
        json.GetValueKind() == JsonValueKind.String ? PoseOf((string)json!, Key).Translation : SceneObjects.ReadVector(json);

    private NavMeshVolume ReadArea(JsonNode area) => new(
        ReadPlace(area["center"]!), SceneObjects.ReadTurn(area["rotation"]), SceneObjects.ReadVector(area["size"]), (int)area["number"]!);
}

/// <summary>Keeps the ground of all scenes by file. Each is worked out once.</summary>
internal sealed class SceneGrounds(ContentFolder content)
{
    private readonly ContentNames _names = content.Names;
    private readonly ConcurrentDictionary<string, Lazy<SceneGround>> _made = new();

    public SceneGround Of(string file) => _made.GetOrAdd(file, _ => new Lazy<SceneGround>(() => new SceneGround(file, _names))).Value;
}
