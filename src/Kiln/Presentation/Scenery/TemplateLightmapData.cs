using System.Numerics;
using Hearth;

/// <summary>The baked light of a streamed piece of map, which the streaming applies when it shows the piece.</summary>
public class TemplateLightmapData : Behaviour
{
    /// <summary>Where one renderer finds its light.</summary>
    public class RendererInfo
    {
        [Stored] public Renderer? renderer;

        /// <summary>Into <see cref="m_LightmapLightFiles"/>.</summary>
        [Stored] public int LightmapIndex;

        [Stored] public Vector4 LightmapOffsetScale;
    }

    [Stored] public List<RendererInfo> m_RendererInfos = [];

    // Paths of the textures with the light's colours and its directions.
    [Stored] public List<string> m_LightmapLightFiles = [];
    [Stored] public List<string> m_LightmapDirFiles = [];
}
