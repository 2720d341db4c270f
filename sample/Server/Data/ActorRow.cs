namespace Kiln.Sample.Server;

/// <summary>A kind of player, person or beast.</summary>
public sealed class ActorRow(TableRow row)
{
    public uint Id { get; } = row.Id("id");

    public string Name { get; } = row.Text("name");

    /// <summary>0 for anything but a player.</summary>
    public uint Vocation { get; } = row.Id("vocation");

    public uint Gender { get; } = row.Id("gender");

    public uint Level { get; } = row.Id("level");

    /// <summary>0 common, 1 elite, 2 boss.</summary>
    public uint Color { get; } = row.Id("color");

    /// <summary>Units per second.</summary>
    public float Speed { get; } = row.Hundredths("runspeed");

    public float StrollRadius { get; } = row.Float("motion_radius");

    public (uint Id, long Value)[] Attributes { get; } = row.Pairs("attr_param");

    /// <summary>The first skill is the plain attack.</summary>
    public (uint Id, int Chance)[] Skills { get; } =
        [.. Enumerable.Range(0, (int)row.Number("skill_count")).Select(i => (row.Id($"skill_idx_{i}"), (int)row.Number($"cast_rate_{i}")))];
}
