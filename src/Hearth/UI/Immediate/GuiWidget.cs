/*
 * Wraps the scene objects of one immediate-mode control: a rectangle, a text label and, except for
 * plain labels, a coloured ground. The factory methods add what each kind needs, such as a button
 * or an input field. In each frame Show or Edit activates the widget and overwrites its place,
 * style and text, while Hide switches it off. Clicks and typed text arrive between those calls and
 * are kept here until the caller asks for them.
 */
using System.Numerics;

namespace Hearth;

/// <summary>One label, box, button or text field of <see cref="Gui"/>, reused in every frame.</summary>
internal sealed class GuiWidget
{
    private const int UsualFontSize = 15;
    private const float Padding = 6;

    private static readonly Color _sheetColor = new(0.1f, 0.1f, 0.13f, 0.82f), _controlColor = new(0.24f, 0.23f, 0.29f, 0.95f);

    private readonly RectTransform _rect;
    private readonly Label _label;
    private readonly Image? _ground;
    /// <summary>
    /// Only Field sets this, so Edit must not be called on widgets of another kind.
    /// </summary>
    private InputField? _field;
    /// <summary>
    /// Text that the last Edit returned, which tells a change by the caller from typing by the
    /// user.
    /// </summary>
    private string _lastText = "";
    private int _clickedInFrame = -1;

    private GuiWidget(string name, Transform parent, Color? ground)
    {
        _rect = Filling(name, parent);
        // Anchors and pivot all lie at the parent's upper left corner, so Place can use the
        // position directly and SizeDelta is the full size.
        _rect.AnchorMin = _rect.AnchorMax = _rect.Pivot = Vector2.UnitY;
        if (ground is { } color)
        {
            _ground = _rect.SceneObject.AddComponent<Image>();
            _ground.Color = color;
        }
        _label = Filling("Text", _rect.Transform, ground is null ? 0 : Padding).SceneObject.AddComponent<Label>();
        _label.RichText = _label.Wrap = _label.RaycastTarget = false;
    }

    /// <summary>Creates a label; its dark outline makes it readable on any background.</summary>
    public static GuiWidget Label(Transform parent)
    {
        var widget = new GuiWidget("Label", parent, null);
        widget._label.SceneObject.AddComponent<Outline>().Color = Color.Black;
        return widget;
    }

    public static GuiWidget Box(Transform parent)
    {
        var widget = new GuiWidget("Box", parent, _sheetColor);
        widget._label.Wrap = true;
        return widget;
    }

    public static GuiWidget Button(Transform parent)
    {
        var widget = new GuiWidget("Button", parent, _controlColor);
        // Storing the frame number means that a click needs no reset: WasClicked turns false by
        // itself once the frame count moves on.
        widget._rect.SceneObject.AddComponent<Button>().Clicked.Add(() => widget._clickedInFrame = Application.Clock.FrameCount);
        return widget;
    }

    public static GuiWidget Field(Transform parent)
    {
        var widget = new GuiWidget("Field", parent, _controlColor);
        widget._rect.SceneObject.AddComponent<RectMask>();
        widget._field = widget._rect.SceneObject.AddComponent<InputField>();
        widget._field.TextLabel = widget._label;
        return widget;
    }

    /// <summary>Creates an object as large as its parent, minus a margin on the left and right.</summary>
    public static RectTransform Filling(string name, Transform parent, float margin = 0)
    {
        var rect = new SceneObject(name, parent) { Layer = Layers.Gui }.AddComponent<RectTransform>();
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(margin, 0), new Vector2(-margin, 0));
        return rect;
    }

    public void Show(Rect place, string text, GuiStyle style)
    {
        Place(place, style);
        _label.Text = text;
    }

    public void Hide() => _rect.SceneObject.SetActive(false);

    public bool HoldsPresses
    {
        // A label has no ground, so setting this does nothing there.
        set => _ground?.RaycastTarget = value;
    }

    public bool WasClicked => _clickedInFrame == Application.Clock.FrameCount;

    public string Edit(Rect place, string text, GuiStyle style, bool focus)
    {
        Place(place, style);
        // Compares with the last returned text, not with the field's current one, so that typing
        // survives. If Edit returned "ab" and the user has made it "abc", a caller that passes
        // "ab" again gets "abc" back.
        if (text != _lastText)
            _field!.Text = text;
        if (focus)
            EventSystem.Current?.Selected = _rect.SceneObject;
        return _lastText = _field!.Text;
    }

    private void Place(Rect place, GuiStyle style)
    {
        // The widget may have been hidden at the end of an earlier frame.
        _rect.SceneObject.SetActive(true);
        (_rect.AnchoredPosition, _rect.SizeDelta) = (new Vector2(place.X, -place.Y), place.Size);
        (_label.Color, _label.Anchor) = (style.Color, style.Anchor);
        _label.FontSize = style.FontSize > 0 ? style.FontSize : UsualFontSize;
    }
}
