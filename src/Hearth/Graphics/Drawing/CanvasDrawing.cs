using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>A vertex of an interface mesh. Keep it small: in a crowd, name plates copy tens of thousands per frame.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector3 Position;
    public Color32 Color;
    public Vector4 Uv0;
    public Vector4 Uv1;
}

/// <summary>How a run of triangles uses the stencil of shape masks.</summary>
public enum MaskStep
{
    /// <summary>Draws where the stencil equals the run's mask depth; everywhere at depth 0.</summary>
    Draw,

    /// <summary>Draws nothing, but adds one to the stencil where it equals the depth and the picture's alpha is above 0.5.</summary>
    Enter,

    /// <summary>Draws nothing, but removes what the same triangles added at this depth.</summary>
    Leave,
}

/// <summary>A run of a canvas's triangles that share material, picture and clipping.</summary>
public readonly record struct CanvasBatch(
    Material? Material, Texture? Texture, int FirstIndex, int IndexCount, Rect? Clip,
    MaskStep Step = MaskStep.Draw, int MaskDepth = 0);

/// <summary>A canvas as the renderer sees it: one mesh, drawn in runs between the 3D parts.</summary>
/// <remarks>The interface fills it in its layout step; every camera that may see it draws it.</remarks>
public interface ICanvasDrawing
{
    SceneObject SceneObject { get; }

    string SortingLayer { get; }

    int SortingOrder { get; }

    /// <summary>The only camera that may draw the canvas; null = every camera whose mask includes its layer.</summary>
    Camera? OnlyCamera { get; }

    /// <summary>The object whose layer counts for culling masks.</summary>
    SceneObject LayerOwner { get; }

    Matrix4x4 LocalToWorld { get; }

    /// <summary>Grows by one with every new mesh, so that the device updates its copy only then.</summary>
    int Version { get; }

    ReadOnlySpan<UiVertex> Vertices { get; }

    ReadOnlySpan<int> Indices { get; }

    /// <summary>The runs of triangles; their clips are in canvas units, in the canvas's own space.</summary>
    ReadOnlySpan<CanvasBatch> Batches { get; }
}
