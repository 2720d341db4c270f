using System.Numerics;

namespace Hearth;

/// <summary>Draws a mesh that is moved by bones. Mesh, bones and materials may be replaced at any time.</summary>
public sealed class SkinnedRenderer : Renderer
{
    /// <summary>The animator's object, if this part is directly below it: bones are in its space, and such parts share one pose.</summary>
    private Transform? _figure;

    [Stored] public Mesh? SharedMesh { get; set; }

    /// <summary>Bones by index in the mesh. A missing bone leaves its vertices at the renderer's object.</summary>
    [Stored] public Transform?[] Bones { get; set; } = [];

    [Stored] public Transform? RootBone { get; set; }

    /// <summary>Includes a margin, because limbs reach beyond the resting pose.</summary>
    public override Bounds Bounds
    {
        get
        {
            if (SharedMesh is not { } mesh)
                return new Bounds(Transform.Position, default);
            var size = mesh.Bounds.Size;
            var margin = Math.Max(size.X, Math.Max(size.Y, size.Z)) * 0.5f;
            var grown = new Bounds(mesh.Bounds.Center, size + new Vector3(margin));
            return grown.Transformed((mesh.BindPoses.Length > 0 ? _figure ?? Transform : Transform).LocalToWorld);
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
