using System.Numerics;
using System.Text.RegularExpressions;
using Hearth;

/// <summary>Links: words in the text that report a value when they are clicked.</summary>
public partial class EmojiText : IPointerClickHandler
{
    public delegate void OnClickHref(string href);

    /// <summary>A link and its visible characters.</summary>
    [ScriptVisible]
    public record PosHerfTuple(int start, int end, string href);

    /// <summary>Called with the value of a clicked link.</summary>
    public OnClickHref? onClickHref;

    private readonly List<PosHerfTuple> _links = [];

    /// <summary>Positions of the links' characters, in local coordinates.</summary>
    private readonly List<(Rect Box, string Href)> _linkBoxes = [];

    /// <summary>Finds the links, and reduces each to its visible words.</summary>
    public string UpdateReplacements(string text)
    {
        _links.Clear();
        while (LinkPattern().IsMatch(text))
        {
            SetHrefReplacements(text);
            text = UpdateHrefReplacements(text);
        }
        return text;
    }

    /// <summary>Stores the first link of the text.</summary>
    public void SetHrefReplacements(string text)
    {
        if (LinkPattern().Match(text) is { Success: true } link)
            _links.Add(new PosHerfTuple(link.Index, link.Index + link.Groups[1].Length, link.Groups[2].Value));
    }

    /// <summary>Reduces the first link to its visible words.</summary>
    public string UpdateHrefReplacements(string text) => LinkPattern().Replace(text, "$1", 1);

    /// <summary>Returns the text without tags, and with only the visible words of its links.</summary>
    public string GetPurelyString(string text) => LinkPattern().Replace(TagPattern().Replace(text, ""), "$1");

    /// <summary>Returns the value of the link at a point; empty if there is none.</summary>
    public virtual string RaycastOnHrefs(Vector2 screenPoint, Camera? camera)
    {
        if (_linkBoxes.Count == 0 || !Rect.ScreenToLocal(screenPoint, camera, out var point))
            return "";
        foreach (var (box, href) in _linkBoxes)
            if (point.X >= box.X && point.X <= box.XMax && point.Y >= box.Y && point.Y <= box.YMax)
                return href;
        return "";
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (RaycastOnHrefs(pointer.Position, pointer.PressCamera) is { Length: > 0 } href)
            onClickHref?.Invoke(href);
    }

    /// <summary>Stores where a character of a link was drawn.</summary>
    private void NoteLink(int character, ReadOnlySpan<UiVertex> quad)
    {
        foreach (var link in _links)
        {
            if (character < link.start || character >= link.end)
                continue;
            var (min, max) = (quad[0].Position, quad[0].Position);
            foreach (ref readonly var corner in quad)
                (min, max) = (Vector3.Min(min, corner.Position), Vector3.Max(max, corner.Position));
            _linkBoxes.Add((Hearth.Rect.FromMinMax(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y)), link.href));
            return;
        }
    }

    [GeneratedRegex(@"【click=([^】]+)】\(([^】]+?)\)")]
    private static partial Regex LinkPattern();

    [GeneratedRegex("<.*?>")]
    private static partial Regex TagPattern();
}
