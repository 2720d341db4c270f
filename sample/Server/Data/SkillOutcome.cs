namespace Kiln.Sample.Server;

/// <summary>What a skill does, and to whom.</summary>
public sealed class SkillOutcome(TableRow row)
{
    /// <summary>Share of the caster's attack; 0 for a skill that hurts nobody.</summary>
    public float Power { get; } = row.Hundredths("power");

    /// <summary>Round the target, or round the caster where the skill needs none; of a chain, from foe to foe.</summary>
    public float Radius { get; } = row.Float("radius");

    public int MostTargets { get; } = (int)row.Number("targets");

    /// <summary>What the caster gets back when it hits.</summary>
    public long Energy { get; } = row.Number("energy");

    public uint Buff { get; } = row.Id("buff");

    /// <summary>Otherwise it is for those who are hit.</summary>
    public bool IsBuffForCaster { get; } = row.Text("buff_on") == "caster";

    public float BuffSeconds { get; } = row.Float("seconds");
}
