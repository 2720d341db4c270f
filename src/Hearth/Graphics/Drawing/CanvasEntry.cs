namespace Hearth;

/// <summary>A canvas known to the renderer, with the device's copy of its mesh.</summary>
internal sealed class CanvasEntry(ICanvasDrawing drawing)
{
    public ICanvasDrawing Drawing { get; } = drawing;

    public IDisposable? DeviceCopy { get; set; }
}
