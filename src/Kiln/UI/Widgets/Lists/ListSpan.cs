using System.Numerics;

/// <summary>Which lines of a long list are seen, and which have objects. All lengths run along the way of scrolling.</summary>
internal sealed class ListSpan
{
    public bool IsVertical { get; set; }

    /// <summary>From one entry to the next.</summary>
    public Vector2 CellSize { get; set; }

    public float CellLength => LengthOf(CellSize);

    public float ViewLength { get; private set; }

    /// <summary>How far the list can scroll; 0 or below when all of it is seen.</summary>
    public float Hidden { get; private set; }

    public int Lines { get; private set; }

    /// <summary>Objects that the list wants.</summary>
    public int CellCount { get; private set; }

    /// <summary>Lines that have objects.</summary>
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

    /// <summary>No gap follows the last line.</summary>
    public Vector2 ContentSize(Vector2 viewport, Vector2 spacing)
    {
        var length = CellLength * Lines - LengthOf(spacing);
        Hidden = length - ViewLength;
        return IsVertical ? new Vector2(viewport.X, length) : new Vector2(length, viewport.Y);
    }

    /// <summary>From the content's upper left.</summary>
    public Vector2 PlaceOf(int index, int perLine)
    {
        var (line, place) = (index / perLine, index % perLine);
        return IsVertical ? new Vector2(CellSize.X * place, -CellSize.Y * line) : new Vector2(CellSize.X * line, -CellSize.Y * place);
    }

    /// <summary>Finds the lines that are seen after scrolling so far.</summary>
    public void Look(float distance)
    {
        FirstSeen = Math.Max((int)MathF.Ceiling(distance / CellLength) - 1, 0);
        LastSeen = Math.Min((int)MathF.Ceiling((ViewLength + distance) / CellLength) - 1, Lines - 1);
    }
}
