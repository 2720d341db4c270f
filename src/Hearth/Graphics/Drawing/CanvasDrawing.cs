using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>A corner of an interface mesh. Keep it small: a crowd's plates copy tens of thousands in every frame.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector3 Position;
    public Color32 Color;
    public Vector4 Uv0;
    public Vector4 Uv1;
}

/// <summary>What a run of triangles does with the stencil of shape masks.</summary>
public enum MaskStep
{
    /// <summary>Drawn where the stencil equals the run's mask depth; at depth 0 everywhere.</summary>
    Draw,

    /// <summary>Not drawn: adds one to the stencil where it equals the depth and the picture's alpha is above 0.5.</summary>
    Enter,

    /// <summary>Not drawn: takes back what the same triangles added at this depth.</summary>
    Leave,
}

/// <summary>A run of a canvas's triangles that share material, picture and clipping.</summary>
public readonly record struct CanvasBatch(
    Material? Material, Texture? Texture, int FirstIndex, int IndexCount, Rect? Clip,
    MaskStep Step = MaskStep.Draw, int MaskDepth = 0);

/// <summary>A canvas as the renderer sees it: one vertex buffer, drawn in runs between the 3D parts.</summary>
/// <remarks>The UI fills it in its layout step; the renderer draws it in every camera that may see it.</remarks>
public interface ICanvasDrawing
{
    SceneObject SceneObject { get; }

    string SortingLayer { get; }

    int SortingOrder { get; }

    /// <summary>The only camera that draws it; none = every camera whose mask holds its layer.</summary>
    Camera? OnlyCamera { get; }

    /// <summary>The object whose layer counts for culling masks.</summary>
    SceneObject LayerOwner { get; }

    Matrix4x4 LocalToWorld { get; }

    /// <summary>Grows by one with every new mesh, so that buffers are filled only then.</summary>
    int Version { get; }

    ReadOnlySpan<UiVertex> Vertices { get; }

    ReadOnlySpan<int> Indices { get; }

    /// <summary>Clips are in canvas units, in the canvas's own space.</summary>
    ReadOnlySpan<CanvasBatch> Batches { get; }
}
