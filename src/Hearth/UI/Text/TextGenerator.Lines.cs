/*
 * Turns the runs of a text into measured cells, cuts these into lines and stacks the lines around
 * the pivot. Measure, BreakLines and PlaceLines must run in this order, since each reads what the
 * one before left in _cells or _lines. Best fit repeats all three for every size it tries, so each
 * step starts afresh. The vertices are later filled from the same cells, lines and runs.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Measures the characters, breaks the text into lines and places these.</summary>
public sealed partial class TextGenerator
{
    /// <summary>Pixels by which a line may exceed the width, so that a text fits into its own preferred width.</summary>
    private const float Tolerance = 0.05f;

    private const int BlanksOfTab = 4;

    private readonly RichText _richText = new();
    private readonly List<TextRun> _runs = [];
    /// <summary>
    /// One cell per UTF-16 character of the text. The array only grows, so cells beyond the text's
    /// length are leftovers.
    /// </summary>
    private Cell[] _cells = new Cell[64];
    /// <summary>
    /// Set when a line had to be cut where no regular break was possible; best fit then rejects the
    /// size.
    /// </summary>
    private bool _brokeWord;

    /// <summary>A character's measures in the layout, in pixels.</summary>
    private struct Cell
    {
        /// <summary>
        /// Null for tags, control characters and the later characters of a cluster, which take no
        /// room.
        /// </summary>
        public Glyph? Glyph;
        public int Run;

        /// <summary>Font size in pixels per em.</summary>
        public float Size;

        /// <summary>Distance from the line's left end.</summary>
        public float Pen;

        /// <summary>
        /// Includes the kerning towards the next character, which is added when that one is
        /// measured.
        /// </summary>
        public float Advance;
    }

    private void Measure(float scale)
    {
        // Old cells need no copying, because the runs cover the text without gaps and so all cells
        // in use are rewritten.
        if (_cells.Length < _text.Length)
            _cells = new Cell[Math.Max(_text.Length, _cells.Length * 2)];
        var font = _settings.Font ?? Font.Default;
        for (var r = 0; r < _runs.Count; r++)
        {
            var run = _runs[r];
            var cut = font.Cut(run.Style);
            var size = run.Size * scale;
            for (var i = run.Start; i < run.End;)
            {
                var length = run.IsTag ? 1 : FontCut.ClusterLength(_text, i);
                ref var cell = ref _cells[i];
                cell = new Cell { Run = r, Size = size };
                if (!run.IsTag && !IsControl(_text[i]))
                    Measure(ref cell, cut, i, length);
                // The first character of a cluster carries the glyph; the others, such as the
                // second half of a surrogate pair, get no width but keep run and size.
                for (var rest = 1; rest < length; rest++)
                    _cells[i + rest] = new Cell { Run = r, Size = size };
                i += length;
            }
        }
    }

    private void Measure(ref Cell cell, FontCut cut, int at, int length)
    {
        var letter = _text[at];
        if (letter == '\t')
        {
            cell.Glyph = cut.Find(' ');
            cell.Advance = cell.Glyph.Advance * cell.Size * BlanksOfTab;
            return;
        }
        cell.Glyph = cut.Find(_text.AsSpan(at, length));
        cell.Advance = cell.Glyph.Advance * cell.Size;
        if (at == 0 || length > 1 || !IsKerned(letter) || !IsKerned(_text[at - 1]))
            return;
        ref var left = ref _cells[at - 1];
        // Kerning needs one run and one face on both sides. It widens the left character, which
        // moves this one when the pens are set.
        if (left.Run == cell.Run && left.Glyph?.Face == cell.Glyph.Face)
            left.Advance += cell.Glyph.Face.Kerning(_text[at - 1], letter) * cell.Size;
    }

    /// <summary>Whether a character is kerned; digits, most symbols and many scripts have fixed distances.</summary>
    private static bool IsKerned(char c) =>
        c is >= 'A' and <= 'Z' or >= 'a' and <= 'z' or >= '\u00C0' and <= '\u04FF' or >= '\u1E00' and <= '\u1FFF'
            or '.' or ',' or '\'' or '\u2019';

    private static bool IsControl(char c) => c < ' ' && c != '\t';

    /// <param name="room">Greatest width of a line, in pixels.</param>
    private void BreakLines(float room)
    {
        _lines.Clear();
        _brokeWord = false;
        var start = 0;
        while (true)
        {
            var end = FindLineEnd(start, room, out var width);
            AddLine(start, end, width);
            // A final line break gets an empty line after it: "a\n" yields 0 to 2, then 2 to 2,
            // where start equals end and the loop stops. An empty text stops at once with one
            // empty line.
            if (end >= _text.Length && (end == 0 || _text[^1] != '\n' || start == end))
                return;
            start = end;
        }
    }

    /// <summary>
    /// Takes as many characters as fit and returns the index after the last. With advances of 10
    /// and room for 25, "aa bb" breaks at 3 with width 20: the blank may stick out, and a wrapped
    /// line's width leaves it out.
    /// </summary>
    private int FindLineEnd(int start, float room, out float width)
    {
        var pen = 0f;
        var last = -1;
        var (breakAt, widthAtBreak) = (-1, 0f);
        var (blankEnd, widthAtBlank) = (-1, 0f);
        width = 0;
        for (var i = start; i < _text.Length; i++)
        {
            ref var cell = ref _cells[i];
            // Set for characters without a glyph too, as their vertices sit at the pen. Pens
            // written beyond a break are overwritten by the next line.
            cell.Pen = pen;
            var letter = _text[i];
            if (letter == '\n' && cell.Glyph is null && !_runs[cell.Run].IsTag)
            {
                width = pen;
                return i + 1;
            }
            if (cell.Glyph is null)
                continue;
            // Compares with the last character that has a glyph, so tags in between do not hinder
            // a break; they move to the next line.
            if (last >= 0 && LineBreaks.MayBreakBetween(_text[last], letter))
                (breakAt, widthAtBreak) = (last + 1, width);
            // Needs an earlier glyph in the line, so even a character wider than the room is
            // placed and the lines always advance.
            if (pen + cell.Advance > room + Tolerance && last >= 0 && !LineBreaks.IsBlank(letter))
            {
                if (breakAt < 0)
                {
                    _brokeWord = true;
                    (breakAt, widthAtBreak) = blankEnd > 0 ? (blankEnd, widthAtBlank) : (i, pen);
                }
                width = widthAtBreak;
                return breakAt;
            }
            pen += cell.Advance;
            if (!LineBreaks.IsBlank(letter))
                width = pen;
            // A no-break space serves only as a last resort, before a word is cut between letters.
            if (letter == LineBreaks.NoBreakSpace)
                (blankEnd, widthAtBlank) = (i + 1, pen);
            last = i + FontCut.ClusterLength(_text, i) - 1;
        }
        width = pen;
        return _text.Length;
    }

    private void AddLine(int start, int end, float width)
    {
        var font = _settings.Font ?? Font.Default;
        var size = start < end ? 0f : LastSize(start);
        for (var i = start; i < end; i++)
            size = Math.Max(size, _cells[i].Size);
        // Top and Bottom are still relative to the baseline here; PlaceLines replaces them with
        // positions.
        _lines.Add(new TextLine(start, end, 0, width, font.Ascent * size, -font.Descent * size, 0));
    }

    private float LastSize(int start) =>
        start > 0 ? _cells[start - 1].Size : FontSize * _settings.ScaleFactor;

    /// <summary>Stacks the lines and moves them to their place in the rectangle.</summary>
    private void PlaceLines()
    {
        var extent = _settings.Extent * _settings.ScaleFactor;
        _size = Vector2.Zero;
        for (var i = 0; i < _lines.Count; i++)
        {
            var height = HeightOf(i);
            // The first line stays even if it is too high; later ones that do not fit are dropped
            // and do not count in the size.
            if (_settings.CutOff && i > 0 && _size.Y + height > extent.Y + Tolerance)
            {
                _lines.RemoveRange(i, _lines.Count - i);
                break;
            }
            _size = new Vector2(Math.Max(_size.X, _lines[i].Width), _size.Y + height);
        }

        var corner = -extent * _settings.Pivot;
        // The anchor's row, 0 to 2 from the top, shares out the free height: with extent 100 and
        // text 40, the top lies 100, 70 or 40 above the lower edge.
        var top = corner.Y + _size.Y + (extent.Y - _size.Y) * (1 - (int)_settings.Anchor / 3 / 2f);
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            var height = HeightOf(i);
            // Baselines at whole pixels keep the letters sharp.
            var baseline = MathF.Round(top - line.Top - (height - (line.Top - line.Bottom)) / 2);
            // The anchor's column, 0 to 2, puts none, half or all of the free width on the left.
            var left = corner.X + (extent.X - line.Width) * ((int)_settings.Anchor % 3 / 2f);
            _lines[i] = line with { Left = left, Top = top, Bottom = top - height, Baseline = baseline };
            top -= height;
        }
    }

    /// <summary>
    /// Valid only until PlaceLines rewrites the line, whose Top and Bottom then include the
    /// spacing: 20 at spacing 1.5 gives 30, and a second reading would give 45.
    /// </summary>
    private float HeightOf(int line) => (_lines[line].Top - _lines[line].Bottom) * _settings.LineSpacing;
}
