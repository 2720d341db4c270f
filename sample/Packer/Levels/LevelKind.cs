using System.Numerics;
using System.Text;
using Hearth;
using Tessel;

namespace Packer.Levels;

/// <summary>Level files in their JSON form, for the client and the server; the table archive takes the binary form.</summary>
/// <remarks>Whatever players are led to must stand on the navigation mesh within a walk of the first start, unless it is marked "apart".</remarks>
public sealed class LevelKind : ContentKind
{
    /// <summary>The game treats (0, 0, 0) as no place, so nothing may stand this close to it.</summary>
    private const float Nowhere = 2;

    private const float OnTheMesh = 0.05f;

    private static readonly Type[] _walkedTo = [typeof(NPC), typeof(Tag), typeof(Tessel.Monster), typeof(MonsterGroup), typeof(Collection)];

    private Dictionary<string, LevelSource> _levels = [];

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        _levels = LevelSource.FindAll(content).ToDictionary(level => $"Assets/Res/DB/Tsl/{level.Name}.bytes");
        return _levels.Select(level => new PackUnit(level.Key, level.Value.Sources));
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        var level = _levels[unit.Name];
        if (level.Ground is { } ground && FindFaults(level.ReadNodes(), ground.Mesh).ToList() is { Count: > 0 } faults)
            throw new PackMistake(string.Join("; ", faults));
        var json = Encoding.UTF8.GetBytes(level.ToJson());
        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Text, json));
        output.AddFile($"server/levels/{level.Stage}.json", json);
    }

    private static IEnumerable<string> FindFaults(List<PlacedNode> nodes, NavMesh mesh)
    {
        if (nodes.Find(IsStart) is not { } start)
            return ["there is no tag of the type \"born_pos\""];
        var navigation = new Hearth.Navigation();
        navigation.Use(mesh);
        return from node in nodes
               where _walkedTo.Contains(node.Kind)
               let fault = FindFault(node, start, navigation)
               where fault is not null
               select $"{node.Kind.Name} {node.Id} {fault}";
    }

    private static bool IsStart(PlacedNode node) => node.Kind == typeof(Tag) && (string?)node.Fields[nameof(Tag.Type)] is null or "born_pos";

    private static string? FindFault(PlacedNode node, PlacedNode start, Hearth.Navigation navigation)
    {
        if (node.Position.Length() <= Nowhere)
            return "stands too near to (0, 0, 0)";
        if (node.IsApart)
            return null;
        if (!navigation.Sample(node.Position, OnTheMesh, 0, out _))
            return "is off the navigation mesh";
        var corners = new Vector3[Hearth.Navigation.MostCorners];
        var status = navigation.FindPath(start.Position, node.Position, 0, corners, out var count);
        return status == NavPathStatus.Complete && count < corners.Length ? null : "cannot be reached from the start";
    }
}
