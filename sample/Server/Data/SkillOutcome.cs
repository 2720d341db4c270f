namespace Kiln.Sample.Server;

/// <summary>What a skill does, and to whom.</summary>
public sealed class SkillOutcome(TableRow row)
{
    /// <summary>Share of the caster's attack; 0 if the skill hurts nobody.</summary>
    public float Power { get; } = row.Hundredths("power");

    /// <summary>Measured from the target, or from the caster if no target is needed; for a chain, from each foe to the next.</summary>
    public float Radius { get; } = row.Float("radius");

    public int MostTargets { get; } = (int)row.Number("targets");

    /// <summary>Energy that the caster gets back on a hit.</summary>
    public long Energy { get; } = row.Number("energy");

    public uint Buff { get; } = row.Id("buff");

    /// <summary>If false, the buff goes to those who are hit.</summary>
    public bool IsBuffForCaster { get; } = row.Text("buff_on") == "caster";

    public float BuffSeconds { get; } = row.Float("seconds");
}
