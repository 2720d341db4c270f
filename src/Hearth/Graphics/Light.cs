using System.Numerics;

namespace Hearth;

/// <summary>How a light's rays spread.</summary>
public enum LightKind
{
    /// <summary>Parallel rays along the object's forward direction.</summary>
    Directional,

    /// <summary>Rays in all directions from the object's position, fading to nothing at the range.</summary>
    Point,
}

/// <summary>Lights the surfaces of the layers in its mask.</summary>
public sealed class Light : Component
{
    [Stored] public LightKind Kind { get; set; }

    [Stored] public Color Color { get; set; } = Color.White;

    [Stored] public float Intensity { get; set; } = 1;

    /// <summary>Reach of a point light, in world units.</summary>
    [Stored] public float Range { get; set; } = 10;

    [Stored] public int CullingMask { get; set; } = -1;

    /// <summary>The direction in which the light shines.</summary>
    public Vector3 Direction => Transform.Forward;

    /// <summary>Whether the light is directional and shines on the world, not only on figures in windows.</summary>
    internal bool IsSun => Kind == LightKind.Directional && (CullingMask & Layers.MaskOf(Layers.Default)) != 0;

    protected internal override void OnEnabled() => Application.Rendering.Add(this);

    protected internal override void OnDisabled() => Application.Rendering.Remove(this);
}
