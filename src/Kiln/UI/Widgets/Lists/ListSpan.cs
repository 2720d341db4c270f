using System.Numerics;

/// <summary>Knows which lines of a long list are visible, and which have objects. All lengths are in the scrolling direction.</summary>
internal sealed class ListSpan
{
    public bool IsVertical { get; set; }

    /// <summary>Distance from one entry to the next.</summary>
    public Vector2 CellSize { get; set; }

    public float CellLength => LengthOf(CellSize);

    public float ViewLength { get; private set; }

    /// <summary>How far the list can scroll; 0 or less if all of it is visible.</summary>
    public float Hidden { get; private set; }

    public int Lines { get; private set; }

    /// <summary>Number of objects that the list needs.</summary>
    public int CellCount { get; private set; }

    /// <summary>First line with objects.</summary>
    public int First { get; set; }
    public int Last { get; set; }

    public int FirstSeen { get; private set; }
    public int LastSeen { get; private set; }

    public float LengthOf(Vector2 size) => IsVertical ? size.Y : size.X;

    public void Measure(Vector2 viewport, int count, int perLine, int leastCells)
    {
        ViewLength = LengthOf(viewport);
        Lines = (count + perLine - 1) / perLine;
        var seen = (int)MathF.Ceiling(ViewLength / CellLength);
        var held = Math.Max(Math.Min(seen + 1, Lines), (leastCells + perLine - 1) / perLine);
        CellCount = held * perLine;
        (First, Last) = (0, held - 1);
        (FirstSeen, LastSeen) = (0, Math.Min(seen, Lines) - 1);
    }

    /// <summary>The content's size, without a gap after the last line.</summary>
    public Vector2 ContentSize(Vector2 viewport, Vector2 spacing)
    {
        var length = CellLength * Lines - LengthOf(spacing);
        Hidden = length - ViewLength;
        return IsVertical ? new Vector2(viewport.X, length) : new Vector2(length, viewport.Y);
    }

    /// <summary>An entry's position from the content's upper left.</summary>
    public Vector2 PlaceOf(int index, int perLine)
    {
        var (line, place) = (index / perLine, index % perLine);
        return IsVertical ? new Vector2(CellSize.X * place, -CellSize.Y * line) : new Vector2(CellSize.X * line, -CellSize.Y * place);
    }

    /// <summary>Finds the lines that are visible after scrolling this far.</summary>
    public void Look(float distance)
    {
        FirstSeen = Math.Max((int)MathF.Ceiling(distance / CellLength) - 1, 0);
        LastSeen = Math.Min((int)MathF.Ceiling((ViewLength + distance) / CellLength) - 1, Lines - 1);
    }
}
