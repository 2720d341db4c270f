using System.Numerics;
using Hearth;

/// <summary>A text with small pictures, links and an outline.</summary>
/// <remarks>
/// "[s]" shows the picture of that tag, "【click=here】(bag)" the word "here", a click on which hands on "bag".
/// Blanks do not break lines.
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

    /// <summary>The text as it is shown; writing takes links and pictures.</summary>
    public override string Text
    {
        get => base.Text;
        set => OrginText = value;
    }

    /// <summary>The text as it was written, but for its blanks. Copies take this one, for its links.</summary>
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

    /// <summary>Works out what is shown.</summary>
    public void OnTextChange()
    {
        base.Text = UpdateReplacements(_orginText);
        // Other links may stand in the same words.
        MarkMeshDirty();
    }

    /// <summary>For scripts; what is shown always follows the text.</summary>
    public void CheckTextInit()
    {
    }

    /// <param name="scaleFactor">Pixels for one unit.</param>
    public float GetPreferredWidth(float scaleFactor) =>
        Generator.PreferredWidth(Text, SettingsFor(Vector2.Zero) with { ScaleFactor = scaleFactor }) / scaleFactor;

    public float GetPreferredHeight(float scaleFactor) =>
        Generator.PreferredHeight(Text, SettingsFor(new Vector2(Rect.Rect.Width, 0)) with { ScaleFactor = scaleFactor }) / scaleFactor;

    /// <summary>Shows the text only within a rectangle, as lists need it.</summary>
    /// <remarks>Others draw with the same material, so the text gets a copy. One without a material of its own is left to the list's mask.</remarks>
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

    /// <summary>Pictures are drawn by a second place in each vertex, which their canvas must hand on.</summary>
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
