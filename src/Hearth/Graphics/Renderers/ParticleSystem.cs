using System.Numerics;

namespace Hearth;

/// <summary>What the object's scale does to its particles.</summary>
public enum ParticleScaling
{
    /// <summary>Scales particles and the area that they come from.</summary>
    Hierarchy,

    /// <summary>Scales only the area.</summary>
    Shape,
}

/// <summary>Where particles come from, in the object's own space; they fly along z or away from the middle.</summary>
public enum EmissionShape
{
    Point,
    Cone,
    Sphere,
    Box,
    Ring,
}

/// <summary>Makes small pictures that fly, change and fade.</summary>
public sealed partial class ParticleSystem : Renderer
{
    [Stored] public bool Loop { get; set; } = true;

    /// <summary>Seconds of one cycle of emission.</summary>
    [Stored] public float Duration { get; set; } = 5;

    [Stored] public bool PlayOnActivation { get; set; } = true;

    [Stored] public bool Emitting { get; set; } = true;

    /// <summary>Particles a second.</summary>
    [Stored] public float Rate { get; set; } = 10;

    /// <summary>Particles at the beginning of each cycle.</summary>
    [Stored] public int Burst { get; set; }

    [Stored] public int MostParticles { get; set; } = 500;

    [Stored] public float StartDelay { get; set; }

    [Stored] public float StartLifetime { get; set; } = 1;

    [Stored] public float StartSpeed { get; set; } = 1;

    [Stored] public float StartSize { get; set; } = 0.2f;

    [Stored] public Color StartColor { get; set; } = Color.White;

    /// <summary>By how much lifetime, speed and size differ from particle to particle: 0.2 = up to 20 percent.</summary>
    [Stored] public float Spread { get; set; } = 0.2f;

    /// <summary>Multiplied into the start colour towards the end of life.</summary>
    [Stored] public Color EndColor { get; set; } = new(1, 1, 1, 0);

    /// <summary>Part of life during which a particle fades in.</summary>
    [Stored] public float FadeIn { get; set; } = 0.1f;

    /// <summary>Size at the end of life as a part of the start size.</summary>
    [Stored] public float EndSize { get; set; } = 1;

    /// <summary>Downward pull in units per second squared; negative = rising.</summary>
    [Stored] public float Gravity { get; set; }

    /// <summary>Part of the speed that is lost each second.</summary>
    [Stored] public float Drag { get; set; }

    /// <summary>Degrees a second.</summary>
    [Stored] public float Spin { get; set; }

    /// <summary>Particles lie in the object's x-y plane instead of facing the camera, begin upright and all spin one way.</summary>
    [Stored] public bool Flat { get; set; }

    /// <summary>Size and spin change quickly at first and then settle, while the colour holds longer.</summary>
    [Stored] public bool Snappy { get; set; }

    /// <summary>Units by which particles are drawn towards the camera, so that a body or the ground does not cut them.</summary>
    [Stored] public float Nearer { get; set; }

    /// <summary>Seconds of flight that a particle is drawn out along its way; 0 = round.</summary>
    [Stored] public float Stretch { get; set; }

    [Stored] public EmissionShape Shape { get; set; } = EmissionShape.Cone;

    [Stored] public float Radius { get; set; } = 0.2f;

    /// <summary>Opening of the cone in degrees from its axis.</summary>
    [Stored] public float Angle { get; set; } = 20;

    [Stored] public Vector3 BoxSize { get; set; } = Vector3.One;

    /// <summary>Particles stay behind when the object moves.</summary>
    [Stored] public bool WorldSpace { get; set; }

    [Stored] public ParticleScaling Scaling { get; set; }

    /// <summary>Columns and rows of the picture, played through once in a particle's life.</summary>
    [Stored] public Vector2 Sheet { get; set; } = Vector2.One;

    /// <summary>First custom data stream; kept, nothing draws it.</summary>
    [Stored] public Vector4 CustomData { get; set; }
}
