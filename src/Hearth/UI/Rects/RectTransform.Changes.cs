using System.Numerics;

namespace Hearth;

/// <summary>Notifies canvas, layouts and components of changes to the rectangle.</summary>
public sealed partial class RectTransform
{
    private Canvas? _canvas;
    private bool _canvasIsKnown;
    private Vector2 _drawOffset;

    /// <summary>The canvas on this object or its nearest ancestor, even a disabled one.</summary>
    public Canvas? Canvas
    {
        get
        {
            if (!_canvasIsKnown)
            {
                _canvas = Canvas.FindFrom(Transform);
                _canvasIsKnown = SceneObject.IsInScene;
            }
            return _canvas;
        }
    }

    /// <summary>Index of the object's node in the tree of its canvas, if it is there.</summary>
    internal int CanvasNode { get; set; }

    /// <summary>Offset at which this object and its children are drawn, without moving them. Canvases that draw separately stay.</summary>
    internal Vector2 DrawOffset
    {
        get => _drawOffset;
        set
        {
            if (_drawOffset == value)
                return;
            _drawOffset = value;
            Canvas?.Surface.MarkMoved(this);
        }
    }

    protected internal override void OnEnabled()
    {
        Canvas?.Surface.MarkTree();
        Application.UI.Layouts.Mark(this);
        Application.UI.TellResizedLater(this);
    }

    protected internal override void OnDisabled()
    {
        Canvas?.Surface.MarkTree();
        Application.UI.Layouts.Mark(this);
    }

    internal override void OnChildrenChanged()
    {
        Canvas?.Surface.MarkTree();
        Application.UI.Layouts.Mark(this);
    }

    internal override void OnAncestorsChanged()
    {
        _canvas?.Surface.MarkTree();
        _canvasIsKnown = false;
        Canvas?.Surface.MarkTree();
    }

    internal void TellResized()
    {
        var layouts = Application.UI.Layouts;
        layouts.OnResized(this);
        var wasWriting = layouts.BeginCallbacks();
        var components = SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].IsRunning)
                Guard.Run(static component => component.OnRectResized(), components[i]);
        }
        layouts.EndCallbacks(wasWriting);
    }

    private void TellMoved()
    {
        if (!IsRunning || Canvas is not { } canvas)
            return;
        if (canvas.SceneObject == SceneObject)
            canvas.OnMoved();
        else
            canvas.Surface.MarkMoved(this);
    }

    /// <summary>Marks meshes and clips as outdated after a change of size or pivot, even on inactive objects.</summary>
    private void TellReshaped()
    {
        if (IsRunning)
            Canvas?.Surface.MarkPoses();
        var components = SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            (components[i] as Graphic)?.MarkMeshDirty();
    }
}
