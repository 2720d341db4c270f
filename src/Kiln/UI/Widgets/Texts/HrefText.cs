/*
 * Turns link markup into coloured words and reports clicks on them. Reading ShownText parses a
 * changed Text and stores each link's character range within the shown string. FillMesh then
 * converts those ranges into boxes from the vertices, and OnPointerClick searches the boxes. The
 * ranges fit only while the mesh holds four vertices for each character of the shown string,
 * including those of the colour tags.
 */
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Hearth;

/// <summary>A text with links, written as &lt;a href=name&gt;words&lt;/a&gt;.</summary>
[ScriptVisible]
public partial class HrefText : Label, IPointerClickHandler
{
    private const int CornersOfLetter = 4;

    [Stored] public Color hyperLinkColor = new(0, 0, 1);

    private readonly List<Link> _links = [];
    private readonly StringBuilder _output = new();
    private string? _source;
    private string _shown = "";

    /// <summary>A link's characters, and their boxes: one per line.</summary>
    private sealed record Link(int Start, int End, string Name)
    {
        public List<Rect> Boxes { get; } = [];
    }

    /// <summary>Raised with the name of a clicked link.</summary>
    [Stored] public UiEvent<string> onHrefClick { get; set; } = new();

    /// <summary>The text with coloured words in place of its links.</summary>
    protected override string ShownText
    {
        get
        {
            // _source starts as null, so the first read parses even an empty text.
            if (_source != Text)
                FindLinks(_source = Text);
            return _shown;
        }
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!Rect.ScreenToLocal(pointer.Position, pointer.PressCamera, out var point))
            return;
        foreach (var link in _links)
        {
            if (!link.Boxes.Exists(box => box.Contains(point)))
                continue;
            onHrefClick.Invoke(link.Name);
            return;
        }
    }

    protected override void FillMesh(UiMesh mesh)
    {
        // Vertices that are already in the mesh are skipped, so that index 0 is the first letter's
        // corner.
        var first = mesh.VertexCount;
        base.FillMesh(mesh);
        foreach (var link in _links)
            FindBoxes(link, mesh.Vertices[first..]);
    }

    private static void FindBoxes(Link link, ReadOnlySpan<UiVertex> letters)
    {
        link.Boxes.Clear();
        // The mesh may hold fewer letters than the string. A link that is partly missing gets
        // boxes for the rest, and one that is wholly missing gets none and cannot be clicked.
        var (from, to) = (link.Start * CornersOfLetter, Math.Min(link.End * CornersOfLetter, letters.Length));
        if (from >= to)
            return;
        var (min, max) = (letters[from].Position, letters[from].Position);
        for (var i = from; i < to; i++)
        {
            var corner = letters[i].Position;
            // A corner to the left of the whole current box closes it and opens another: after
            // corners from x = 80 to 100, one at x = 0 starts a new box.
            if (corner.X < min.X)
            {
                link.Boxes.Add(BoxOf(min, max));
                min = max = corner;
            }
            (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        }
        link.Boxes.Add(BoxOf(min, max));
    }

    private static Rect BoxOf(Vector3 min, Vector3 max) =>
        Hearth.Rect.FromMinMax(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));

    private void FindLinks(string text)
    {
        _links.Clear();
        _output.Clear();
        var color = zr.CommonTool.ColorToHex(hyperLinkColor);
        var end = 0;
        foreach (Match match in LinkPattern().Matches(text))
        {
            _output.Append(text, end, match.Index - end).Append($"<color=#{color}>");
            var words = match.Groups[2].Value;
            // Measured after the opening tag is appended, so the range counts the tag's characters
            // but covers only the words; End is exclusive.
            _links.Add(new Link(_output.Length, _output.Length + words.Length, match.Groups[1].Value));
            _output.Append(words).Append("</color>");
            end = match.Index + match.Length;
        }
        // Adds what follows the last link, or the whole text if there is none.
        _shown = _output.Append(text, end, text.Length - end).ToString();
    }

    [GeneratedRegex(@"<a href=([^>\n\s]+)>(.*?)(</a>)", RegexOptions.Singleline)]
    private static partial Regex LinkPattern();
}
