namespace Hearth;

/// <summary>How a canvas is placed relative to cameras; templates store the numbers.</summary>
public enum CanvasMode
{
    /// <summary>Fills the picture of the canvas's camera or, without one, of the topmost camera that sees its layer.</summary>
    Overlay,

    /// <summary>Acts like <see cref="Overlay"/>; a separate value for templates and code that reads it.</summary>
    Camera,

    /// <summary>Is placed in the world like any other object.</summary>
    World,
}

/// <summary>Vertex values that reach the shader only if enabled on the canvas.</summary>
[Flags]
public enum VertexChannels
{
    None = 0,
    Uv1 = 1,

    /// <summary>Only stored, like <see cref="Uv3"/>: vertices have no such values.</summary>
    Uv2 = 2,
    Uv3 = 4,
}

/// <summary>Draws all graphics below it. A nested canvas draws separately only if it overrides the sorting.</summary>
public sealed partial class Canvas : Component, INeedsRect
{
    private CanvasMode _mode = CanvasMode.Camera;
    private Camera? _camera;
    private float _planeDistance = 100;
    private float _scaleFactor = 1;
    private float _pixelsPerUnit = 100;
    private string _sortingLayer = "Default";
    private int _sortingOrder;
    private bool _overrideSorting;
    private VertexChannels _channels;
    private bool _removed;
    private Canvas? _above;
    private bool _aboveIsKnown;

    /// <summary>The topmost canvas above this one, or this one itself.</summary>
    public Canvas Root => Above?.Root ?? this;

    public bool IsRoot => Above is null;

    /// <summary>How the canvas is placed. A nested canvas gives its root's mode, camera, distance, scale and pixels per unit.</summary>
    [Stored]
    public CanvasMode Mode
    {
        get => Above?.Mode ?? _mode;
        set
        {
            _mode = value;
            Place();
        }
    }

    [Stored]
    public Camera? Camera
    {
        get => Above is { } above ? above.Camera : _camera;
        set
        {
            _camera = value;
            Place();
        }
    }

    /// <summary>Distance from the camera, in world units.</summary>
    [Stored]
    public float PlaneDistance
    {
        get => Above?.PlaneDistance ?? _planeDistance;
        set
        {
            _planeDistance = value;
            Place();
        }
    }

    /// <summary>Screen pixels per canvas unit.</summary>
    [Stored]
    public float ScaleFactor
    {
        get => Above?.ScaleFactor ?? _scaleFactor;
        set
        {
            if (value <= 0 || value == _scaleFactor)
                return;
            _scaleFactor = value;
            Place();
            Application.UI.MarkTexts(this);
        }
    }

    /// <summary>Canvas units that 100 pixels of a sprite take up, if the sprite has one pixel per unit.</summary>
    [Stored]
    public float PixelsPerUnit
    {
        get => Above?.PixelsPerUnit ?? _pixelsPerUnit;
        set => _pixelsPerUnit = value;
    }

    /// <summary>Name of the sorting layer, "Default" or "UI".</summary>
    [Stored]
    public string SortingLayer
    {
        get => Above is { } above && !_overrideSorting ? above.SortingLayer : _sortingLayer;
        set => _sortingLayer = value;
    }

    [Stored]
    public int SortingOrder
    {
        get => Above is { } above && !_overrideSorting ? above.SortingOrder : _sortingOrder;
        set => _sortingOrder = value;
    }

    /// <summary>Whether a nested canvas has its own place in the drawing order.</summary>
    [Stored]
    public bool OverrideSorting
    {
        get => _overrideSorting;
        set
        {
            if (value == _overrideSorting)
                return;
            Surface.MarkTree();
            _overrideSorting = value;
            Surface.MarkTree();
        }
    }

    [Stored]
    public VertexChannels Channels
    {
        get => _channels;
        set
        {
            _channels = value;
            Surface.MarkPoses();
        }
    }

    /// <summary>The camera that sees this canvas, and converts screen points to points on it.</summary>
    /// <remarks>If no camera is set: in world mode the main camera, else the topmost one that sees the canvas's layer.</remarks>
    public Camera? EventCamera =>
        Camera is { Destroyed: false } own ? own : Mode == CanvasMode.World ? Camera.Main : Root.FindOverlayCamera();

    /// <summary>Whether this canvas and all canvases above it are enabled, and its object is active.</summary>
    internal bool IsShown => IsUsable && (Above?.IsShown ?? true);

    /// <summary>The canvas that draws this one's graphics.</summary>
    internal Canvas Surface => Above is { } above && !_overrideSorting ? above.Surface : this;

    private Canvas? Above
    {
        get
        {
            if (!_aboveIsKnown)
                (_above, _aboveIsKnown) = (FindFrom(Transform.Parent), SceneObject.IsInScene);
            return _above;
        }
    }

    internal static Canvas? On(SceneObject target) => target.GetComponent<Canvas>() is { _removed: false } canvas ? canvas : null;

    /// <summary>Finds the canvas on an object or its nearest ancestor.</summary>
    internal static Canvas? FindFrom(Transform? transform)
    {
        for (; transform is not null; transform = transform.Parent)
            if (On(transform.SceneObject) is { } canvas)
                return canvas;
        return null;
    }

    internal override void OnAdded() => SceneObject.TellAncestorsChanged();

    internal override void OnAncestorsChanged()
    {
        _aboveIsKnown = false;
        Surface.MarkTree();
    }

    protected internal override void OnEnabled()
    {
        // An object that a new parent activates is told of its new ancestors only afterwards.
        _aboveIsKnown = false;
        Application.UI.Add(this);
        Place();
        Surface.MarkTree();
    }

    protected internal override void OnDisabled()
    {
        Application.UI.Remove(this);
        Surface.MarkTree();
    }

    protected internal override void OnDestroyed()
    {
        _removed = true;
        SceneObject.TellAncestorsChanged();
    }
}
