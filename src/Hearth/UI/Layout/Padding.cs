namespace Hearth;

/// <summary>Space between the edges of a group and its content.</summary>
public record struct Padding(
    [property: Stored] int Left, [property: Stored] int Right, [property: Stored] int Top, [property: Stored] int Bottom)
{
    public readonly int Horizontal => Left + Right;

    public readonly int Vertical => Top + Bottom;
}
