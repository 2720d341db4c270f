namespace Kiln.Sample.Server;

/// <summary>One use of a skill.</summary>
/// <param name="Number">The cast's echo, hits and deaths carry this number, so that clients show them together.</param>
public sealed record Cast(uint Number, Unit Caster, SkillRow Skill, Unit? Target)
{
    /// <summary>Share of the skill's power; below 1 for a short charge.</summary>
    public float Share { get; init; } = 1;

    /// <summary>Where the caster's companion stands, if the companion casts.</summary>
    public Net.PkgNwarPos? CompanionAt { get; init; }

    public uint Origin => CompanionAt is null ? 0 : Companions.Origin;
}
