using System.Numerics;
using Hearth;

/// <summary>Creates the flat rectangle that shows a sprite in the world.</summary>
internal static class SpriteQuad
{
    /// <summary>Gives the object a rectangle that faces along -z and neither casts nor receives shadows.</summary>
    public static MeshRenderer AddTo(SceneObject owner, float width, float height)
    {
        var (x, y) = (width / 2, height / 2);
        var mesh = new Mesh
        {
            Positions = [new(-x, -y, 0), new(x, -y, 0), new(-x, y, 0), new(x, y, 0)],
            Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
            Uv = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)],
            Triangles = [0, 2, 1, 2, 3, 1],
        };
        mesh.Apply();
        owner.GetOrAddComponent<MeshHolder>().Mesh = mesh;
        var renderer = owner.GetOrAddComponent<MeshRenderer>();
        renderer.CastShadows = renderer.ReceiveShadows = false;
        return renderer;
    }
}
