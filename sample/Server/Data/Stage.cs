using System.Numerics;
using System.Text.Json.Nodes;

namespace Kiln.Sample.Server;

/// <summary>The fixed parts of a map: its ground and the nodes of its level.</summary>
public sealed class Stage
{
    private readonly LevelNode[] _fightingGrounds;

    public Stage(string levelFile, string gridFile)
    {
        Grid = new WalkGrid(gridFile);
        var groups = JsonNode.Parse(File.ReadAllText(levelFile))!["mAllDatas"]!.AsArray();
        Nodes = [.. groups.SelectMany(group => group!["Data"]!.AsArray()).Select(entry => new LevelNode(entry!["Value"]!))];
        _fightingGrounds = [.. Nodes.Where(node => node.IsFightingGround)];
        BirthPlace = Nodes.FirstOrDefault(node => node.IsBirthPlace)?.Position ?? throw new InvalidDataException($"{levelFile} has no born_pos");
    }

    public WalkGrid Grid { get; }

    public IReadOnlyList<LevelNode> Nodes { get; }

    public Vector2 BirthPlace { get; }

    /// <summary>The direction in which clients place a player who arrives at a point: that of the nearest birth place.</summary>
    public float DirectionAt(Vector2 point) =>
        Nodes.Where(node => node.IsBirthPlace).MinBy(node => node.Position.DistanceTo(point))!.Direction;

    public bool IsFightingGround(Vector2 place)
    {
        foreach (var ground in _fightingGrounds)
        {
            if (Vector2.Distance(ground.Position, place) <= ground.Radius)
                return true;
        }
        return false;
    }

    public IEnumerable<LevelNode> All(string kind) => Nodes.Where(node => node.Kind == kind);

    public LevelNode? Find(string kind, uint id) => All(kind).FirstOrDefault(node => node.Id == id);
}
