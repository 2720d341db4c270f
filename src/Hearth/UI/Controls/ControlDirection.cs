namespace Hearth;

/// <summary>Direction in which the value of a slider or scroll bar grows; templates store the numbers.</summary>
public enum ControlDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}

/// <summary>Functions shared by sliders and scroll bars, for a track with fractions from 0 to 1 along a direction.</summary>
internal static class ControlDirections
{
    /// <summary>Finds the pointer's fraction on a track; false without a visible track.</summary>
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

    /// <summary>Anchors a rectangle to the part of its track between two fractions.</summary>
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

    /// <summary>Converts a fraction along the direction to one from the left or bottom, and back.</summary>
    private static float Place(this ControlDirection direction, float fraction) =>
        direction is ControlDirection.RightToLeft or ControlDirection.TopToBottom ? 1 - fraction : fraction;
}
