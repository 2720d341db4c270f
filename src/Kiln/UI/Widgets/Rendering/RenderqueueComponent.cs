using System.Numerics;
using Hearth;

/// <summary>Keeps effects and models in step with their window: they are sorted with its canvas, and may be clipped.</summary>
[ScriptVisible]
public class RenderqueueComponent : Behaviour
{
    /// <summary>The canvas to follow, unless <see cref="DependImage"/> has one. If null, <see cref="CanvasCom"/> provides the canvas.</summary>
    [Stored] public Canvas? targetPanel;
    [Stored] public CanvasqueueComponent? CanvasCom;
    [Stored] public Image? DependImage;

    /// <summary>Clips the effects; if null, they are not clipped.</summary>
    [Stored] public RectTransform? rect;

    /// <summary>Orders above the canvas; a negative number puts the effects behind it.</summary>
    [Stored] public int AddPanelOrder = 1;

    /// <summary>The values that were last applied.</summary>
    private (int Order, int Added, int Children, Vector4 Clip)? _applied;
    private Canvas? _canvas;
    private Canvas? _root;

    /// <summary>Setting it to -1 applies everything again in the next frame.</summary>
    public int LastIncreaseOrder
    {
        set => _applied = value == -1 ? null : _applied is { } old ? old with { Added = value } : null;
    }

    protected override void OnStart() => FindCanvas();

    protected override void OnUpdate()
    {
        FindCanvas();
        if (!_canvas.IsAlive())
            return;
        var now = (_canvas.SortingOrder, AddPanelOrder, Transform.ChildCount, rect.IsAlive() ? ClipValues.Of(rect) : default);
        if (_applied == now)
            return;
        _applied = now;
        Apply(_canvas);
    }

    protected override void OnDestroyed() => Leave();

    private void Apply(Canvas canvas)
    {
        var renderers = KilnEngine.Pool<Renderer>.List.New();
        SceneObject.GetComponentsInChildren(renderers, includeInactive: true);
        foreach (var renderer in renderers)
        {
            if (rect.IsAlive() && renderer.Material is { } material)
                ClipValues.Apply(material, rect);
            renderer.SortingLayer = canvas.SortingLayer;
            renderer.SortingOrder = canvas.SortingOrder + AddPanelOrder;
        }
        KilnEngine.Pool<Renderer>.List.Free(renderers);
    }

    /// <summary>Finds the canvas again, since the window's objects may have moved to another one.</summary>
    private void FindCanvas()
    {
        _canvas = DependImage.IsAlive() && DependImage.Canvas is { } own ? own
            : targetPanel.IsAlive() ? targetPanel
            : CanvasCom?.CurrentCanvas;
        var root = _canvas?.Root;
        if (root is null || root == _root)
            return;
        Leave();
        _root = root;
        root.SceneObject.GetOrAddComponent<RenderqueControler>().AddRenderqueComponent(SceneObject);
    }

    private void Leave()
    {
        if (_root.IsAlive())
            _root.GetComponent<RenderqueControler>()?.RemoveRenderqueComponent(SceneObject);
        _root = null;
    }
}
