namespace Kiln.Sample.Server;

/// <summary>One use of a skill.</summary>
/// <param name="Number">Its echo, hits and deaths carry it, so that clients show them together.</param>
public sealed record Cast(uint Number, Unit Caster, SkillRow Skill, Unit? Target)
{
    /// <summary>Of the skill's power; less than all for a short charge.</summary>
    public float Share { get; init; } = 1;

    /// <summary>Where the caster's companion stands, when the cast is its.</summary>
    public Net.PkgNwarPos? CompanionAt { get; init; }

    public uint Origin => CompanionAt is null ? 0 : Companions.Origin;
}
