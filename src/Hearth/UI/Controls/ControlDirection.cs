namespace Hearth;

/// <summary>Way in which the value of a slider or scroll bar grows; the numbers are those of templates.</summary>
public enum ControlDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}

/// <summary>Turns directions into axes and back.</summary>
internal static class ControlDirections
{
    /// <summary>0 = along the width, 1 = along the height.</summary>
    public static int Axis(this ControlDirection direction) => (int)direction / 2;

    /// <summary>A fraction from the left or bottom, for one in the direction; and the other way round.</summary>
    public static float Place(this ControlDirection direction, float fraction) =>
        direction is ControlDirection.RightToLeft or ControlDirection.TopToBottom ? 1 - fraction : fraction;
}
