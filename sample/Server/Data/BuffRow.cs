namespace Kiln.Sample.Server;

/// <summary>What a buff does to its carrier.</summary>
public sealed class BuffRow(TableRow row, TableFile file)
{
    /// <summary>Cannot act; cannot walk; shrugs both off; takes no damage.</summary>
    public const string Stunned = "dizzy", Held = "hold", Unshakable = "super", Immune = "immune";

    /// <summary>Effects that raise or lower an attribute by their share.</summary>
    public const string Attack = "attack", Defence = "def", Speed = "speed", AttackSpeed = "atk_speed";

    /// <summary>Soaks up its share of the most health; gives that back each second; takes its share of the giver's attack each second.</summary>
    public const string Shield = "shield", Heal = "heal", Burn = "burn";

    private readonly Dictionary<string, float> _shares = row.Ids("add_eff")
        .Select(id => file.Find("data_skill_effect", "id", id)!)
        .ToDictionary(effect => effect.Text(effect.Text("type") == "attr" ? "attr" : "type"), effect => effect.Float("p1") / Attributes.Whole);

    public uint Id { get; } = row.Id("id");

    public uint MostLayers { get; } = Math.Max(1, row.Id("max_layer"));

    /// <summary>The actor whose shape it gives; 0 for none.</summary>
    public uint Shape { get; } = row.Id("transform");

    /// <summary>Empty for none.</summary>
    public string Status { get; } = row.Text("status");

    /// <summary>Of one layer; 0 for an effect that it lacks.</summary>
    public float ShareOf(string effect) => _shares.GetValueOrDefault(effect);
}
