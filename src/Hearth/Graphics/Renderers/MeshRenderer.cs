using System.Numerics;

namespace Hearth;

/// <summary>Draws the mesh of the <see cref="MeshHolder"/> on the same object.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>Each far mesh starts at this many times the distance of the one before.</summary>
    public const float FarStep = 2.5f;

    private MeshHolder? _holder;
    private bool _hasMoved;

    /// <summary>Increasingly coarse forms of the mesh, for greater distances from the camera.</summary>
    [Stored] public Mesh?[] FarMeshes { get; set; } = [];

    /// <summary>Distance at which the first far mesh starts, for graphics level 2 and scale 1.</summary>
    [Stored] public float FarFrom { get; set; }

    /// <summary>Greatest distance at which the mesh is drawn, for graphics level 2 and scale 1; 0 = unlimited.</summary>
    [Stored] public float Reach { get; set; }

    internal override Transform Space => Transform;

    internal override Bounds OwnBounds => Mesh?.Bounds ?? default;

    /// <summary>Most meshes belong to the scenery, which never moves.</summary>
    internal override bool Moves => _hasMoved;

    private Mesh? Mesh
    {
        get
        {
            if (!_holder.IsAlive())
                _holder = GetComponent<MeshHolder>();
            return _holder?.Mesh;
        }
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Transform.Moved += NoteMove;
    }

    protected internal override void OnDisabled()
    {
        Transform.Moved -= NoteMove;
        base.OnDisabled();
    }

    internal override bool IsInReachOf(Camera camera) => Mesh is not { } own || SeenFrom(camera.Transform.Position, own) is not null;

    internal override void AddTo(DrawList list)
    {
        if (Mesh is { } own && SeenFrom(list.Camera.Transform.Position, own) is { } mesh)
            list.Add(this, mesh, Transform.LocalToWorld);
    }

    private void NoteMove()
    {
        Transform.Moved -= NoteMove;
        _hasMoved = true;
        NoteChange();
    }

    private Mesh? SeenFrom(Vector3 eye, Mesh mesh)
    {
        if (Reach <= 0 && FarMeshes.Length == 0)
            return mesh;
        var pose = Transform.LocalToWorld;
        var scale = new Vector3(pose.M21, pose.M22, pose.M23).Length();
        var distance = Vector3.Distance(Vector3.Transform(mesh.Bounds.Center, pose), eye) / (scale * Application.Rendering.Quality.DetailRange);
        if (Reach > 0 && distance > Reach)
            return null;
        for (var (i, from) = (0, FarFrom); i < FarMeshes.Length && distance > from; i++, from *= FarStep)
            mesh = FarMeshes[i] ?? mesh;
        return mesh;
    }
}
