using System.Numerics;

namespace Kiln.Sample.Server;

/// <summary>What a beast has in mind from one tick to the next.</summary>
internal sealed class BeastPlan
{
    /// <summary>It does nothing new before this moment.</summary>
    public long WaitsUntil { get; set; }

    public bool IsGoingHome { get; set; }

    /// <summary>What it will cast once it is near enough.</summary>
    public SkillRow? Skill { get; set; }

    /// <summary>Where the foe stood when it set out after him.</summary>
    public Vector2 FoeSeenAt { get; set; }

    /// <summary>Where it means to stand beside him.</summary>
    public Vector2 Stand { get; set; }

    /// <summary>When it last had a way to its foe.</summary>
    public long LastHope { get; set; }
}
