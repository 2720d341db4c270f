namespace Kiln.Sample.Server;

/// <summary>Knows who is near the people and things of the levels, which exist only on the clients.</summary>
[Service]
public sealed class People(TableFile file, Tables tables)
{
    /// <summary>A talk is reported over a different connection than the last step, and may overtake it.</summary>
    private const float Slack = 4;

    /// <summary>How near one must stand, by row of the table of people.</summary>
    private readonly Dictionary<uint, float> _reaches = file.ById(
        "npc", "npc_id", row => row.Float("radius") + (tables.Actors.GetValueOrDefault(row.Id("actor_id"))?.StrollRadius ?? 0) + Slack);

    public bool IsNear(Player player, Person person) => Near(player, person.Instance).Any(node => node.Id == person.Node);

    /// <summary>Whether the player is near any person with this row of the table of people.</summary>
    public bool IsNearAny(Player player, uint instance, uint row) => Near(player, instance).Any(node => node.Row == row);

    private IEnumerable<LevelNode> Near(Player player, uint instance) =>
        player is { IsPresent: true, IsAlive: true } && player.Map!.Instance.Id == instance
        ? player.Map.Stage.All(LevelNode.Person).Where(node => player.Position.DistanceTo(node.Position) <= _reaches.GetValueOrDefault(node.Row))
        : [];
}
