using System.Numerics;

namespace Hearth;

/// <summary>A tree of nested boxes around moving things, so that queries need to test only a few.</summary>
/// <remarks>Each box is a little larger than its thing, which can move inside it without a change to the tree.</remarks>
internal sealed class BoxTree<T> where T : class
{
    private const int None = -1;
    private const float Margin = 0.25f;

    private struct Node
    {
        public Vector3 Min;
        public Vector3 Max;
        public int Parent;
        public int Left;
        public int Right;

        /// <summary>Levels below this node; 0 for leaves.</summary>
        public int Height;

        public T? Item;
    }

    private Node[] _nodes = new Node[64];
    private int _root = None;
    private int _used;

    /// <summary>First of the free nodes; each has the next one as its parent.</summary>
    private int _free = None;

    /// <returns>The leaf's index, needed to move or remove the thing.</returns>
    public int Add(T item, in Bounds bounds)
    {
        var leaf = Take();
        ref var node = ref _nodes[leaf];
        node.Item = item;
        node.Left = node.Right = None;
        node.Height = 0;
        SetBox(ref node, bounds);
        Insert(leaf);
        return leaf;
    }

    public void Remove(int leaf)
    {
        Detach(leaf);
        Free(leaf);
    }

    public void Move(int leaf, in Bounds bounds)
    {
        ref var node = ref _nodes[leaf];
        if (Vector3.GreaterThanOrEqualAll(bounds.Min, node.Min) && Vector3.LessThanOrEqualAll(bounds.Max, node.Max))
            return;
        Detach(leaf);
        SetBox(ref _nodes[leaf], bounds);
        Insert(leaf);
    }

    /// <summary>Lists the things that may touch an area.</summary>
    public void Find(in Bounds area, List<T> found)
    {
        var (min, max) = (area.Min, area.Max);
        Span<int> waiting = stackalloc int[64];
        var count = 0;
        if (_root != None)
            waiting[count++] = _root;
        while (count > 0)
        {
            ref readonly var node = ref _nodes[waiting[--count]];
            if (Vector3.GreaterThanAny(node.Min, max) || Vector3.LessThanAny(node.Max, min))
                continue;
            if (node.Height == 0)
            {
                found.Add(node.Item!);
                continue;
            }
            waiting[count++] = node.Left;
            waiting[count++] = node.Right;
        }
    }

    /// <summary>Visits the things that a ray may hit, one by one; the caller shortens the ray with each hit.</summary>
    public Walk Along(in BoxRay ray) => new(this, ray);

    /// <summary>Visits the things whose boxes a ray hits.</summary>
    public ref struct Walk
    {
        private readonly BoxTree<T> _tree;
        private readonly BoxRay _ray;
        private Stack _waiting;
        private int _count;

        [System.Runtime.CompilerServices.InlineArray(64)]
        private struct Stack
        {
            private int _first;
        }

        internal Walk(BoxTree<T> tree, in BoxRay ray)
        {
            _tree = tree;
            _ray = ray;
            if (tree._root != None)
                _waiting[_count++] = tree._root;
        }

        public bool Next(float limit, out T item)
        {
            while (_count > 0)
            {
                ref readonly var node = ref _tree._nodes[_waiting[--_count]];
                if (!_ray.Meets(node.Min, node.Max, limit))
                    continue;
                if (node.Height == 0)
                {
                    item = node.Item!;
                    return true;
                }
                _waiting[_count++] = node.Left;
                _waiting[_count++] = node.Right;
            }
            item = null!;
            return false;
        }
    }

    private static void SetBox(ref Node node, in Bounds bounds)
    {
        node.Min = bounds.Min - new Vector3(Margin);
        node.Max = bounds.Max + new Vector3(Margin);
    }

    private int Take()
    {
        if (_free != None)
        {
            var index = _free;
            _free = _nodes[index].Parent;
            return index;
        }
        if (_used == _nodes.Length)
            Array.Resize(ref _nodes, _used * 2);
        return _used++;
    }

