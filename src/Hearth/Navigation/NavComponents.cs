/*
 * Answers reachability by giving joined polygons the same label, so that a query is one
 * comparison. Number floods the mesh across shared edges, and its labels are kept until AreJoined
 * is asked about other excluded areas. The labels and the stack are shared state, so calls on one
 * instance must not overlap.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Knows which polygons can be reached from each other while some areas are closed.</summary>
internal sealed class NavComponents(NavMesh mesh)
{
    private readonly int[] _component = new int[mesh.PolygonCount];
    private readonly Stack<int> _open = new();
    private int _excludedAreas = -1;

    public bool AreJoined(int a, int b, int excludedAreas)
    {
        if (excludedAreas != _excludedAreas)
            Number(excludedAreas);
        return _component[a] == _component[b];
    }

    /// <summary>Finds the reachable polygon nearest to a point, and the nearest place on it.</summary>
    public int FindNearest(int from, Vector3 point, out Vector3 nearest)
    {
        // Uses the labels of the latest AreJoined call, so that must come first, with the areas
        // meant here.
        var (found, best) = (from, float.MaxValue);
        nearest = default;
        for (var polygon = 0; polygon < _component.Length; polygon++)
        {
            if (_component[polygon] != _component[from])
                continue;
            var place = mesh.NearestOn(polygon, point);
            var distance = Vector3.DistanceSquared(place, point);
            if (distance < best)
                (found, nearest, best) = (polygon, place, distance);
        }
        return found;
    }

    private void Number(int excludedAreas)
    {
        _excludedAreas = excludedAreas;
        // Polygons in excluded areas keep this value.
        Array.Fill(_component, NavMesh.None);
        for (var first = 0; first < _component.Length; first++)
        {
            if (_component[first] != NavMesh.None || !mesh.Exists(first, excludedAreas))
                continue;
            // The label is the index of the polygon where the flood starts.
            _component[first] = first;
            _open.Push(first);
            while (_open.TryPop(out var polygon))
            {
                for (var edge = 0; edge < mesh.CornersOf(polygon).Length; edge++)
                {
                    var next = mesh.NeighbourOf(polygon, edge);
                    // Exists is asked first, because the neighbour can be None, which is no index.
                    if (!mesh.Exists(next, excludedAreas) || _component[next] != NavMesh.None)
                        continue;
                    // Labelled when pushed, not when popped, so no polygon enters the stack twice.
                    _component[next] = first;
                    _open.Push(next);
                }
            }
        }
    }
}
