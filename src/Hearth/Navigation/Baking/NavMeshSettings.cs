namespace Hearth;

/// <summary>Who will walk on a navigation mesh, and how finely it follows the ground. Lengths are world units.</summary>
public sealed record NavMeshSettings
{
    /// <summary>Distance the mesh keeps from walls and ledges.</summary>
    public float AgentRadius { get; init; } = 0.4f;

    public float AgentHeight { get; init; } = 1.8f;

    /// <summary>Highest step that is walked up without a ramp.</summary>
    public float StepHeight { get; init; } = 0.4f;

    /// <summary>Degrees.</summary>
    public float LargestSlope { get; init; } = 45;

    /// <summary>Width of the squares in which the ground is examined.</summary>
    public float CellSize { get; init; } = 0.25f;

    /// <summary>The mesh gets a new corner at least this often, so that it follows hills.</summary>
    public float TileSize { get; init; } = 8;

    /// <summary>Neighbouring polygons are joined while their corners stay this near to one plane.</summary>
    public float HeightError { get; init; } = 0.25f;

    /// <summary>Separate pieces with a smaller surface are left out.</summary>
    public float SmallestIsland { get; init; } = 4;
}
