using System.Runtime.InteropServices;
using Hearth;

/// <summary>Completes half a picture with its mirror image, beyond its right or upper edge.</summary>
[ScriptVisible]
public class UIImageMirror : MeshEffect
{
    /// <summary>The direction in which the mirror image is added.</summary>
    [ScriptVisible]
    public enum eMirrorType
    {
        Horizontal,
        Vertical,
    }

    private readonly List<UiVertex> _vertices = [];
    private readonly List<int> _indices = [];
    private eMirrorType _direction;

    [Stored]
    public eMirrorType mMirrorType
    {
        get => _direction;
        set
        {
            _direction = value;
            MarkMeshDirty();
        }
    }

    public override void Modify(UiMesh mesh)
    {
        if (GetComponent<Image>() is not { Kind: not ImageKind.Filled } image)
            return;
        PullSeamIn(mesh.Vertices);
        var box = image.PixelAdjustedRect;
        _vertices.Clear();
        _vertices.AddRange(mesh.Vertices);
        foreach (var vertex in mesh.Vertices)
        {
            var copy = vertex;
            if (_direction == eMirrorType.Horizontal)
                copy.Position.X = 2 * box.XMax - vertex.Position.X;
            else
                copy.Position.Y = 2 * box.YMax - vertex.Position.Y;
            _vertices.Add(copy);
        }
        _indices.Clear();
        for (var corner = 0; corner < _vertices.Count; corner += 4)
            _indices.AddRange([corner, corner + 1, corner + 2, corner, corner + 2, corner + 3]);
        mesh.Replace(CollectionsMarshal.AsSpan(_vertices), CollectionsMarshal.AsSpan(_indices));
    }

    /// <summary>Moves the seam a little inwards, so that the column or row there is not seen twice.</summary>
    private void PullSeamIn(Span<UiVertex> vertices)
    {
        var screen = Application.Screen;
        for (var i = 0; i < vertices.Length; i++)
        {
            if (_direction == eMirrorType.Horizontal && i % 4 is 2 or 3)
                vertices[i].Uv0.X -= 4f / screen.Width;
            else if (_direction == eMirrorType.Vertical && i % 4 is 1 or 2)
                vertices[i].Uv0.Y -= 1.5f / screen.Height;
        }
    }
}
