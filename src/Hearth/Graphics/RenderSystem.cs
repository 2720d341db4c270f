namespace Hearth;

/// <summary>Collects what each camera sees, sorts it once and draws it.</summary>
public sealed partial class RenderSystem
{
    public IReadOnlyList<Camera> Cameras => throw new NotImplementedException();

    /// <summary>Canvases register while they are usable.</summary>
    internal void Add(ICanvasDrawing canvas) => throw new NotImplementedException();

    internal void Remove(ICanvasDrawing canvas) => throw new NotImplementedException();

    /// <summary>Visibility callbacks and the draw lists of all cameras; runs headless, too.</summary>
    internal void Collect()
    {
    }

    internal void Draw()
    {
    }
}
