using System.Numerics;

namespace Hearth;

/// <summary>Settings of a chain of bones that swings after its figure; kept for their readers, nothing swings yet.</summary>
public sealed class SpringBone : Component
{
    [Stored] public Transform? Root { get; set; }

    /// <summary>Steps a second.</summary>
    [Stored] public float UpdateRate { get; set; } = 60;

    [Stored] public int UpdateMode { get; set; }

    /// <summary>Each strength, 0 to 1, may change along the chain by a curve from its root (0) to its end (1).</summary>
    [Stored] public float Damping { get; set; } = 0.1f;

    [Stored] public Curve? DampingCurve { get; set; }

    [Stored] public float Elasticity { get; set; } = 0.1f;

    [Stored] public Curve? ElasticityCurve { get; set; }

    [Stored] public float Stiffness { get; set; } = 0.1f;

    [Stored] public Curve? StiffnessCurve { get; set; }

    [Stored] public float Inertness { get; set; }

    [Stored] public Curve? InertnessCurve { get; set; }

    [Stored] public float Friction { get; set; }

    [Stored] public Curve? FrictionCurve { get; set; }

    [Stored] public float Radius { get; set; }

    [Stored] public Curve? RadiusCurve { get; set; }

    [Stored] public float EndLength { get; set; }

    [Stored] public Vector3 EndOffset { get; set; }

    [Stored] public Vector3 Gravity { get; set; }

    [Stored] public Vector3 Force { get; set; }

    /// <summary>0 none, 1 x, 2 y, 3 z.</summary>
    [Stored] public int FreezeAxis { get; set; }

    [Stored] public bool DisabledAtDistance { get; set; }

    [Stored] public Transform? ReferenceObject { get; set; }

    [Stored] public float DistanceToObject { get; set; } = 20;

    [Stored] public List<SpringColliderBase?>? Colliders { get; set; }

    [Stored] public List<Transform?>? Exclusions { get; set; }

    [Stored] public float Weight { get; set; } = 1;
}
