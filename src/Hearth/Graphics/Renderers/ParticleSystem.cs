using System.Numerics;

namespace Hearth;

/// <summary>How the object's scale affects its particles.</summary>
public enum ParticleScaling
{
    /// <summary>Scales the particles and the emission area.</summary>
    Hierarchy,

    /// <summary>Scales only the emission area.</summary>
    Shape,
}

/// <summary>Shape of the emission area, in the object's own space; particles fly along z or away from the centre.</summary>
public enum EmissionShape
{
    Point,
    Cone,
    Sphere,
    Box,
    Ring,
}

/// <summary>Emits small pictures that fly, change and fade.</summary>
public sealed partial class ParticleSystem : Renderer
{
    [Stored] public bool Loop { get; set; } = true;

    /// <summary>Length of one cycle of emission, in seconds.</summary>
    [Stored] public float Duration { get; set; } = 5;

    [Stored] public bool PlayOnActivation { get; set; } = true;

    [Stored] public bool Emitting { get; set; } = true;

    /// <summary>Particles per second.</summary>
    [Stored] public float Rate { get; set; } = 10;

    /// <summary>Particles emitted at once at the start of each cycle.</summary>
    [Stored] public int Burst { get; set; }

    [Stored] public int MostParticles { get; set; } = 500;

    [Stored] public float StartDelay { get; set; }

    [Stored] public float StartLifetime { get; set; } = 1;

    [Stored] public float StartSpeed { get; set; } = 1;

    [Stored] public float StartSize { get; set; } = 0.2f;

    [Stored] public Color StartColor { get; set; } = Color.White;

    /// <summary>Random variation of lifetime, speed, size and spin: 0.2 = up to 20 percent.</summary>
    [Stored] public float Spread { get; set; } = 0.2f;

    /// <summary>Factor that the start colour reaches at the end of a particle's life.</summary>
    [Stored] public Color EndColor { get; set; } = new(1, 1, 1, 0);

    /// <summary>Share of its life in which a particle fades in.</summary>
    [Stored] public float FadeIn { get; set; } = 0.1f;

    /// <summary>Size at the end of a particle's life, relative to its start size.</summary>
    [Stored] public float EndSize { get; set; } = 1;

    /// <summary>Downward pull in units per second squared; negative = rising.</summary>
    [Stored] public float Gravity { get; set; }

    /// <summary>Rate at which particles slow down: each second multiplies their speed by e^-Drag.</summary>
    [Stored] public float Drag { get; set; }

    /// <summary>Rotation in degrees per second.</summary>
    [Stored] public float Spin { get; set; }

    /// <summary>Whether particles lie in the object's x-y plane instead of facing the camera. They
    /// then start upright and all spin the same way.</summary>
    [Stored] public bool Flat { get; set; }

    /// <summary>Whether size and spin change quickly at first and then settle, while the colour lasts longer.</summary>
    [Stored] public bool Snappy { get; set; }

    /// <summary>Distance by which particles are moved towards the camera, so that bodies and the ground do not cut them.</summary>
    [Stored] public float Nearer { get; set; }

    /// <summary>Stretches particles along their flight, by this many seconds of it; 0 = not at all.</summary>
    [Stored] public float Stretch { get; set; }

    [Stored] public EmissionShape Shape { get; set; } = EmissionShape.Cone;

    [Stored] public float Radius { get; set; } = 0.2f;

    /// <summary>Opening of the cone in degrees from its axis.</summary>
    [Stored] public float Angle { get; set; } = 20;

    [Stored] public Vector3 BoxSize { get; set; } = Vector3.One;

    /// <summary>Whether particles stay behind when the object moves.</summary>
    [Stored] public bool WorldSpace { get; set; }

    [Stored] public ParticleScaling Scaling { get; set; }

    /// <summary>Columns and rows of frames in the picture, played once in a particle's life.</summary>
    [Stored] public Vector2 Sheet { get; set; } = Vector2.One;

    /// <summary>First custom data stream; only stored.</summary>
    [Stored] public Vector4 CustomData { get; set; }
}
