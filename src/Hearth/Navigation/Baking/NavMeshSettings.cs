namespace Hearth;

/// <summary>Size and abilities of the walkers on a navigation mesh, and its accuracy. Lengths are in world units.</summary>
public sealed record NavMeshSettings
{
    /// <summary>Distance the mesh keeps from walls and ledges.</summary>
    public float AgentRadius { get; init; } = 0.4f;

    public float AgentHeight { get; init; } = 1.8f;

    /// <summary>Highest step that can be climbed without a ramp.</summary>
    public float StepHeight { get; init; } = 0.4f;

    /// <summary>Steepest walkable slope, in degrees.</summary>
    public float LargestSlope { get; init; } = 45;

    /// <summary>Side of the square cells in which the ground is examined.</summary>
    public float CellSize { get; init; } = 0.25f;

    /// <summary>Greatest width of a region, so that the mesh has enough corners to follow hills.</summary>
    public float TileSize { get; init; } = 8;

    /// <summary>Neighbouring polygons are joined only if their corners stay this close to one plane.</summary>
    public float HeightError { get; init; } = 0.25f;

    /// <summary>Smallest area of a separate piece; smaller ones are left out.</summary>
    public float SmallestIsland { get; init; } = 4;
}
