using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Draws a model at rest on a round backdrop, without any graphics device.</summary>
/// <param name="middle">The point of the model that comes into the middle.</param>
/// <param name="width">In units.</param>
internal sealed class Portrait(Vector3 middle, float width, Color backdrop)
{
    private const int Pixels = 256;

    /// <summary>Each pixel is the mean of so many points along both sides.</summary>
    private const int Fineness = 2;

    private const int Points = Pixels * Fineness;

    /// <summary>The sitter looks a little past the viewer, who stands a little higher.</summary>
    private static readonly Matrix4x4 _view = Matrix4x4.CreateRotationY(-0.36f) * Matrix4x4.CreateRotationX(0.12f) * Matrix4x4.CreateScale(-1, 1,
        1);

    private readonly Vector3[] _colors = new Vector3[Points * Points];
    private readonly float[] _nearness = new float[Points * Points];

    /// <returns>A PNG file.</returns>
    public byte[] Take(Model model)
    {
        Array.Fill(_nearness, float.MinValue);
        for (var i = 0; i < _colors.Length; i++)
            _colors[i] = ((Vector4)Color.Lerp(backdrop, Palette.Cream, 0.45f * (i / Points) / Points)).AsVector3();
        Draw(model.Root, Matrix4x4.CreateTranslation(-middle) * _view);

        var pixels = new Color32[Pixels * Pixels];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = PixelAt(i % Pixels, i / Pixels);
        var picture = new Texture(Pixels, Pixels);
        picture.SetPixels(pixels);
        return picture.EncodePng();
    }

    private void Draw(ModelNode node, Matrix4x4 above)
    {
        var pose = Matrices.FromPose(node.Position, node.Rotation, node.Scale) * above;
        if (node is { Mesh: { } mesh, Name: not "weapon_mount", Materials: [var material] } && material != Prop.Halo)
        {
            var surface = new ClaySurface(mesh, pose, shines: material == Prop.Glow);
            var places = Array.ConvertAll(mesh.Positions, place => (Vector3.Transform(place, pose) / width + new Vector3(0.5f)) * Points);
            foreach (var corners in mesh.Triangles.Chunk(3))
                Fill(places, corners, surface);
        }
        foreach (var child in node.Children)
            Draw(child, pose);
    }

    private void Fill(Vector3[] places, int[] corners, ClaySurface surface)
    {
        var (a, b, c) = (places[corners[0]], places[corners[1]], places[corners[2]]);
        var area = Area(a, b, c);
        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (var y = Math.Max(0, (int)low.Y); y <= Math.Min(Points - 1, high.Y) && area != 0; y++)
        {
            for (var x = Math.Max(0, (int)low.X); x <= Math.Min(Points - 1, high.X); x++)
            {
                var point = new Vector3(x, y, 0);
                var shares = new Vector3(Area(point, b, c), Area(a, point, c), Area(a, b, point)) / area;
                var nearness = Vector3.Dot(shares, new Vector3(a.Z, b.Z, c.Z));
                if (shares is not { X: >= 0, Y: >= 0, Z: >= 0 } || nearness <= _nearness[y * Points + x])
                    continue;
                _nearness[y * Points + x] = nearness;
                _colors[y * Points + x] = surface.ColorAt(corners, shares);
            }
        }
    }

    private static float Area(Vector3 a, Vector3 b, Vector3 c) => Vector3.Cross(b - a, c - a).Z;

    private Color32 PixelAt(int x, int y)
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < Fineness * Fineness; i++)
            sum += _colors[(y * Fineness + i / Fineness) * Points + x * Fineness + i % Fineness];
        var inside = Pixels / 2f - Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(Pixels / 2f));
        return (Color)new Vector4(sum / (Fineness * Fineness), Math.Clamp(inside, 0, 1));
    }
}
