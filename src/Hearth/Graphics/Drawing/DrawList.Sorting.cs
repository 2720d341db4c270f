using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Sorts the items by sorting layer, sorting order, queue, distance and place in the scene tree.</summary>
/// <remarks>If a camera draws canvases, all items between two canvases form a group with common depth: first everything
/// solid, then everything transparent in the order above.</remarks>
internal sealed partial class DrawList
{
    private readonly List<SortEntry> _order = [];
    private readonly List<long> _canvasRanks = [];
    private readonly Comparison<SortEntry> _compare;

    /// <summary>Combines sorting layer and order in one number.</summary>
    private static long Rank(string layer, int order) => ((long)SortingLayers.IndexOf(layer) << 32) + order - int.MinValue;

    private void AddCanvasEntry() =>
        _order.Add(new SortEntry { Group = _canvasRanks.Count * 2 - 1, Item = _items.Count - 1 });

    private void AddEntry(long rank, int distance)
    {
        ref var item = ref CollectionsMarshal.AsSpan(_items)[^1];
        var solid = item.Pass.Blend == BlendMode.None;
        var group = 0;
        if (_canvasRanks.Count > 0)
        {
            group = 2 * CanvasesUpTo(rank);
            if (solid)
                rank = -1;
        }
        _order.Add(new SortEntry
        {
            Group = group,
            Rank = rank,
            Queue = item.Material.RenderQueue,
            // Items that ignore depth would paint over the solid things of their queue, so they come first.
            Distance = !solid ? -distance : item.Pass.DepthTest ? Coarse(distance) : -1,
            Likeness = solid ? Likeness(item) : 0,
            Item = _items.Count - 1,
        });
    }

    private int CanvasesUpTo(long rank)
    {
        var count = 0;
        foreach (var canvas in _canvasRanks)
        {
            if (canvas <= rank)
                count++;
        }
        return count;
    }

    /// <summary>Distance in steps of 1/1024 unit, so that rounding does not shuffle items in one plane.</summary>
    private int Distance(Renderer renderer)
    {
        var away = renderer.Bounds.Center - _eye;
        var distance = _orthographic ? Vector3.Dot(away, _forward) : away.Length();
        return (int)Math.Clamp(distance * 1024, -1e9f, 1e9f);
    }

    /// <summary>Distance of solid things, near first, in doubling steps that keep equal meshes together.</summary>
    private static int Coarse(int distance) => BitOperations.Log2((uint)Math.Max(1, distance >> 12));

    /// <summary>Equal for items that may be drawn by one call.</summary>
    private static long Likeness(in DrawItem item) =>
        ((long)item.Pass.Number << 48) ^ ((long)((item.Source as Mesh)?.InstanceId ?? 0) << 20) ^ item.FirstIndex;

    private int Compare(SortEntry a, SortEntry b)
    {
        if (a.Group != b.Group)
            return a.Group.CompareTo(b.Group);
        if (a.Rank != b.Rank)
            return a.Rank.CompareTo(b.Rank);
        if (a.Queue != b.Queue)
            return a.Queue.CompareTo(b.Queue);
        if (a.Distance != b.Distance)
            return a.Distance.CompareTo(b.Distance);
        if (a.Likeness != b.Likeness)
            return a.Likeness.CompareTo(b.Likeness);
        return a.Likeness == 0 ? CompareInTree(a.Item, b.Item) : a.Item.CompareTo(b.Item);
    }

    private int CompareInTree(int a, int b)
    {
        var (first, second) = (_items[a].Renderer, _items[b].Renderer);
        if (first is null || second is null || first == second)
            return a.CompareTo(b);
        var order = TreeOrder.Compare(first.Transform, second.Transform);
        return order != 0 ? order : a.CompareTo(b);
    }

    private struct SortEntry
    {
        /// <summary>Odd for a canvas, even for the items between two canvases.</summary>
        public int Group;

        public int Queue;
        public long Rank;
        public int Distance;
        public int Item;
        public long Likeness;
    }
}
