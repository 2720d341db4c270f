using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>One light as the shaders read it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct LightValues
{
    /// <summary>Direction towards the light, or its place; w = 0 for a direction, else 1 / range.</summary>
    public Vector4 Place;

    /// <summary>In linear light.</summary>
    public Vector4 Color;
}

/// <summary>Values that everything in one camera's picture shares, laid out like the shaders' common block.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct ViewValues
{
    public const int MostLights = 8;

    public Matrix4x4 ViewProjection;

    /// <summary>w = seconds of game time, wrapped.</summary>
    public Vector4 Eye;

    /// <summary>w = 1 for an orthographic camera, which looks along one direction everywhere.</summary>
    public Vector4 Forward;

    /// <summary>w = fog on.</summary>
    public Vector4 FogColor;

    /// <summary>Start, 1 / length, and the size of a pixel in clip units.</summary>
    public Vector4 FogRange;

    public Vector4 AmbientSky;
    public Vector4 AmbientGround;
    public Vector4 SkyTop;
    public Vector4 SkyHorizon;
    public LightArray Lights;

    /// <summary>From the world into the picture of the shadow projector.</summary>
    public Matrix4x4 ShadowProjection;

    /// <summary>In linear light; w = how wide its edges are in that picture.</summary>
    public Vector4 ShadowTint;

    /// <summary>The distance at which shadows end, and what the quality level multiplies distances of detail by.</summary>
    public Vector4 Ranges;

    // What a scene's tones multiply the light by: on leaves from above and below, on figures, and on their far side.
    public Vector4 LeafUp;
    public Vector4 LeafDown;
    public Vector4 Figure;
    public Vector4 FigureBack;

    /// <summary>Where light turns into shade and over what width: on things, then on figures.</summary>
    public Vector4 Terminators;

    /// <summary>What must stay in sight; w = the radius around it, 0 = nothing.</summary>
    public Vector4 Subject;

    [InlineArray(MostLights)]
    public struct LightArray
    {
        private LightValues _first;
    }
}
