using System.Numerics;
using Hearth;

/// <summary>A text with small pictures, links and an outline.</summary>
/// <remarks>
/// "[s]" shows the picture with that tag; "【click=here】(bag)" shows the word "here", and a click on it reports "bag".
/// Spaces do not break lines.
/// </remarks>
[ScriptVisible]
public partial class EmojiText : Label
{
    private const char NoBreakSpace = '\u00A0';

    private string _orginText = "";
    private Material? _clippedMaterial;
    private bool _outline;
    private Color32 _outlineColor = new(0, 0, 0, 128);
    private Vector2 _outlineDistance = new(1.2f, -1.2f);

    /// <summary>The visible text. Links are read when it is set.</summary>
    public override string Text
    {
        get => base.Text;
        set => OrginText = value;
    }

    /// <summary>The text as it was set, except for its spaces. Stored, so that a copy of the object keeps the links.</summary>
    [Stored]
    public string OrginText
    {
        get => _orginText;
        private set
        {
            value = (value ?? "").Replace(' ', NoBreakSpace);
            if (_orginText == value)
                return;
            _orginText = value;
            OnTextChange();
        }
    }

    [Stored]
    public bool outline
    {
        get => _outline;
        set => Write(ref _outline, value);
    }

    [Stored]
    public Color32 OutlineEffectColor
    {
        get => _outlineColor;
        set => Write(ref _outlineColor, value);
    }

    /// <summary>In canvas units.</summary>
    [Stored]
    public Vector2 OutlineEffectDistance
    {
        get => _outlineDistance;
        set => Write(ref _outlineDistance, value);
    }

    /// <summary>Updates the visible text.</summary>
    public void OnTextChange()
    {
        base.Text = UpdateReplacements(_orginText);
        // The same words may now have other links.
        MarkMeshDirty();
    }

    /// <summary>Kept for scripts: the visible text is always up to date.</summary>
    public void CheckTextInit()
    {
    }

    /// <param name="scaleFactor">Pixels per unit.</param>
    public float GetPreferredWidth(float scaleFactor) =>
        Generator.PreferredWidth(Text, SettingsFor(Vector2.Zero) with { ScaleFactor = scaleFactor }) / scaleFactor;

    public float GetPreferredHeight(float scaleFactor) =>
        Generator.PreferredHeight(Text, SettingsFor(new Vector2(Rect.Rect.Width, 0)) with { ScaleFactor = scaleFactor }) / scaleFactor;

    /// <summary>Shows the text only within a rectangle, as lists require.</summary>
    /// <remarks>The text gets a copy of its shared material. With the default material, clipping is left to the list's mask.</remarks>
    public void setClip(RectTransform? rect)
    {
        if (!rect.IsAlive() || Material == Application.Rendering.InterfaceMaterial)
            return;
        if (Material != _clippedMaterial)
        {
            Destroy(_clippedMaterial);
            Material = _clippedMaterial = new Material(Material);
        }
        ClipValues.Apply(_clippedMaterial, rect);
    }

    /// <summary>Pictures are drawn with the second texture coordinates of each vertex, which the canvas must pass on.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (Canvas is { } canvas && canvas.Channels != VertexChannels.Uv1)
            canvas.Channels = VertexChannels.Uv1;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Destroy(_clippedMaterial);
    }

    private void Write<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkMeshDirty();
    }
}
