using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>A flat list of all active objects that one canvas draws, in drawing order, parents before children.</summary>
/// <remarks>It is rebuilt when the tree changes; moves only update the poses. As a crowd's name plates move in every frame,
/// an update visits all nodes, but reads few objects that have not moved.</remarks>
internal sealed class CanvasTree(Canvas canvas)
{
    private readonly List<Node> _nodes = [];
    private readonly List<(int Node, Vector3 Position, Quaternion Rotation, Vector3 Scale)> _plain = [];
    private readonly ClipArea _inheritedClip = new();
    private readonly List<int> _targets = [];
    private bool _targetsAreOld;

    public Span<Node> Nodes => CollectionsMarshal.AsSpan(_nodes);

    /// <summary>Indices of the nodes that the pointer can hit, in drawing order. Most canvases have few or none.</summary>
    public ReadOnlySpan<int> Targets
    {
        get
        {
            if (_targetsAreOld)
                FindTargets();
            return CollectionsMarshal.AsSpan(_targets);
        }
    }

    /// <summary>Alpha and clip from the groups and masks above this canvas.</summary>
    public float InheritedAlpha { get; set; } = 1;

    public Rect? InheritedClip
    {
        get => _inheritedClip.Rect;
        set => _inheritedClip.Rect = value;
    }

    public void Build()
    {
        _nodes.Clear();
        _plain.Clear();
        Add(canvas.Transform, -1, TakesHits(canvas));
        MarkTargets();
    }

    /// <summary>Call this when a graphic starts or stops to take hits.</summary>
    public void MarkTargets() => _targetsAreOld = true;

    /// <summary>Whether any object without a rectangle has moved. These do not report moves, so they are checked in every frame.</summary>
    public bool HasPlainObjectMoved()
    {
        foreach (var plain in _plain)
            if (Remember(plain.Node) != plain)
                return true;
        return false;
    }

    /// <summary>Call this when an object with a rectangle has moved. A further graphic on it has its own node after the first.</summary>
    public void MarkMoved(RectTransform rect)
    {
        var nodes = Nodes;
        for (var i = rect.CanvasNode; i < nodes.Length && nodes[i].Transform == rect.Transform; i++)
            nodes[i].HasMoved = true;
    }

    public void UpdatePoses()
    {
        var nodes = Nodes;
        foreach (ref var plain in CollectionsMarshal.AsSpan(_plain))
        {
            plain = Remember(plain.Node);
            nodes[plain.Node].HasMoved = true;
        }
        foreach (ref var node in nodes)
        {
            if (node.HasMoved || node.Parent < 0)
                node.OwnDrawOffset = node.Transform.Rect?.DrawOffset ?? Vector2.Zero;
            if (node.Parent < 0)
            {
                node.Pose.SetIdentity();
                node.Alpha = InheritedAlpha;
                node.DrawOffset = Vector3.Zero;
            }
            else
            {
                if (node.HasMoved)
                    node.Pose.TakeLocal(node.Transform);
                node.HasMoved = false;
                ref var parent = ref nodes[node.Parent];
                node.Pose.SetBelow(parent.Pose, node.Transform);
                node.Alpha = parent.Alpha;
                node.DrawOffset = parent.DrawOffset;
            }
            if (node.OwnDrawOffset != Vector2.Zero)
                node.DrawOffset += Vector3.TransformNormal(new Vector3(node.OwnDrawOffset, 0), node.Pose.Matrix);
            if (node.Group is { } group)
                node.Alpha *= group.Alpha;
            if (node.InnerClip != node.Clip)
                node.InnerClip.Rect = Intersect(node.Clip.Rect, node.Pose.BoxOf(node.Transform.Rect!.Rect));
            if (node.NestedCanvas is { } nested)
                TellNested(nested, node);
        }
    }

    private void FindTargets()
    {
        _targetsAreOld = false;
        _targets.Clear();
        var nodes = Nodes;
        for (var i = 0; i < nodes.Length; i++)
            if (nodes[i] is { TakesHits: true, Graphic.RaycastTarget: true })
                _targets.Add(i);
    }

    private static Rect Intersect(Rect? outer, Rect inner)
    {
        if (outer is not { } other)
            return inner;
        var min = Vector2.Max(other.Min, inner.Min);
        return Rect.FromMinMax(min, Vector2.Max(min, Vector2.Min(other.Max, inner.Max)));
    }

