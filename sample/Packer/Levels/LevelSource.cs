using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using Hearth;
using Packer.Navigation;
using Packer.Templates;
using Tessel;

namespace Packer.Levels;

/// <summary>A node of a level, with its place in the scene.</summary>
/// <param name="Fields">Fields in the form of the level file.</param>
/// <param name="IsApart">Whether the node may be out of walking reach.</param>
internal sealed record PlacedNode(Type Kind, int Id, Vector3 Position, JsonObject Fields, bool IsApart);

/// <summary>The short source of one stage, "levels/1001.json"; the content's README explains how it is written.</summary>
internal sealed class LevelSource
{
    private const string Folder = "levels/";

    /// <summary>Keys that only the packer uses, and the key whose field has another name.</summary>
    private static readonly string[] _ownKeys = ["at", "turn", "apart"], _otherKeys = ["BindEvent"];

    private readonly ContentFolder _content;
    private readonly JsonObject _json;
    private readonly string? _scene;

    private LevelSource(ContentFolder content, string file)
    {
        _content = content;
        _json = JsonSource.Read(content.FullPath(file));
        Stage = int.TryParse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture, out var stage)
            ? stage
            : throw new PackMistake($"{file}: a level is called like the number of its stage");
        _scene = _json["scene"] is { } scene ? $"Assets/Res/L_Map/Scenes/{scene}.scn" : null;
        if (_scene is not null && !content.Files.Contains(_scene + ".json"))
            throw new PackMistake($"{file}: there is no scene {_scene}");
        Sources = [content.FullPath(file), .. _scene is null ? [] : TemplateTree.SourcesOf(content.FullPath(_scene + ".json"), content.Names)];
    }

    public int Stage { get; }

    /// <summary>Name of the level's files, without folder and ending.</summary>
    public string Name => $"data_tsl_{Stage}";

    /// <summary>All files that the level depends on.</summary>
    public IReadOnlyList<string> Sources { get; }

    /// <summary>Null for a stage without a scene, whose nodes lie at height 0.</summary>
    public SceneGround? Ground => _scene is null ? null : _content.Grounds.Of(_content.FullPath(_scene + ".json"));

    public static List<LevelSource> FindAll(ContentFolder content) =>
        [.. content.Files.Where(file => file.StartsWith(Folder, StringComparison.Ordinal)).Select(file => new LevelSource(content, file))];

    /// <summary>The nodes as they are written, each beginning with its kind and id.</summary>
    public IEnumerable<JsonObject> Nodes => (_json["nodes"]?.AsArray() ?? []).Select(node => node!.AsObject());

    public List<PlacedNode> ReadNodes() => [.. Nodes.Select(TryPlace)];

    public string ToJson()
    {
        var groups = ReadNodes().GroupBy(node => node.Kind.GetCustomAttribute<TesselNodeAttribute>()!.GroupType);
        return new JsonObject
        {
            ["BaseInfo"] = new JsonObject { ["SceneFilename"] = _scene ?? "", ["LevelId"] = Stage },
            ["mAllDatas"] = new JsonArray([.. groups.Select(Container)]),
        }.ToJsonString();
    }

    /// <summary>The binary form, for the table archive.</summary>
    public byte[] ToBinary() =>
        TesselSerializeHelper.ToBinary(LevelJson.Read(ToJson(), report: fault => throw new PackMistake($"level {Stage}: {fault}")));

    private JsonObject Container(IGrouping<Type, PlacedNode> group)
    {
        if (group.CountBy(node => node.Id).FirstOrDefault(count => count.Value > 1) is { Value: > 1 } twice)
            throw new PackMistake($"level {Stage}: two nodes of the group {group.Key.Name} have the id {twice.Key}");
        return new JsonObject
        {
            ["ItemRealType"] = group.Key.FullName,
            ["Data"] = new JsonArray([.. group.Select(node => new JsonObject { ["Key"] = node.Id, ["Value"] = node.Fields })]),
        };
    }

    /// <summary>Reports a value of the wrong shape, such as a text in place of a number, as a mistake in the source.</summary>
    private PlacedNode TryPlace(JsonObject node)
    {
        try
        {
            return Place(node);
        }
        catch (Exception failure) when (failure is InvalidOperationException or FormatException)
        {
            throw new PackMistake($"level {Stage}: {node.ToJsonString()}: {failure.Message}");
        }
    }

    private PlacedNode Place(JsonObject source)
    {
        var (kindName, number) = source.First();
        var kind = typeof(NPC).Assembly.GetType($"{nameof(Tessel)}.{kindName}");
        if (kind?.GetCustomAttribute<TesselNodeAttribute>() is null)
            throw new PackMistake($"level {Stage}: \"{kindName}\" is no kind of node");
        var id = (int)number!;
        var name = $"level {Stage}: {kindName} {id}";
        var (place, turn) = ReadPose(source, name);
        var fields = new JsonObject
        {
            ["$type"] = kind.FullName,
            ["Id"] = id,
            ["Position"] = new JsonObject { ["x"] = place.X, ["y"] = place.Y, ["z"] = place.Z },
            ["Rotation"] = new JsonObject { ["x"] = turn.X, ["y"] = turn.Y, ["z"] = turn.Z, ["w"] = turn.W },
            ["Scale"] = new JsonObject { ["x"] = 1, ["y"] = 1, ["z"] = 1 },
        };
        if (kind == typeof(NPC))
            fields[nameof(NPC.ExcelId)] = id;
        foreach (var (key, value) in source.Skip(1).Where(pair => !_ownKeys.Contains(pair.Key)))
        {
            if (kind.GetField(key) is null && !_otherKeys.Contains(key))
                throw new PackMistake($"{name} has no field \"{key}\"");
            fields[key] = value?.DeepClone();
        }
        return new PlacedNode(kind, id, place, fields, (bool?)source["apart"] == true);
    }

    private (Vector3 Place, Quaternion Turn) ReadPose(JsonObject source, string name)
    {
        var pose = source["at"] switch
        {
            JsonArray { Count: 2 } flat => Matrix4x4.CreateTranslation((float)flat[0]!, 0, (float)flat[1]!),
            JsonValue spot when spot.GetValueKind() == JsonValueKind.String && Ground is not null => Ground.PoseOf((string)spot!, name),
            _ => throw new PackMistake($"{name} needs \"at\": an object of the scene, or [x, z]"),
        };
        Matrix4x4.Decompose(pose, out _, out var turn, out var place);
        if (Ground is not null)
            place.Y = Ground.HeightAt(place.X, place.Z) ?? throw new PackMistake($"{name} has no ground under it");
        return (place, source["turn"] is { } degrees ? Rotations.About(Vector3.UnitY, (float)degrees) : turn);
    }
}
