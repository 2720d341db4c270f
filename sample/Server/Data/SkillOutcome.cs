namespace Kiln.Sample.Server;

/// <summary>What a skill does, and to whom.</summary>
public sealed class SkillOutcome(TableRow row)
{
    /// <summary>Share of the caster's attack; 0 if the skill hurts nobody.</summary>
    public float Power { get; } = row.Hundredths("power");

    /// <summary>Around the target, or the caster if none is needed; for a chain, from foe to foe.</summary>
    public float Radius { get; } = row.Float("radius");

    public int MostTargets { get; } = (int)row.Number("targets");

    /// <summary>Energy that the caster gets back on a hit.</summary>
    public long Energy { get; } = row.Number("energy");

    public uint Buff { get; } = row.Id("buff");

    /// <summary>If false, the buff goes to those who are hit.</summary>
    public bool IsBuffForCaster { get; } = row.Text("buff_on") == "caster";

    public float BuffSeconds { get; } = row.Float("seconds");
}
