namespace Hearth;

/// <summary>How a canvas stands to cameras; the numbers are those of templates.</summary>
public enum CanvasMode
{
    /// <summary>Fills the picture of the topmost camera that sees its layer.</summary>
    Overlay,

    /// <summary>Fills the picture of its own camera.</summary>
    Camera,

    /// <summary>Stands in the world like any other object.</summary>
    World,
}

/// <summary>Values of a vertex that reach the shader only when their canvas says so.</summary>
[Flags]
public enum VertexChannels
{
    None = 0,
    Uv1 = 1,

    /// <summary>Kept for its readers, like the next: vertices have no such values.</summary>
    Uv2 = 2,
    Uv3 = 4,
}

/// <summary>Draws all graphics below it. One below another draws on its own only when it overrides the sorting.</summary>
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

    /// <summary>The topmost canvas above, or this one.</summary>
    public Canvas Root => Above?.Root ?? this;

    public bool IsRoot => Above is null;

    /// <summary>As with the four below, those of the root count; a nested canvas keeps its own for later.</summary>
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

    /// <summary>From the camera, in world units.</summary>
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

    /// <summary>Pixels of the screen for one canvas unit.</summary>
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

    /// <summary>Pixels of a sprite for 100 canvas units and one world unit alike.</summary>
    [Stored]
    public float PixelsPerUnit
    {
        get => Above?.PixelsPerUnit ?? _pixelsPerUnit;
        set => _pixelsPerUnit = value;
    }

    /// <summary>"Default" or "UI".</summary>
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

    /// <summary>A nested canvas has its own place in the drawing order.</summary>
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

    /// <summary>The camera that sees this canvas and turns screen points into points on it.</summary>
    /// <remarks>Without a live one of its own: in the world the main camera, else the topmost that sees its layer.</remarks>
    public Camera? EventCamera =>
        Camera is { Destroyed: false } own ? own : Mode == CanvasMode.World ? Camera.Main : Root.FindOverlayCamera();

    /// <summary>It and all canvases above are enabled, and its object is active.</summary>
    internal bool IsShown => IsUsable && (Above?.IsShown ?? true);

    /// <summary>The canvas that draws what belongs to this one.</summary>
    internal Canvas Surface => Above is { } above && !_overrideSorting ? above.Surface : this;

    private Canvas? Above => Transform.Parent is { Rect: { } rect } ? rect.Canvas : FindFrom(Transform.Parent);

    internal static Canvas? On(SceneObject target) => target.GetComponent<Canvas>() is { _removed: false } canvas ? canvas : null;

    /// <summary>The canvas on an object or the nearest above.</summary>
    internal static Canvas? FindFrom(Transform? transform)
    {
        for (; transform is not null; transform = transform.Parent)
            if (On(transform.SceneObject) is { } canvas)
                return canvas;
        return null;
    }

    internal override void OnAdded() => SceneObject.TellAncestorsChanged();

    protected internal override void OnEnabled()
    {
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
