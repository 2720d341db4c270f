using System.Numerics;
using Hearth;

namespace Tessel.Path;

/// <summary>Draws lines in an editor's view of the scene.</summary>
public interface IPathPen
{
    void DrawLine(Vector3 from, Vector3 to, Color color);

    void DrawWireCube(Vector3 center, float edge, Color color);

    void DrawWireSphere(Vector3 center, float radius, Color color);
}

public static partial class PathHelper
{
    private static readonly Color _lineColor = new(1, 0, 1);

    public static void DrawStraight(IReadOnlyList<PathNode> points, IPathPen pen) => Connect([.. points.Select(point => point.Position)], pen);

    public static void DrawCurved(IReadOnlyList<PathNode> points, IPathPen pen) => Connect(GetCurved(points), pen);

    private static void Connect(List<Vector3> places, IPathPen pen)
    {
        for (var i = 1; i < places.Count; i++)
            pen.DrawLine(places[i - 1], places[i], _lineColor);
    }
}

public partial class PathInfo
{
    // In multiples of a handle's size.
    private const float EndEdge = 0.7f * 1.5f, InnerRadius = 0.4f;

    private static readonly Color _endColor = new(1, 0, 0), _innerColor = new(0, 1, 0);

    /// <summary>Draws cubes at the ends, spheres between them, and a line through all. Only editors call it, never the game.</summary>
    public void OnDrawGizmos(IPathPen pen)
    {
        foreach (var (index, place) in Nodes.Select(node => node.Position).Index())
        {
            if (index == 0 || index == Nodes.Count - 1)
                pen.DrawWireCube(place, EndEdge * GetHandleSize(place), _endColor);
            else
                pen.DrawWireSphere(place, InnerRadius * GetHandleSize(place), _innerColor);
        }

        if (Smooth && Nodes.Count > 2)
            PathHelper.DrawCurved(Nodes, pen);
        else
            PathHelper.DrawStraight(Nodes, pen);
    }
}
