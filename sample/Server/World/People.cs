namespace Kiln.Sample.Server;

/// <summary>The people and things of the levels live on the clients alone; this knows who stands near enough to them.</summary>
[Service]
public sealed class People(TableFile file, Tables tables)
{
    /// <summary>The report of a talk comes over another connection than that of the last step, and may pass it.</summary>
    private const float Slack = 4;

    public bool IsNear(Player player, Person person) => Near(player, person.Instance).Any(node => node.Id == person.Node);

    /// <summary>Near any of those who share a row of the table of people.</summary>
    public bool IsNearAny(Player player, uint instance, uint row) => Near(player, instance).Any(node => node.Row == row);

    private IEnumerable<LevelNode> Near(Player player, uint instance) =>
        player is { IsPresent: true, IsAlive: true } && player.Map!.Instance.Id == instance
        ? player.Map.Stage.All(LevelNode.Person).Where(node => player.Position.DistanceTo(node.Position) <= ReachOf(node))
        : [];

    private float ReachOf(LevelNode node) => file.Find("npc", "npc_id", node.Row) is { } row
        ? row.Float("radius") + tables.Actors[row.Id("actor_id")].StrollRadius + Slack
        : 0;
}
