using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>A flat list of all active objects that one canvas draws, in drawing order, parents before children.</summary>
/// <remarks>It is rebuilt when the tree changes; moves only update the poses.</remarks>
internal sealed class CanvasTree(Canvas canvas)
{
    private readonly List<Node> _nodes = [];
    private readonly List<(Transform Transform, Vector3 Position, Quaternion Rotation, Vector3 Scale)> _plain = [];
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

    public Rect? InheritedClip { get; set; }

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
        foreach (var (transform, position, rotation, scale) in _plain)
            if (transform.LocalPosition != position || transform.LocalRotation != rotation || transform.LocalScale != scale)
                return true;
        return false;
    }

    public void UpdatePoses()
    {
        foreach (ref var plain in CollectionsMarshal.AsSpan(_plain))
            plain = Remember(plain.Transform);
        var nodes = Nodes;
        for (var i = 0; i < nodes.Length; i++)
        {
            if (i + Prefetch.Lead < nodes.Length)
                Prefetch.Of(nodes[i + Prefetch.Lead].Transform);
            ref var node = ref nodes[i];
            if (node.Parent < 0)
            {
                node.Pose.SetIdentity();
                node.Alpha = InheritedAlpha;
                node.Clip = InheritedClip;
                node.DrawOffset = Vector3.Zero;
            }
            else
            {
                ref var parent = ref nodes[node.Parent];
                node.Pose.SetBelow(parent.Pose, node.Transform);
                node.Alpha = parent.Alpha;
                node.Clip = parent.InnerClip;
                node.DrawOffset = parent.DrawOffset;
            }
            if (node.Transform.Rect is { } rect && rect.DrawOffset != Vector2.Zero)
                node.DrawOffset += Vector3.TransformNormal(new Vector3(rect.DrawOffset, 0), node.Pose.Matrix);
            if (node.Group is { Enabled: true } group)
                node.Alpha *= group.Alpha;
            var masks = node.Mask is { Enabled: true } || node.ShapeMask is not null;
            node.InnerClip = masks ? Intersect(node.Clip, node.Pose.BoxOf(node.Transform.Rect!.Rect)) : node.Clip;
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

    private static (Transform, Vector3, Quaternion, Vector3) Remember(Transform transform) =>
        (transform, transform.LocalPosition, transform.LocalRotation, transform.LocalScale);

    private static bool TakesHits(Canvas canvas) => canvas.GetComponent<GraphicRaycaster>() is { IsUsable: true };

    private void Add(Transform transform, int parent, bool takesHits)
    {
        var first = _nodes.Count;
        _nodes.Add(new Node { Transform = transform, Parent = parent, TakesHits = takesHits });
        if (transform.Rect is null)
            _plain.Add(Remember(transform));
        AddComponents(transform.SceneObject, first);
        foreach (var child in transform.Children)
        {
            if (!child.SceneObject.ActiveInHierarchy)
                continue;
            var nested = Canvas.On(child.SceneObject);
            if (nested is null)
                Add(child, first, takesHits);
            else if (nested.Surface == nested)
                AddNested(child, first, nested);
            else if (nested.Enabled)
                Add(child, first, TakesHits(nested));
        }
        CollectionsMarshal.AsSpan(_nodes)[first].End = _nodes.Count;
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
                    var more = node with { Graphic = graphic, Mask = null, ShapeMask = null, Group = null, End = _nodes.Count + 1 };
                    _nodes.Add(more);
                    break;
                case CanvasGroup group:
                    node.Group = group;
                    break;
                case RectMask mask:
                    node.Mask = mask;
                    break;
                case ShapeMask { IsUsable: true } mask:
                    node.ShapeMask = mask;
                    break;
            }
        }
    }

    private void AddNested(Transform child, int parent, Canvas nested) =>
        _nodes.Add(new Node { Transform = child, Parent = parent, NestedCanvas = nested, End = _nodes.Count + 1 });

    private static void TellNested(Canvas nested, in Node node)
    {
        Rect? clip = null;
        if (node.Clip is { } outer && Matrix4x4.Invert(node.Pose.Matrix, out var inverse))
            clip = CanvasPose.BoxOf(outer, inverse);
        nested.Inherit(node.Alpha, clip);
    }

    internal struct Node
    {
        public Transform Transform;
        public Graphic? Graphic;
        public CanvasGroup? Group;
        public RectMask? Mask;
        public ShapeMask? ShapeMask;

        /// <summary>A nested canvas that draws itself; its tree is not part of this one.</summary>
        public Canvas? NestedCanvas;

        public int Parent;

        /// <summary>Index after the last node below this one.</summary>
        public int End;

        /// <summary>Whether the nearest canvas has a raycaster.</summary>
        public bool TakesHits;

        public CanvasPose Pose;

        /// <summary>Offset that only affects drawing, not hits.</summary>
        public Vector3 DrawOffset;

        public float Alpha;

        /// <summary>Clip from the masks above this node; the next one also includes its own mask, for the nodes below.</summary>
        public Rect? Clip;

        public Rect? InnerClip;
    }
}
