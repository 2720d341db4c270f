namespace Hearth;

/// <summary>Way in which the value of a slider or scroll bar grows; the numbers are those of templates.</summary>
public enum ControlDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}

/// <summary>What sliders and scroll bars share: a track along which fractions run from 0 to 1 in the direction.</summary>
internal static class ControlDirections
{
    /// <summary>Finds the pointer on a track; false without one, or when the pointer does not see it.</summary>
    public static bool TryRead(this ControlDirection direction, RectTransform? track, PointerEvent pointer, out float fraction)
    {
        fraction = 0;
        if (track is null || !pointer.FindOn(track, out var point))
            return false;
        var axis = direction.Axis();
        var length = track.Rect.Size[axis];
        if (length <= 0)
            return false;
        fraction = direction.Place(Math.Clamp((point[axis] - track.Rect.Min[axis]) / length, 0, 1));
        return true;
    }

    /// <summary>Anchors an object to the part of its track between two fractions.</summary>
    public static void Stretch(this ControlDirection direction, RectTransform rect, float from, float to)
    {
        var axis = direction.Axis();
        (from, to) = (direction.Place(from), direction.Place(to));
        var (min, max) = (rect.AnchorMin, rect.AnchorMax);
        (min[axis], max[axis]) = (Math.Min(from, to), Math.Max(from, to));
        (rect.AnchorMin, rect.AnchorMax) = (min, max);
    }

    /// <summary>0 = along the width, 1 = along the height.</summary>
    private static int Axis(this ControlDirection direction) => (int)direction / 2;

    /// <summary>A fraction from the left or bottom, for one in the direction; and the other way round.</summary>
    private static float Place(this ControlDirection direction, float fraction) =>
        direction is ControlDirection.RightToLeft or ControlDirection.TopToBottom ? 1 - fraction : fraction;
}
