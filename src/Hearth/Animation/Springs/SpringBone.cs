using System.Numerics;

namespace Hearth;

/// <summary>Makes a chain of bones swing after the movements of its figure.</summary>
public sealed partial class SpringBone : Component
{
    [Stored] public Transform? Root { get; set; }

    /// <summary>Simulation steps per second. A frame in which time passes takes one to four.</summary>
    [Stored] public float UpdateRate { get; set; } = 60;

    /// <summary>Only stored: springs always use game time.</summary>
    [Stored] public int UpdateMode { get; set; }

    /// <summary>Share of its speed that a joint loses per step. This and the other strengths are 0 to 1.
    /// A curve can vary each of them along the chain, from its root (0) to its end (1).</summary>
    [Stored] public float Damping { get; set; } = 0.1f;

    [Stored] public Curve? DampingCurve { get; set; }

    /// <summary>Strength of the pull back to the animated pose.</summary>
    [Stored] public float Elasticity { get; set; } = 0.1f;

    [Stored] public Curve? ElasticityCurve { get; set; }

    /// <summary>Limits how far joints may leave the animated pose.</summary>
    [Stored] public float Stiffness { get; set; } = 0.1f;

    [Stored] public Curve? StiffnessCurve { get; set; }

    /// <summary>Share of the figure's own movement that joints follow at once.</summary>
    [Stored] public float Inertness { get; set; }

    [Stored] public Curve? InertnessCurve { get; set; }

    /// <summary>Extra damping while a joint touches a collider.</summary>
    [Stored] public float Friction { get; set; }

    [Stored] public Curve? FrictionCurve { get; set; }

    [Stored] public float Radius { get; set; }

    [Stored] public Curve? RadiusCurve { get; set; }

    /// <summary>Gives each end bone a tip so that it swings too, at this multiple of the bone's offset from its parent.
    /// If 0, the tip is at <see cref="EndOffset"/>.</summary>
    [Stored] public float EndLength { get; set; }

    [Stored] public Vector3 EndOffset { get; set; }

    /// <summary>Acceleration of all joints in world space, in units per second squared. <see cref="Force"/> is added to it.</summary>
    [Stored] public Vector3 Gravity { get; set; }

    [Stored] public Vector3 Force { get; set; }

    /// <summary>Axis of the parent bone along which joints cannot move: 0 none, 1 x, 2 y, 3 z.</summary>
    [Stored] public int FreezeAxis { get; set; }

    /// <summary>If true, the chain rests while the reference object, or else the main camera, is beyond <see cref="DistanceToObject"/>.</summary>
    [Stored] public bool DisabledAtDistance { get; set; }

    [Stored] public Transform? ReferenceObject { get; set; }

    [Stored] public float DistanceToObject { get; set; } = 20;

    [Stored] public List<SpringColliderBase?>? Colliders { get; set; }

    [Stored] public List<Transform?>? Exclusions { get; set; }

    /// <summary>Strength of the whole effect; 0 keeps the animated pose.</summary>
    [Stored] public float Weight { get; set; } = 1;

    /// <summary>Copies all but the weight and references to the other's own objects. Curves are shared.</summary>
    public void TakeSettingsOf(SpringBone other)
    {
        (UpdateRate, UpdateMode) = (other.UpdateRate, other.UpdateMode);
        (Damping, DampingCurve) = (other.Damping, other.DampingCurve);
        (Elasticity, ElasticityCurve) = (other.Elasticity, other.ElasticityCurve);
        (Stiffness, StiffnessCurve) = (other.Stiffness, other.StiffnessCurve);
        (Inertness, InertnessCurve) = (other.Inertness, other.InertnessCurve);
        (Friction, FrictionCurve) = (other.Friction, other.FrictionCurve);
        (Radius, RadiusCurve) = (other.Radius, other.RadiusCurve);
        (EndLength, EndOffset, Gravity, Force) = (other.EndLength, other.EndOffset, other.Gravity, other.Force);
        (FreezeAxis, DisabledAtDistance, DistanceToObject) = (other.FreezeAxis, other.DisabledAtDistance, other.DistanceToObject);
        Rest();
    }
}
