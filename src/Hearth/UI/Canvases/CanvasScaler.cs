using System.Numerics;

namespace Hearth;

/// <summary>How a canvas adapts to the screen's size; templates store the numbers.</summary>
public enum CanvasScaleMode
{
    /// <summary>A canvas unit is a fixed number of pixels, the scaler's factor.</summary>
    ConstantPixels,

    /// <summary>The reference resolution fills the screen by width, by height or in between.</summary>
    ScaleWithScreen,

    /// <summary>The whole screen fits into the reference resolution.</summary>
    Shrink,
}

/// <summary>Sets the scale factor and the pixels per unit of the root canvas on its object.</summary>
public sealed class CanvasScaler : UiBehaviour
{
    private CanvasScaleMode _mode = CanvasScaleMode.ScaleWithScreen;
    private Vector2 _referenceResolution = new(1280, 720);
    private float _match;
    private float _factor = 1;
    private float _pixelsPerUnit = 100;

    [Stored]
    public CanvasScaleMode Mode
    {
        get => _mode;
        set => Write(ref _mode, value);
    }

    [Stored]
    public Vector2 ReferenceResolution
    {
        get => _referenceResolution;
        set => Write(ref _referenceResolution, value);
    }

    /// <summary>Whether the width (0), the height (1) or a mix of both decides the scale.</summary>
    [Stored]
    public float Match
    {
        get => _match;
        set => Write(ref _match, value);
    }

    /// <summary>Pixels per canvas unit in the mode with constant pixels.</summary>
    [Stored]
    public float Factor
    {
        get => _factor;
        set => Write(ref _factor, value);
    }

    [Stored]
    public float PixelsPerUnit
    {
        get => _pixelsPerUnit;
        set => Write(ref _pixelsPerUnit, value);
    }

    protected internal override void OnEnabled() => Apply();

    internal void Apply()
    {
        if (!IsRunning || Canvas.On(SceneObject) is not { IsRoot: true } canvas || canvas.Mode == CanvasMode.World)
            return;
        var screen = canvas.EventCamera is { } camera && camera.IsAlive()
            ? camera.PixelRect.Size
            : new Vector2(Application.Screen.Width, Application.Screen.Height);
        var ratio = screen / Vector2.Max(_referenceResolution, Vector2.One);
        canvas.PixelsPerUnit = _pixelsPerUnit;
        canvas.ScaleFactor = _mode switch
        {
            CanvasScaleMode.ConstantPixels => _factor,
            CanvasScaleMode.Shrink => Math.Max(ratio.X, ratio.Y),
            _ => MathF.Pow(ratio.X, 1 - _match) * MathF.Pow(ratio.Y, _match),
        };
    }

    private void Write<T>(ref T field, T value)
    {
        field = value;
        Apply();
    }
}
