using System.Numerics;

namespace Hearth;

/// <summary>What a scene's air and sky do to its picture; a scene file carries one.</summary>
public sealed class Surroundings
{
    [Stored] public bool Fog { get; set; }

    [Stored] public Color FogColor { get; set; } = new(0.96f, 0.914f, 0.835f);

    /// <summary>Distance at which fog begins, in world units.</summary>
    [Stored] public float FogStart { get; set; } = 60;

    /// <summary>Distance from which nothing but fog is seen.</summary>
    [Stored] public float FogEnd { get; set; } = 160;

    /// <summary>Light from above that fills the shadows.</summary>
    [Stored] public Color AmbientSky { get; set; } = new(0.56f, 0.64f, 0.74f);

    /// <summary>Light that the ground throws back.</summary>
    [Stored] public Color AmbientGround { get; set; } = new(0.5f, 0.4f, 0.33f);

    [Stored] public Color SkyTop { get; set; } = new(0.47f, 0.64f, 0.76f);

    /// <summary>Also what glossy surfaces mirror at their edges.</summary>
    [Stored] public Color SkyHorizon { get; set; } = new(0.96f, 0.914f, 0.835f);

    /// <summary>A material of the shader "Hearth/Sky", whose colours take the place of the two above.</summary>
    [Stored] public Material? SkyMaterial { get; set; }

    /// <summary>Baked light; kept for the renderers that refer to it, not drawn.</summary>
    [Stored] public List<Lightmap> Lightmaps { get; set; } = [];
}

/// <summary>Baked light of a part of a scene; kept, not drawn.</summary>
public sealed class Lightmap
{
    [Stored] public Texture? Color { get; set; }

    [Stored] public Texture? Direction { get; set; }

    [Stored] public Texture? ShadowMask { get; set; }
}
