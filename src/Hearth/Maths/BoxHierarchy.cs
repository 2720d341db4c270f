using System.Numerics;

namespace Hearth;

/// <summary>A tree of nested boxes around things that never move, built once.</summary>
internal sealed class BoxHierarchy
{
    /// <summary>Stack size for a search that pushes both children of every node it opens.</summary>
    public const int StackSize = 64;

    private const int MostInLeaf = 4;

    /// <summary>Below this depth, nodes are split into equal halves, so that the search's stack is always large enough.</summary>
    private const int MostUnevenSplits = 36;

    /// <param name="First">For a leaf, its first place in <see cref="Order"/>; else the index of the second child. The
    /// first child follows its parent.</param>
    /// <param name="Count">Number of things in a leaf; else 0.</param>
    public readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count)
    {
        public bool Touches(Vector3 min, Vector3 max) =>
            Vector3.LessThanOrEqualAll(Min, max) && Vector3.GreaterThanOrEqualAll(Max, min);
    }

    /// <param name="boxes">At least one box.</param>
    public BoxHierarchy(ReadOnlySpan<Bounds> boxes)
    {
        Order = new int[boxes.Length];
        for (var i = 0; i < Order.Length; i++)
            Order[i] = i;
        var nodes = new List<Node>();
        Build(nodes, boxes, 0, Order.Length, 0);
        Nodes = nodes.ToArray();
    }

    /// <summary>All nodes; the first is the root.</summary>
    public Node[] Nodes { get; }

    /// <summary>Indices of the things, sorted so that each leaf's are together.</summary>
    public int[] Order { get; }

    public Bounds Bounds => Bounds.FromMinMax(Nodes[0].Min, Nodes[0].Max);

    private void Build(List<Node> nodes, ReadOnlySpan<Bounds> boxes, int first, int count, int depth)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var (lowest, highest) = (min, max);
        foreach (var index in Order.AsSpan(first, count))
        {
            var box = boxes[index];
            (min, max) = (Vector3.Min(min, box.Min), Vector3.Max(max, box.Max));
            (lowest, highest) = (Vector3.Min(lowest, box.Center), Vector3.Max(highest, box.Center));
        }
        var place = nodes.Count;
        nodes.Add(new Node(min, max, first, count));
        if (count <= MostInLeaf)
            return;
        var half = depth < MostUnevenSplits ? Split(boxes, first, count, lowest, highest) : count / 2;
        Build(nodes, boxes, first, half, depth + 1);
        nodes[place] = new Node(min, max, nodes.Count, 0);
        Build(nodes, boxes, first + half, count - half, depth + 1);
    }

    /// <summary>Moves the things in the lower half of the longest side to the front.</summary>
    private int Split(ReadOnlySpan<Bounds> boxes, int first, int count, Vector3 lowest, Vector3 highest)
    {
        var size = highest - lowest;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var middle = (lowest[axis] + highest[axis]) * 0.5f;
        var part = Order.AsSpan(first, count);
        var lower = 0;
        for (var i = 0; i < part.Length; i++)
        {
            if (boxes[part[i]].Center[axis] >= middle)
                continue;
            (part[i], part[lower]) = (part[lower], part[i]);
            lower++;
        }
        // Things in one spot cannot be split by place, so they are split by number.
        return lower == 0 || lower == count ? count / 2 : lower;
    }
}
