namespace Hearth;

/// <summary>Holds the mesh that the renderer beside it draws.</summary>
public sealed class MeshHolder : Component
{
    [Stored] public Mesh? Mesh { get; set; }
}
