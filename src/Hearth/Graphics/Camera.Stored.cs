namespace Hearth;

/// <summary>How a camera asks for depth pictures.</summary>
[Flags]
public enum DepthTextureMode
{
    None = 0,
    Depth = 1,
    DepthNormals = 2,
}

/// <summary>Settings that are kept for their readers; nothing acts on them yet.</summary>
public sealed partial class Camera
{
    [Stored] public bool AllowHdr { get; set; } = true;

    [Stored] public bool AllowMultisampling { get; set; } = true;

    [Stored] public bool OcclusionCulling { get; set; } = true;

    [Stored] public int RenderingPath { get; set; }

    [Stored] public DepthTextureMode DepthTextureMode { get; set; }
}
