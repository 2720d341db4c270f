using System.Numerics;
using System.Text.RegularExpressions;
using Hearth;

/// <summary>Keeps its object's text within a size: its layout stops growing, and the text ends in three dots.</summary>
[ScriptVisible]
public partial class LayoutMaxSize : Behaviour
{
    private const string ColorEnd = "</color>";

    /// <summary>The layout group that contains the text.</summary>
    [Stored] public LinearLayoutGroup? layOutGroup;
    [Stored] public float maxPreferredWidth = 140;
    [Stored] public float maxPreferredHeight = 56;

    /// <summary>0 disables the component.</summary>
    [Stored] public int TotalLeght;

    /// <summary>The unshortened text.</summary>
    public string? OriginalText;

    private readonly TextGenerator _layout = new();
    private Label? _text;

    /// <summary>The last text, the space for it, and the result.</summary>
    private (string Original, Vector2 Room, string Shown)? _last;

    /// <summary>Called each frame, and whenever the owner has set another text.</summary>
    public void ReCalculateText()
    {
        if (!_text.IsAlive() || TotalLeght == 0 || !layOutGroup.IsAlive() || maxPreferredWidth == 0 || maxPreferredHeight == 0)
            return;
        Limit(0, _text.PreferredWidth, maxPreferredWidth);
        Limit(1, _text.PreferredHeight, maxPreferredHeight);
        var room = new Vector2(maxPreferredWidth, maxPreferredHeight);
        if (OriginalText is null || _last is { } last && last == (OriginalText, room, _text.Text))
            return;
        var fitted = Fit(OriginalText, room);
        _text.Text = _text is EmojiText emoji ? emoji.GenerateEmojiCache(fitted) : fitted;
        _last = (OriginalText, room, _text.Text);
    }

    protected override void OnCreated() => _text = GetComponent<Label>();

    protected override void OnUpdate() => ReCalculateText();

    /// <summary>Fixes a dimension that the layout would otherwise make too large.</summary>
    private void Limit(int axis, float wanted, float most)
    {
        if (wanted == most)
            return;
        var fits = wanted < most;
        if (axis == 0)
            layOutGroup!.ControlsChildWidth = fits;
        else
            layOutGroup!.ControlsChildHeight = fits;
        if (fits || Transform.Rect is not { } rect)
            return;
        var size = rect.SizeDelta;
        size[axis] = most;
        rect.SizeDelta = size;
    }

    private string Fit(string text, Vector2 room)
    {
        _layout.Run(text, _text!.SettingsFor(room) with { CutOff = true });
        return _layout.VisibleCharacters >= text.Length ? text : Shorten(text[.._layout.VisibleCharacters]) + "...";
    }

    /// <summary>Removes the start of each colour tag after the last closed one, and half an emoji tag at the end.</summary>
    private static string Shorten(string cut)
    {
        var end = cut.LastIndexOf(ColorEnd, StringComparison.Ordinal);
        if (end >= 0)
        {
            end += ColorEnd.Length;
            cut = cut[..end] + OpenColor().Replace(cut[end..], "");
        }
        if (cut.EndsWith('['))
            cut = cut[..^1];
        if (cut.Length >= 2 && cut[^2] == '[')
            cut = cut[..^2];
        return cut;
    }

    [GeneratedRegex(@"<color=#(\w*)")]
    private static partial Regex OpenColor();
}
