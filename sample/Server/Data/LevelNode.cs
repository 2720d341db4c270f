using System.Numerics;
using System.Text.Json.Nodes;

namespace Kiln.Sample.Server;

/// <summary>Something that a level puts at a place, such as a tag, a person or beasts.</summary>
public sealed class LevelNode(JsonNode node)
{
    public const string Tag = "Tag", Person = "NPC", Beast = "Monster", BeastGroup = "MonsterGroup", Collection = "Collection";

    private const float UsualSpawnRadius = 5;

    /// <summary>The class name of the node, without namespace.</summary>
    public string Kind { get; } = ((string?)node["$type"] ?? "").Split(',')[0].Split('.')[^1];

    /// <summary>Unique among the nodes of one kind.</summary>
    public uint Id { get; } = (uint?)node["Id"] ?? 0;

    /// <summary>The node's row in the table of its kind.</summary>
    public uint Row { get; } = (uint?)node["ExcelId"] ?? 0;

    public Vector2 Position { get; } = new((float?)node["Position"]?["x"] ?? 0, (float?)node["Position"]?["z"] ?? 0);

    /// <summary>The direction in which the node faces.</summary>
    public float Direction { get; } = DirectionOf(node["Rotation"]);

    /// <summary>False if the node waits to be called.</summary>
    public bool SpawnsDirectly { get; } = (bool?)node["SpawnDirectly"] ?? true;

    public float SpawnRadius { get; } = (float?)node["SpawnRadius"] ?? UsualSpawnRadius;

    /// <summary>The radius of a tag that marks an area.</summary>
    public float Radius { get; } = (float?)node["SphereRadius"] ?? 0;

    public bool BringsBeasts => Kind is Beast or BeastGroup;

    /// <summary>Whether the node is a tag where players arrive.</summary>
    public bool IsBirthPlace => IsTag("born_pos");

    /// <summary>Whether the node is the middle of an area where players fight each other.</summary>
    public bool IsFightingGround => IsTag("pk_pos");

    private static float DirectionOf(JsonNode? rotation)
    {
        var turn = new Quaternion((float?)rotation?["x"] ?? 0, (float?)rotation?["y"] ?? 0, (float?)rotation?["z"] ?? 0, (float?)rotation?["w"] ?? 1);
        var ahead = Vector3.Transform(Vector3.UnitZ, turn);
        return MathF.Atan2(ahead.Z, ahead.X);
    }

    private bool IsTag(string type) => Kind == Tag && (node["Type"]?.ToString() ?? "born_pos") == type;
}