    private void Free(int index)
    {
        _nodes[index].Item = null;
        _nodes[index].Parent = _free;
        _free = index;
    }

    private void Insert(int leaf)
    {
        if (_root == None)
        {
            _root = leaf;
            _nodes[leaf].Parent = None;
            return;
        }
        var sibling = FindSibling(leaf);
        var parent = Take();
        var above = _nodes[sibling].Parent;
        _nodes[parent] = new Node { Parent = above, Left = sibling, Right = leaf };
        Replace(above, sibling, parent);
        _nodes[sibling].Parent = parent;
        _nodes[leaf].Parent = parent;
        Refit(parent);
    }

    private void Detach(int leaf)
    {
        var parent = _nodes[leaf].Parent;
        if (parent == None)
        {
            _root = None;
            return;
        }
        var sibling = _nodes[parent].Left == leaf ? _nodes[parent].Right : _nodes[parent].Left;
        var above = _nodes[parent].Parent;
        Replace(above, parent, sibling);
        _nodes[sibling].Parent = above;
        Free(parent);
        Refit(above);
    }

    private void Replace(int parent, int oldChild, int newChild)
    {
        if (parent == None)
            _root = newChild;
        else if (_nodes[parent].Left == oldChild)
            _nodes[parent].Left = newChild;
        else
            _nodes[parent].Right = newChild;
    }

    /// <summary>Finds the node next to which a new box adds the least surface.</summary>
    private int FindSibling(int leaf)
    {
        var index = _root;
        while (_nodes[index].Height > 0)
        {
            var node = _nodes[index];
            var whole = Surface(leaf, index);
            // Compares the cost of a new parent here with that of going down to a child.
            var here = 2 * whole;
            var growth = 2 * (whole - Surface(index, index));
            var left = growth + CostBelow(leaf, node.Left);
            var right = growth + CostBelow(leaf, node.Right);
            if (here < left && here < right)
                break;
            index = left < right ? node.Left : node.Right;
        }
        return index;
    }

    private float CostBelow(int leaf, int child) =>
        Surface(leaf, child) - (_nodes[child].Height == 0 ? 0 : Surface(child, child));

    private float Surface(int a, int b)
    {
        var size = Vector3.Max(_nodes[a].Max, _nodes[b].Max) - Vector3.Min(_nodes[a].Min, _nodes[b].Min);
        return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }

    /// <summary>Updates boxes and heights from here up to the root, and keeps the tree balanced.</summary>
    private void Refit(int index)
    {
        while (index != None)
        {
            index = Balance(index);
            Fit(index);
            index = _nodes[index].Parent;
        }
    }

    private void Fit(int index)
    {
        ref var node = ref _nodes[index];
        ref readonly var left = ref _nodes[node.Left];
        ref readonly var right = ref _nodes[node.Right];
        node.Min = Vector3.Min(left.Min, right.Min);
        node.Max = Vector3.Max(left.Max, right.Max);
        node.Height = 1 + Math.Max(left.Height, right.Height);
    }

    /// <summary>Lifts the child that is two levels deeper than the other.</summary>
    /// <returns>The node that is in this place afterwards.</returns>
    private int Balance(int index)
    {
        var node = _nodes[index];
        var lean = _nodes[node.Right].Height - _nodes[node.Left].Height;
        if (Math.Abs(lean) < 2)
            return index;
        var deep = lean > 0 ? node.Right : node.Left;
        var (a, b) = (_nodes[deep].Left, _nodes[deep].Right);
        var (deeper, other) = _nodes[a].Height > _nodes[b].Height ? (a, b) : (b, a);

        // The deep child takes this place; this node goes below it and gets the shallower grandchild.
        Replace(node.Parent, index, deep);
        _nodes[deep].Parent = node.Parent;
        _nodes[deep].Left = index;
        _nodes[deep].Right = deeper;
        _nodes[index].Parent = deep;
        if (lean > 0)
            _nodes[index].Right = other;
        else
            _nodes[index].Left = other;
        _nodes[other].Parent = index;
        Fit(index);
        return deep;
    }
}
