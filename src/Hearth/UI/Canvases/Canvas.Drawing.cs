using System.Numerics;

namespace Hearth;

/// <summary>Updates the tree, poses and mesh of a canvas, each only after a change.</summary>
public sealed partial class Canvas : ICanvasDrawing
{
    private readonly CanvasMesh _mesh = new();
    private CanvasTree? _tree;
    private bool _treeIsOld = true;
    private bool _posesAreOld = true;
    private bool _meshIsOld = true;
    private bool _isRegistered;

    /// <summary>Everything that this canvas draws, in drawing order and up to date.</summary>
    internal CanvasTree Tree
    {
        get
        {
            // A nested canvas gets its alpha and clip from the canvas above.
            if (Above is { } above)
                _ = above.Surface.Tree;
            else
                Inherit(CanvasGroup.AlphaAbove(Transform), null);
            var tree = UnplacedTree;
            if (_posesAreOld || tree.HasPlainObjectMoved())
            {
                _posesAreOld = false;
                _meshIsOld = true;
                tree.UpdatePoses();
            }
            return tree;
        }
    }

    /// <summary>Whether any graphic on this canvas takes hits.</summary>
    internal bool HasTargets => UnplacedTree.Targets.Length > 0;

    Camera? ICanvasDrawing.OnlyCamera => Mode == CanvasMode.World ? null : EventCamera;

    SceneObject ICanvasDrawing.LayerOwner => Root.SceneObject;

    Matrix4x4 ICanvasDrawing.LocalToWorld => Transform.LocalToWorld;

    int ICanvasDrawing.Version => Filled().Version;

    ReadOnlySpan<UiVertex> ICanvasDrawing.Vertices => Filled().Vertices;

    ReadOnlySpan<int> ICanvasDrawing.Indices => Filled().Indices;

    ReadOnlySpan<CanvasBatch> ICanvasDrawing.Batches => Filled().Batches;

    /// <summary>Call this when an object was added, removed, reordered, or switched on or off.</summary>
    internal void MarkTree() => _treeIsOld = true;

    /// <summary>Call this when a size, alpha or clip has changed.</summary>
    internal void MarkPoses() => _posesAreOld = true;

    /// <summary>Call this when an object of the tree has moved.</summary>
    internal void MarkMoved(RectTransform rect)
    {
        _tree?.MarkMoved(rect);
        MarkPoses();
    }

    /// <summary>Called when the canvas moves. Its mesh moves along, but the canvas above may have to place or clip it again.</summary>
    internal void OnMoved()
    {
        if (Above?.Surface is not { } surface)
            return;
        surface._tree?.MarkMoved(Transform.Rect!);
        if (!_overrideSorting || _tree?.InheritedClip is not null)
            surface.MarkPoses();
    }

    /// <summary>Call this when a graphic starts or stops to take hits.</summary>
    internal void MarkTargets() => _tree?.MarkTargets();

    /// <summary>Call this when the look of a graphic has changed, but neither its place nor its size.</summary>
    internal void MarkMesh() => _meshIsOld = true;

    /// <summary>Sets the alpha and clip that come from the canvas above.</summary>
    internal void Inherit(float alpha, Rect? clip)
    {
        _tree ??= new CanvasTree(this);
        if (_tree.InheritedAlpha == alpha && _tree.InheritedClip == clip)
            return;
        _tree.InheritedAlpha = alpha;
        _tree.InheritedClip = clip;
        MarkPoses();
    }

    /// <summary>Shows or hides the canvas, and updates its mesh.</summary>
    internal void Refresh()
    {
        var shown = IsShown && Surface == this;
        if (shown != _isRegistered)
        {
            _isRegistered = shown;
            if (shown)
                Application.Rendering.Add(this);
            else
                Application.Rendering.Remove(this);
        }
        if (!shown)
            return;
        _ = Tree;
        if (Application.Rendering.Draws)
            Filled();
    }

    /// <summary>The tree with the right objects, but perhaps outdated poses.</summary>
    private CanvasTree UnplacedTree
    {
        get
        {
            _tree ??= new CanvasTree(this);
            if (_treeIsOld)
            {
                (_treeIsOld, _posesAreOld) = (false, true);
                _tree.Build();
            }
            return _tree;
        }
    }

    /// <summary>The mesh, filled again if it was outdated.</summary>
    private CanvasMesh Filled()
    {
        if (_meshIsOld && _tree is not null)
            _mesh.Fill(_tree, this);
        _meshIsOld = false;
        return _mesh;
    }
}
