namespace Kiln.Sample.Server;

/// <summary>What a buff does to its carrier.</summary>
public sealed class BuffRow(TableRow row, TableFile file)
{
    /// <summary>The carrier cannot act; cannot walk; is immune to both; takes no damage.</summary>
    public const string Stunned = "dizzy", Held = "hold", Unshakable = "super", Immune = "immune";

    /// <summary>Effects that raise or lower an attribute by their share.</summary>
    public const string Attack = "attack", Defence = "def", Speed = "speed", AttackSpeed = "atk_speed";

    /// <summary>Absorbs a share of the maximum health; heals such a share per second; burns per second for a share of the giver's attack.</summary>
    public const string Shield = "shield", Heal = "heal", Burn = "burn";

    private readonly Dictionary<string, float> _shares = row.Ids("add_eff")
        .Select(id => file.Find("data_skill_effect", "id", id) ?? throw new InvalidDataException($"there is no effect {id}"))
        .ToDictionary(effect => effect.Text(effect.Text("type") == "attr" ? "attr" : "type"), effect => effect.Float("p1") / Attributes.Whole);

    public uint Id { get; } = row.Id("id");

    public uint MostLayers { get; } = Math.Max(1, row.Id("max_layer"));

    /// <summary>The actor whose shape the carrier takes; 0 if it keeps its own.</summary>
    public uint Shape { get; } = row.Id("transform");

    /// <summary>Empty if there is no status.</summary>
    public string Status { get; } = row.Text("status");

    /// <summary>The effect's share for one layer; 0 if the buff lacks the effect.</summary>
    public float ShareOf(string effect) => _shares.GetValueOrDefault(effect);
}
