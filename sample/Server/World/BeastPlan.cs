using System.Numerics;

namespace Kiln.Sample.Server;

/// <summary>A beast's intentions from one tick to the next.</summary>
internal sealed class BeastPlan
{
    /// <summary>The end of the beast's rest between two walks or two casts.</summary>
    public long WaitsUntil { get; set; }

    public bool IsGoingHome { get; set; }

    /// <summary>The skill that the beast will cast once it is near enough.</summary>
    public SkillRow? Skill { get; set; }

    /// <summary>Where the foe stood when the beast set out after him.</summary>
    public Vector2 FoeSeenAt { get; set; }

    /// <summary>Where the beast intends to stand near the foe.</summary>
    public Vector2 Stand { get; set; }

    /// <summary>When the beast last had a way to its foe.</summary>
    public long LastHope { get; set; }
}
