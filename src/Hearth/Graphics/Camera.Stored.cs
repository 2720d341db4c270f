namespace Hearth;

/// <summary>Settings that are kept for their readers; nothing acts on them yet.</summary>
public sealed partial class Camera
{
    [Stored] public bool AllowHdr { get; set; } = true;

    [Stored] public bool OcclusionCulling { get; set; } = true;

    [Stored] public int RenderingPath { get; set; }
}
