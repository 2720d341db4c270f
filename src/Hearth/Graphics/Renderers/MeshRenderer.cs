namespace Hearth;

/// <summary>Draws the mesh of the holder beside it at the object's pose.</summary>
public sealed class MeshRenderer : Renderer
{
    private MeshHolder? _holder;

    public override Bounds Bounds =>
        Mesh is { } mesh ? mesh.Bounds.Transformed(Transform.LocalToWorld) : new Bounds(Transform.Position, default);

    private Mesh? Mesh
    {
        get
        {
            if (!_holder.IsAlive())
                _holder = GetComponent<MeshHolder>();
            return _holder?.Mesh;
        }
    }

    internal override void AddTo(DrawList list)
    {
        if (Mesh is { } mesh)
            list.Add(this, mesh, Transform.LocalToWorld);
    }
}
