namespace Hearth;

/// <summary>Room between the edges of a group and its content.</summary>
public record struct Padding(int Left, int Right, int Top, int Bottom)
{
    [Stored] public int Left { get; set; } = Left;

    [Stored] public int Right { get; set; } = Right;

    [Stored] public int Top { get; set; } = Top;

    [Stored] public int Bottom { get; set; } = Bottom;

    public readonly int Horizontal => Left + Right;

    public readonly int Vertical => Top + Bottom;
}
