using System.Numerics;
using Hearth;

/// <summary>The baked light of a streamed part of a map, applied when the part is shown.</summary>
public class TemplateLightmapData : Behaviour
{
    /// <summary>Where a renderer finds its baked light.</summary>
    public class RendererInfo
    {
        [Stored] public Renderer? renderer;

        /// <summary>Index into <see cref="m_LightmapLightFiles"/>.</summary>
        [Stored] public int LightmapIndex;

        [Stored] public Vector4 LightmapOffsetScale;
    }

    [Stored] public List<RendererInfo> m_RendererInfos = [];

    // Paths of the textures for the light's colours and directions.
    [Stored] public List<string> m_LightmapLightFiles = [];
    [Stored] public List<string> m_LightmapDirFiles = [];
}
