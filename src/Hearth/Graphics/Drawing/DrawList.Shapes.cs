using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Builds the shapes that are made anew for each camera: ribbons and squares.</summary>
internal sealed partial class DrawList
{
    private readonly List<MeshVertex> _shapeVertices = [];
    private readonly List<int> _shapeIndices = [];
    private int _shapeStart;

    public ReadOnlySpan<MeshVertex> ShapeVertices => CollectionsMarshal.AsSpan(_shapeVertices);

    public ReadOnlySpan<int> ShapeIndices => CollectionsMarshal.AsSpan(_shapeIndices);

    /// <summary>Unit direction from the camera, or from its plane, towards a point.</summary>
    public Vector3 Towards(Vector3 point) => _orthographic ? _forward : Vector3.Normalize(point - _eye);

    public void BeginShape() => _shapeStart = _shapeIndices.Count;

    /// <summary>Ends the shape made of all squares and ribbons since <see cref="BeginShape"/>.</summary>
    public void EndShape(Renderer renderer)
    {
        var pose = AddPose(Matrix4x4.Identity, -1, renderer.SceneObject.Layer);
        for (var i = 0; i < renderer.MaterialCount; i++)
            AddItem(renderer, i, null, _shapeStart, _shapeIndices.Count - _shapeStart, pose);
    }

    public void AddQuad(Vector3 center, Vector3 halfRight, Vector3 halfUp, Color32 color, Rect uv)
    {
        var first = _shapeVertices.Count;
        AddCorner(center - halfRight - halfUp, new Vector2(uv.X, uv.Y), color);
        AddCorner(center - halfRight + halfUp, new Vector2(uv.X, uv.YMax), color);
        AddCorner(center + halfRight + halfUp, new Vector2(uv.XMax, uv.YMax), color);
        AddCorner(center + halfRight - halfUp, new Vector2(uv.XMax, uv.Y), color);
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    /// <summary>Adds a rung of a ribbon; each but the first is joined to the one before.</summary>
    public void AddRung(Vector3 center, Vector3 along, float width, Color32 color, float u, bool first)
    {
        var across = Vector3.Cross(along, Towards(center));
        var length = across.Length();
        across = length > 1e-6f ? across * (width * 0.5f / length) : Vector3.Zero;
        var index = _shapeVertices.Count;
        AddCorner(center - across, new Vector2(u, 0), color);
        AddCorner(center + across, new Vector2(u, 1), color);
        if (first)
            return;
        AddTriangle(index - 2, index - 1, index + 1);
        AddTriangle(index - 2, index + 1, index);
    }

    private void AddCorner(Vector3 position, Vector2 uv, Color32 color) =>
        _shapeVertices.Add(new MeshVertex { Position = position, Uv = uv, Color = color });

    private void AddTriangle(int a, int b, int c)
    {
        _shapeIndices.Add(a);
        _shapeIndices.Add(b);
        _shapeIndices.Add(c);
    }
}
