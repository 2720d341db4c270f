namespace Hearth;

/// <summary>Holds the mesh for the <see cref="MeshRenderer"/> on the same object.</summary>
public sealed class MeshHolder : Component
{
    [Stored]
    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            GetComponent<MeshRenderer>()?.NoteChange();
        }
    }
}
