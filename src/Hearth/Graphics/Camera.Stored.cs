namespace Hearth;

/// <summary>Settings that are only stored; they do not affect the picture.</summary>
public sealed partial class Camera
{
    [Stored] public bool AllowHdr { get; set; } = true;

    [Stored] public bool OcclusionCulling { get; set; } = true;

    [Stored] public int RenderingPath { get; set; }
}
