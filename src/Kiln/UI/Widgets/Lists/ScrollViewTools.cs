/*
 * Gives scrolling widgets common arithmetic and shortcuts as stateless methods; the horizontal
 * flag lets one widget serve both directions.
 */
using System.Numerics;
using Hearth;

/// <summary>Helpers that lists and pagers share.</summary>
internal static class ScrollViewTools
{
    public static readonly Vector2 TopLeft = new(0, 1);

    /// <summary>Finds the scroll view on the widget's object; disables the widget if there is none.</summary>
    public static ScrollView? RequireScrollView(this Behaviour widget)
    {
        if (widget.GetComponent<ScrollView>() is { } scroll)
            return scroll;
        // The caller gets null along with a disabled widget, so it still has to check the result.
        Log.Warning($"{widget.GetType()} requires {typeof(ScrollView)} on a parent object in order to work");
        widget.Enabled = false;
        return null;
    }

    public static void PinAt(this RectTransform rect, Vector2 point) => rect.AnchorMin = rect.AnchorMax = rect.Pivot = point;

    public static Vector3 WorldCentre(this RectTransform rect)
    {
        // Corners 0 and 2 are diagonally opposite, so their mean is the centre wherever the pivot
        // is.
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return (corners[0] + corners[2]) / 2;
    }

    public static float PositionAlong(this ScrollView scroll, bool horizontal) =>
        horizontal ? scroll.HorizontalPosition : scroll.VerticalPosition;

    public static void MoveAlong(this ScrollView scroll, bool horizontal, float position)
    {
        if (horizontal)
            scroll.HorizontalPosition = position;
        else
            scroll.VerticalPosition = position;
    }

    /// <summary>
    /// The child count is read at the call, but children are fetched and filtered during
    /// enumeration, so removing some meanwhile leaves the last indexes invalid.
    /// </summary>
    public static IEnumerable<Transform> ActiveChildren(this Transform parent) =>
        Enumerable.Range(0, parent.ChildCount).Select(parent.GetChild).Where(child => child.SceneObject.ActiveSelf);

    /// <summary>A page's scroll position; pages are spread evenly from 0 to 1.</summary>
    public static float PagePosition(int page, int count) => count > 1 ? page / (count - 1f) : 0;

    /// <summary>
    /// The share is held at the ends: from 2 to 6, a share of 1.5 gives 6, not 8.
    /// </summary>
    public static float Ease(float from, float to, float share) => float.Lerp(from, to, Math.Clamp(share, 0, 1));
}
