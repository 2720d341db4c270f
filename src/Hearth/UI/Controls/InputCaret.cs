/*
 * Lays out the input field's text with the settings and size of the label it covers, and converts
 * between character indices and horizontal positions. Show stores text, caret and anchor and marks
 * the mesh dirty; FillMesh later builds the quads from them. IndexAt searches the text last given
 * to Show and CaretX reads the latest layout, so Show has to come first.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Draws caret and selection over the text of an input field, and finds characters by position.</summary>
internal sealed class InputCaret : Graphic
{
    private const float Width = 1.5f;

    private static readonly Color32 _selection = new(0x2F, 0x4F, 0x93, 90);

    private readonly TextGenerator _layout = new();
    private Label _label = null!;
    private string _text = "";
    private int _caret;
    private int _anchor;
    private float _scale = 1;

    /// <summary>Distance of the caret from the text's pivot, in units.</summary>
    public float CaretX => _layout.PenAt(_caret) / _scale;

    public static InputCaret Create(Label label)
    {
        var owner = new SceneObject("Caret", label.Transform) { Layer = label.SceneObject.Layer };
        var caret = owner.AddComponent<InputCaret>();
        caret._label = label;
        caret.RaycastTarget = false;
        // Full stretch and the label's own pivot give both rectangles the same local coordinates,
        // so pen positions need no offset.
        caret.Rect.AnchorMin = Vector2.Zero;
        caret.Rect.AnchorMax = Vector2.One;
        caret.Rect.SizeDelta = Vector2.Zero;
        caret.Rect.Pivot = label.Rect.Pivot;
        return caret;
    }

    public void Show(string text, int caret, int anchor)
    {
        (_text, _caret, _anchor) = (text, caret, anchor);
        LayOut();
        MarkMeshDirty();
    }

    /// <summary>Index of the gap between letters nearest to a position; never splits a letter from its marks.</summary>
    public int IndexAt(float x)
    {
        LayOut();
        var index = 0;
        // On equal distances the earlier gap stays: with gaps at 0, 10 and 20 units, both x = 14
        // and x = 15 give the gap at 10. An empty text gives 0.
        for (var i = 0; i < _text.Length;)
        {
            i += FontCut.ClusterLength(_text, i);
            if (MathF.Abs(_layout.PenAt(i) / _scale - x) < MathF.Abs(_layout.PenAt(index) / _scale - x))
                index = i;
        }
        return index;
    }

    protected override void FillMesh(UiMesh mesh)
    {
        LayOut();
        if (_layout.Lines.Count == 0)
            return;
        var line = _layout.Lines[0];
        var (bottom, height) = (line.Bottom / _scale, (line.Top - line.Bottom) / _scale);
        var (from, to) = (_layout.PenAt(Math.Min(_caret, _anchor)) / _scale, _layout.PenAt(Math.Max(_caret, _anchor)) / _scale);
        if (to > from)
            mesh.AddQuad(new Rect(from, bottom, to - from, height), _selection, default);
        mesh.AddQuad(new Rect(CaretX - Width / 2, bottom, Width, height), _label.Color, default);
    }

    private void LayOut()
    {
        // Pen positions and line edges are divided by this scale to get units, so it is read
        // together with each new layout.
        _scale = _label.PixelsPerUnit;
        _layout.Run(_text, _label.SettingsFor(_label.Rect.Rect.Size));
    }
}