    private (int Node, Vector3 Position, Quaternion Rotation, Vector3 Scale) Remember(int node)
    {
        var transform = Nodes[node].Transform;
        return (node, transform.LocalPosition, transform.LocalRotation, transform.LocalScale);
    }

    private static bool TakesHits(Canvas canvas) => canvas.GetComponent<GraphicRaycaster>() is { IsUsable: true };

    private void Add(Transform transform, int parent, bool takesHits)
    {
        var first = _nodes.Count;
        AddNode(transform, parent, takesHits);
        if (transform.Rect is null)
            _plain.Add(Remember(first));
        AddComponents(transform.SceneObject, first);
        foreach (var child in transform.Children)
        {
            if (!child.SceneObject.ActiveInHierarchy)
                continue;
            var nested = Canvas.On(child.SceneObject);
            if (nested is null)
                Add(child, first, takesHits);
            else if (nested.Surface == nested)
                AddNode(child, first, takesHits: false, nested);
            else if (nested.Enabled)
                Add(child, first, TakesHits(nested));
        }
        CollectionsMarshal.AsSpan(_nodes)[first].End = _nodes.Count;
    }

    private void AddNode(Transform transform, int parent, bool takesHits, Canvas? nested = null)
    {
        var clip = parent < 0 ? _inheritedClip : Nodes[parent].InnerClip;
        if (parent >= 0)
            transform.Rect?.CanvasNode = _nodes.Count;
        _nodes.Add(new Node
        {
            Transform = transform,
            NestedCanvas = nested,
            Clip = clip,
            InnerClip = clip,
            Parent = parent,
            End = _nodes.Count + 1,
            TakesHits = takesHits,
            HasMoved = true,
        });
    }

    /// <summary>Adds an object's components. A second graphic on an object gets its own node after the first.</summary>
    private void AddComponents(SceneObject owner, int index)
    {
        var components = owner.Components;
        for (var i = 0; i < components.Count; i++)
        {
            ref var node = ref CollectionsMarshal.AsSpan(_nodes)[index];
            switch (components[i])
            {
                case Graphic { IsUsable: true } graphic when node.Graphic is null:
                    node.Graphic = graphic;
                    break;
                case Graphic { IsUsable: true } graphic:
                    var more = node with { Graphic = graphic, ShapeMask = null, Group = null, InnerClip = node.Clip, End = _nodes.Count + 1 };
                    _nodes.Add(more);
                    break;
                case CanvasGroup { Enabled: true } group:
                    node.Group = group;
                    break;
                case RectMask { Enabled: true }:
                    node.InnerClip = new ClipArea();
                    break;
                case ShapeMask { IsUsable: true } mask:
                    node.ShapeMask = mask;
                    node.InnerClip = new ClipArea();
                    break;
            }
        }
    }

    private static void TellNested(Canvas nested, in Node node)
    {
        Rect? clip = null;
        if (node.Clip.Rect is { } outer && Matrix4x4.Invert(node.Pose.Matrix, out var inverse))
            clip = CanvasPose.BoxOf(outer, inverse);
        nested.Inherit(node.Alpha, clip);
    }

    internal struct Node
    {
        public Transform Transform;
        public Graphic? Graphic;
        public CanvasGroup? Group;
        public ShapeMask? ShapeMask;

        /// <summary>A nested canvas that draws itself; its tree is not part of this one.</summary>
        public Canvas? NestedCanvas;

        /// <summary>Clip from the masks above this node. <see cref="InnerClip"/> also includes its own mask, for the nodes below.</summary>
        public ClipArea Clip;

        public ClipArea InnerClip;

        public int Parent;

        /// <summary>Index after the last node below this one.</summary>
        public int End;

        public float Alpha;

        /// <summary>Whether the nearest canvas has a raycaster.</summary>
        public bool TakesHits;

        /// <summary>Whether the object has moved relative to its parent, or is drawn at another offset, since the last update.</summary>
        public bool HasMoved;

        /// <summary>Offset that only affects drawing, not hits. <see cref="OwnDrawOffset"/> is this object's own part of it.</summary>
        public Vector3 DrawOffset;

        public Vector2 OwnDrawOffset;
        public CanvasPose Pose;
    }

    /// <summary>The part of the canvas that masks leave visible; null = all. Shared by all nodes below the same masks.</summary>
    internal sealed class ClipArea
    {
        public Rect? Rect { get; set; }
    }
}
