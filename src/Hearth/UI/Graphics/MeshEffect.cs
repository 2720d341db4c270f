namespace Hearth;

/// <summary>Changes the finished meshes of the graphics on its object. Several effects run in the order of the components.</summary>
public abstract class MeshEffect : UiBehaviour
{
    /// <summary>May change, add or replace vertices and triangles.</summary>
    public abstract void Modify(UiMesh mesh);

    /// <summary>Makes the graphics on this object fill their meshes again.</summary>
    public void MarkMeshDirty()
    {
        var components = SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            (components[i] as Graphic)?.MarkMeshDirty();
    }

    protected internal override void OnEnabled() => MarkMeshDirty();

    protected internal override void OnDisabled() => MarkMeshDirty();
}
