using System.Numerics;

namespace Hearth;

/// <summary>Draws a mesh that is moved by bones. Mesh, bones and materials may be replaced at any time.</summary>
public sealed class SkinnedRenderer : Renderer
{
    /// <summary>The animator's object, if the bounds move with it: the renderer is its child, and the bones are not below the renderer.</summary>
    private Transform? _figure;

    [Stored]
    public Mesh? SharedMesh
    {
        get;
        set
        {
            field = value;
            NoteChange();
        }
    }

    /// <summary>Bones by index in the mesh. A missing bone leaves its vertices at the renderer's object.</summary>
    [Stored] public Transform?[] Bones { get; set; } = [];

    [Stored] public Transform? RootBone { get; set; }

    internal override Transform Space => SharedMesh is { BindPoses.Length: > 0 } ? _figure ?? Transform : Transform;

    /// <summary>Includes a margin, because limbs reach beyond the resting pose.</summary>
    internal override Bounds OwnBounds
    {
        get
        {
            if (SharedMesh is not { Bounds: var resting })
                return default;
            var margin = Math.Max(resting.Size.X, Math.Max(resting.Size.Y, resting.Size.Z)) * 0.5f;
            return resting with { Size = resting.Size + new Vector3(margin) };
        }
    }

    internal override void OnAncestorsChanged()
    {
        base.OnAncestorsChanged();
        _figure = Transform.Parent == Animator?.Transform && RootBone?.IsBelow(Transform) != true ? Transform.Parent : null;
    }

    internal override void AddTo(DrawList list)
    {
        if (SharedMesh is not { } mesh)
            return;
        if (mesh.BindPoses.Length == 0)
            list.Add(this, mesh, Transform.LocalToWorld);
        else
            list.AddSkinned(this, mesh, Bones);
    }
}
