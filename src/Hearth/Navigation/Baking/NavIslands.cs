/*
 * Takes unwanted pieces out of the walkable floors by setting their entries in the shared Areas to
 * None. Remove scans for floors not yet seen, Collect gathers the linked piece around each, and
 * HoldsAny compares a large enough piece with the starting points. Run it after Shrink, whose
 * removed floors separate pieces here.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Removes pieces that are too small to matter, or out of reach of the starting points, if there are any.</summary>
internal static class NavIslands
{
    public static void Remove(FloorField floors, SolidField solids, IReadOnlyList<Vector3> starts, NavMeshSettings settings)
    {
        // Turns an area into a number of floors: with the defaults, 4 / (0.25 * 0.25) = 64.
        var least = settings.SmallestIsland / (settings.CellSize * settings.CellSize);
        var seen = new bool[floors.Count];
        var island = new List<int>();
        for (var first = 0; first < floors.Count; first++)
        {
            if (seen[first] || floors.Areas[first] == FloorField.None)
                continue;
            Collect(floors, first, seen, island);
            if (island.Count >= least && (starts.Count == 0 || HoldsAny(floors, solids, island, starts, settings)))
                continue;
            foreach (var floor in island)
                floors.Areas[floor] = FloorField.None;
        }
    }

    private static void Collect(FloorField floors, int first, bool[] seen, List<int> island)
    {
        island.Clear();
        island.Add(first);
        seen[first] = true;
        // The list doubles as the queue and grows during the loop, so foreach would throw here.
        for (var i = 0; i < island.Count; i++)
        {
            for (var side = 0; side < FloorField.Sides.Length; side++)
            {
                var next = floors.LinkOf(island[i], side);
                if (next == FloorField.None || seen[next] || floors.Areas[next] == FloorField.None)
                    continue;
                // Marked on adding, not on visiting, so that a floor reached from two sides enters
                // once.
                seen[next] = true;
                island.Add(next);
            }
        }
    }

    private static bool HoldsAny(
        FloorField floors, SolidField solids, List<int> island, IReadOnlyList<Vector3> starts, NavMeshSettings settings)
    {
        foreach (var floor in island)
        {
            var (x, z) = floors.CellOf(floor);
            var place = solids.PlaceOf(x + 0.5f, z + 0.5f, floors.HeightOf(floor));
            foreach (var start in starts)
            {
                // Starts may be a cell off sideways and an agent's height off vertically.
                var offset = Vector3.Abs(start - place);
                if (offset.X <= settings.CellSize && offset.Z <= settings.CellSize && offset.Y <= settings.AgentHeight)
                    return true;
            }
        }
        return false;
    }
}
