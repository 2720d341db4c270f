using System.Numerics;
using System.Runtime.InteropServices;
using Hearth;

/// <summary>Draws letters with their outline, and pictures in the space of their tags.</summary>
public partial class EmojiText
{
    /// <summary>Number of a tag's characters whose space the picture takes.</summary>
    private const int RoomOfEmoji = 3;

    /// <summary>Share of a picture that is cut off at each edge, so that its neighbours do not show.</summary>
    private const float Inset = 0.03125f * 0.5f;

    private readonly UiVertex[] _quad = new UiVertex[4];
    private readonly List<UiVertex> _letters = [];

    /// <summary>Follows the lines while the mesh is filled. A picture that moves to the next line shifts the rest of that line.</summary>
    private struct LineWalk(float bottom)
    {
        private float _bottom = bottom;

        /// <summary>Subtracted from each position on the current line; negative, since the letters move right.</summary>
        public float Shift { get; private set; }

        public float NextShift { private get; set; }

        public void ComeTo(Span<UiVertex> letters, int first)
        {
            if (letters[first].Position.Y >= _bottom)
                return;
            _bottom = letters[first + 3].Position.Y;
            (Shift, NextShift) = (NextShift, 0);
        }
    }

    protected override void FillMesh(UiMesh mesh)
    {
        FindEmoji();
        _linkBoxes.Clear();
        IgnoresNewGlyphPicture = true;
        Generator.Run(Text, SettingsFor(Rect.Rect.Size));
        IgnoresNewGlyphPicture = false;

        _letters.Clear();
        _letters.AddRange(Generator.Vertices);
        var letters = CollectionsMarshal.AsSpan(_letters);
        var line = new LineWalk(letters.Length > 3 ? letters[3].Position.Y : 0);
        var scale = 1 / PixelsPerUnit;
        for (var i = 0; i < letters.Length;)
        {
            if (_emoji.TryGetValue(i / 4, out var emoji))
            {
                // The layout has cut the text off inside the tag.
                if (i + emoji.len * 4 > letters.Length)
                    return;
                AddEmoji(mesh, letters, i, ref line, emoji, scale);
                i += emoji.len * 4;
            }
            else
            {
                AddLetter(mesh, letters, i, ref line, scale);
                i += 4;
            }
        }
    }

    private void AddLetter(UiMesh mesh, Span<UiVertex> letters, int first, ref LineWalk line, float scale)
    {
        line.ComeTo(letters, first);
        for (var i = 0; i < 4; i++)
        {
            _quad[i] = letters[first + i];
            _quad[i].Position = (_quad[i].Position - new Vector3(line.Shift, 0, 0)) * scale;
        }
        // Tags and line breaks have no size.
        if (_quad[0].Position.X == _quad[1].Position.X)
            return;
        if (_outline)
            ApplyOutlineVertexs(mesh, _quad);
        mesh.AddQuad(_quad);
        NoteLink(first / 4, _quad);
    }

    private void AddEmoji(UiMesh mesh, Span<UiVertex> letters, int first, ref LineWalk line, EmojiInfo emoji, float scale)
    {
        line.ComeTo(letters, first);
        var room = PlaceEmoji(letters, first, ref line, emoji.len);

        // Makes the picture a square in the middle of its space.
        var excess = _quad[2].Position.X - _quad[3].Position.X - (_quad[2].Position.Y - _quad[1].Position.Y);
        _quad[1].Position.X -= excess;
        _quad[2].Position.X -= excess;
        var shift = (room - (_quad[1].Position.X - _quad[0].Position.X)) / 2 - line.Shift;
        for (var i = 0; i < 4; i++)
            _quad[i].Position = (_quad[i].Position + new Vector3(shift, 0, 0)) * scale;

        PaintEmoji(emoji);
        mesh.AddQuad(_quad);
        NoteLink(first / 4, _quad);
    }

    /// <summary>Finds the position of a picture, whose tag may be split between two lines.</summary>
    /// <returns>Width of the picture's space.</returns>
    private float PlaceEmoji(Span<UiVertex> letters, int first, ref LineWalk line, int length)
    {
        var before = CountBeforeBreak(letters, first, length);
        var after = length - before;
        if (after > 0 && (after > before || first + 4 * length >= letters.Length))
        {
            // The picture moves to the next line, whose rest makes space for it.
            TakeCorners(letters, first + 4 * before);
            line.NextShift = -Width(letters, first, before);
        }
        else
        {
            TakeCorners(letters, first);
        }
        return before >= RoomOfEmoji
            ? Width(letters, first, RoomOfEmoji)
            : Width(letters, first, before) + Width(letters, first + 4 * before, RoomOfEmoji - before);
    }

    /// <summary>The number of a tag's characters on its first line.</summary>
    private static int CountBeforeBreak(Span<UiVertex> letters, int first, int length)
    {
        var bottom = letters[first + 3].Position.Y;
        var count = length;
        while (count > 1 && letters[first + 4 * (count - 1)].Position.Y <= bottom)
            count--;
        return count;
    }

    /// <summary>The width of some characters on one line.</summary>
    private static float Width(Span<UiVertex> letters, int first, int count) =>
        letters[first + 4 * (count - 1) + 1].Position.X - letters[first].Position.X;

    /// <summary>Takes the corners anticlockwise from the lower left.</summary>
    private void TakeCorners(Span<UiVertex> letters, int first)
    {
        for (var i = 0; i < 4; i++)
            _quad[i] = letters[first + 3 - i];
    }

    /// <summary>The shader reads the picture from the second coordinates; the colour only identifies the picture.</summary>
    private void PaintEmoji(EmojiInfo emoji)
    {
        var inset = emoji.size * Inset;
        var (low, high) = (new Vector2(emoji.x + inset, emoji.y + inset), new Vector2(emoji.x, emoji.y) + new Vector2(emoji.size - inset));
        var middle = (low + high) / 2;
        var color = new Color32((byte)(middle.X * 255), (byte)(middle.Y * 255), 0, 255);
        ReadOnlySpan<Vector2> places = [low, new Vector2(high.X, low.Y), high, new Vector2(low.X, high.Y)];
        for (var i = 0; i < 4; i++)
        {
            _quad[i].Uv1 = new Vector4(places[i], 0, 0);
            _quad[i].Color = color;
        }
    }

    /// <summary>Draws four copies of a letter behind it.</summary>
    public void ApplyOutlineVertexs(UiMesh mesh, ReadOnlySpan<UiVertex> quad)
    {
        var (x, y) = (_outlineDistance.X, _outlineDistance.Y);
        CalcShadowVertexs(mesh, quad, x, y);
        CalcShadowVertexs(mesh, quad, x, -y);
        CalcShadowVertexs(mesh, quad, -x, y);
        CalcShadowVertexs(mesh, quad, -x, -y);
    }

    private void CalcShadowVertexs(UiMesh mesh, ReadOnlySpan<UiVertex> quad, float x, float y)
    {
        Span<UiVertex> copy = [quad[0], quad[1], quad[2], quad[3]];
        foreach (ref var corner in copy)
        {
            corner.Position += new Vector3(x, y, 0);
            corner.Color = _outlineColor with { A = (byte)(corner.Color.A * _outlineColor.A / 255) };
        }
        mesh.AddQuad(copy);
    }
}
