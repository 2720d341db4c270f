using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <remarks>
/// Finds the widgets that steps name, and checks whether the player sees or touches them. A path is "Window:Child/Child",
/// and may add what the widget must show: ":Text:GOODS_PUT_ON".
/// </remarks>
public partial class GuideManager
{
    private readonly PointerEvent _probe = new();

    /// <summary>Paths already split; every check uses the same few.</summary>
    private readonly Dictionary<string, string[]> _partsOfPaths = [];

    public delegate void OnTouchedDelegate();

    /// <summary>Called when the first touch ends, wherever it was.</summary>
    public OnTouchedDelegate? OnTouched { get; set; }

    /// <summary>Objects that, with everything below them, never count as covering a widget. Scripts may add their own.</summary>
    public List<SceneObject> IgnoreRaycastSceneObjects { get; } = [];

    /// <summary>Null while its window is not shown.</summary>
    public SceneObject? GetWidgetByPath(string? path) =>
        PartsOf(path) is [var window, var children, ..] ? UIManager.Instance.GetWindow(window)?.FindWidgetByPath(children) : null;

    /// <summary>Whether a touch on the widget's middle would hit it, not counting <see cref="IgnoreRaycastSceneObjects"/>.</summary>
    public bool IsWidgetVisible(SceneObject? widget)
    {
        if (!widget.IsAlive() || widget.Transform.Rect is not { } rect || UIMainCtrl.MainCam is not { } camera)
            return false;

        IgnoreGuideWindow();
        var middle = camera.WorldToScreen(widget.Transform.PointToWorld(new Vector3(rect.Rect.Center, 0)));
        return IsHit(widget, WUIMath.GetRaycastObj(middle, _probe, IgnoreRaycastSceneObjects, excludeChildren: true));
    }

    public bool IsWidgetTouched(SceneObject? widget) => widget.IsAlive() && widget.Transform.Rect is not null
        && IsHit(widget, WUIMath.GetRaycastObj(new Vector3(Application.Input.PointerPosition, 0), _probe, null));

    /// <summary>Whether the widget shows what the path asks for; true when it asks for nothing.</summary>
    public bool MatchComponent(SceneObject? widget, string? path) => PartsOf(path) switch
    {
        { Length: < 3 } => true,
        [_, _, var kind, var value, ..] => widget.IsAlive() && Shows(widget, kind, value),
        _ => false,
    };

    /// <summary>Any ancestor counts, but not the widget itself.</summary>
    public bool IsParent(SceneObject? parentWidget, SceneObject? childWidget) =>
        parentWidget != childWidget && WUIMath.ContainWidget(parentWidget, childWidget);

    public void Update()
    {
        if (OnTouched is not null && Application.Input.Touches is [{ IsOver: true }, ..])
            OnTouched();
    }

    private static bool IsHit(SceneObject widget, SceneObject? hit) => WUIMath.ContainWidget(widget, hit) && widget.ActiveInHierarchy;

    private static bool Shows(SceneObject widget, string kind, string value) => kind switch
    {
        "Image" => widget.GetComponent<Image>()?.Sprite?.Name == value,
        "RawImage" => widget.GetComponent<RawImage>()?.Texture?.Name == value,
        "Text" => widget.GetComponent<Label>() is { } label && label.Text == TextHelper.GetConstText(value),
        "GoodsNameText" => uint.TryParse(value, out var goods)
            && widget.GetComponent<Label>() is { } label && label.Text == GoodsHelper.GetGoodsOriginalNameByTypeId(goods),
        _ => false,
    };

    private string[] PartsOf(string? path)
    {
        if (path is null)
            return [];
        return _partsOfPaths.TryGetValue(path, out var parts) ? parts : _partsOfPaths[path] = path.Split(':');
    }

    /// <summary>Keeps the current guide window among the ignored objects. Each map has a new one.</summary>
    private void IgnoreGuideWindow()
    {
        var ignored = IgnoreRaycastSceneObjects;
        for (var i = ignored.Count - 1; i >= 0; i--)
        {
            if (!ignored[i].IsAlive())
                ignored.RemoveAt(i);
            else if (ignored[i].Name == nameof(UIGuideWindow))
                return;
        }
        if (UIGuideWindow.Shown?.mUIObject is { } root)
            ignored.Add(root);
    }
}
