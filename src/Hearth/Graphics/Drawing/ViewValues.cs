using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>One light, in the shaders' layout.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct LightValues
{
    /// <summary>Direction towards the light with w = 0, or its position with w = 1 / range.</summary>
    public Vector4 Place;

    /// <summary>Colour times intensity, in linear light.</summary>
    public Vector4 Color;
}

/// <summary>Values shared by everything in one camera's picture, laid out like the shaders' common block.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct ViewValues
{
    public const int MostLights = 8;

    public Matrix4x4 ViewProjection;

    /// <summary>Position of the camera; w = seconds of game time, wrapped.</summary>
    public Vector4 Eye;

    /// <summary>Direction of the camera; w = 1 if it is orthographic.</summary>
    public Vector4 Forward;

    /// <summary>Colour of the fog; w = 1 if fog is on.</summary>
    public Vector4 FogColor;

    /// <summary>Start of the fog, 1 / its length, and the size of a pixel in clip units.</summary>
    public Vector4 FogRange;

    public Vector4 AmbientSky;
    public Vector4 AmbientGround;
    public Vector4 SkyTop;
    public Vector4 SkyHorizon;
    public LightArray Lights;

    /// <summary>Converts world space to the shadow projector's picture.</summary>
    public Matrix4x4 ShadowProjection;

    /// <summary>Factor for the light in full shadow, in linear light; w = width of soft edges in the projector's picture.</summary>
    public Vector4 ShadowTint;

    /// <summary>x = distance at which shadows end, y = the quality level's factor for distances of detail.</summary>
    public Vector4 Ranges;

    // Factors of the scene's tones for light: on leaves from above and below, on figures, and on their far side.
    public Vector4 LeafUp;
    public Vector4 LeafDown;
    public Vector4 Figure;
    public Vector4 FigureBack;

    /// <summary>Where light turns into shade and over what width: on things, then on figures.</summary>
    public Vector4 Terminators;

    /// <summary>Point that must stay in sight; w = the radius around it, 0 = no such point.</summary>
    public Vector4 Subject;

    [InlineArray(MostLights)]
    public struct LightArray
    {
        private LightValues _first;
    }
}
