namespace Hearth;

/// <summary>Fog, sky, ambient and baked light of a scene, stored in its file.</summary>
public sealed class Surroundings
{
    [Stored] public bool Fog { get; set; }

    [Stored] public Color FogColor { get; set; } = new(0.96f, 0.914f, 0.835f);

    /// <summary>Distance at which fog begins, in world units.</summary>
    [Stored] public float FogStart { get; set; } = 60;

    /// <summary>Distance beyond which only fog is visible.</summary>
    [Stored] public float FogEnd { get; set; } = 160;

    /// <summary>Light from above that fills the shadows.</summary>
    [Stored] public Color AmbientSky { get; set; } = new(0.56f, 0.64f, 0.74f);

    /// <summary>Light reflected from the ground.</summary>
    [Stored] public Color AmbientGround { get; set; } = new(0.5f, 0.4f, 0.33f);

    [Stored] public Color SkyTop { get; set; } = new(0.47f, 0.64f, 0.76f);

    /// <summary>Colour of the horizon, which glossy surfaces also reflect at their edges.</summary>
    [Stored] public Color SkyHorizon { get; set; } = new(0.96f, 0.914f, 0.835f);

    /// <summary>A material of the shader "Hearth/Sky", whose colours replace <see cref="SkyTop"/> and <see cref="SkyHorizon"/>.</summary>
    [Stored] public Material? SkyMaterial { get; set; }

    /// <summary>Baked light, which renderers select by their <see cref="Renderer.LightmapIndex"/>.</summary>
    [Stored] public List<Lightmap> Lightmaps { get; set; } = [];

    /// <summary>Only stored, like <see cref="Lightmap.Direction"/>.</summary>
    [Stored] public bool LightmapsAreDirectional { get; set; }
}

/// <summary>Baked light for part of a scene.</summary>
public class Lightmap
{
    /// <summary>Multiplies the light on lit surfaces; middle grey changes nothing.</summary>
    [Stored] public Texture? Color { get; set; }

    /// <summary>Only stored, as are the shadow mask and its keyword "SHADOWS_SHADOWMASK".</summary>
    [Stored] public Texture? Direction { get; set; }

    [Stored] public Texture? ShadowMask { get; set; }
}
