using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Draws a model at rest on a round backdrop, without any graphics device.</summary>
/// <param name="middle">The point of the model in the middle of the picture.</param>
/// <param name="width">Width of the picture in units.</param>
/// <param name="pixels">Pixels along each side of the picture.</param>
internal sealed class Portrait(Vector3 middle, float width, Color backdrop, int pixels = 256)
{
    private const string HairPart = "hair";

    /// <summary>Points along each side of a pixel, whose colour is their mean.</summary>
    private const int Fineness = 2;

    private readonly int _points = pixels * Fineness;

    /// <summary>The sitter looks a little past the viewer, who stands a little higher.</summary>
    private static readonly Matrix4x4 _view = Matrix4x4.CreateRotationY(-0.36f) * Matrix4x4.CreateRotationX(0.12f) * Matrix4x4.CreateScale(-1, 1,
        1);

    private readonly Vector3[] _colors = new Vector3[pixels * Fineness * pixels * Fineness];
    private readonly float[] _nearness = new float[pixels * Fineness * pixels * Fineness];

    /// <param name="model">The sitter.</param>
    /// <param name="hair">A model that lends the sitter its hair; null for the sitter's own.</param>
    /// <returns>A PNG file.</returns>
    public byte[] Take(Model model, Model? hair = null)
    {
        Array.Fill(_nearness, float.MinValue);
        for (var i = 0; i < _colors.Length; i++)
            _colors[i] = ((Vector4)Color.Lerp(backdrop, Palette.Cream, 0.45f * (i / _points) / _points)).AsVector3();
        var pose = Matrix4x4.CreateTranslation(-middle) * _view;
        Draw(model.Root, pose, part => hair is null || part != HairPart);
        if (hair is not null)
            Draw(hair.Root, pose, part => part == HairPart);

        var colors = new Color32[pixels * pixels];
        for (var i = 0; i < colors.Length; i++)
            colors[i] = PixelAt(i % pixels, i / pixels);
        var picture = new Texture(pixels, pixels);
        picture.SetPixels(colors);
        return picture.EncodePng();
    }

    private void Draw(ModelNode node, Matrix4x4 above, Func<string, bool> isWanted)
    {
        var pose = Matrices.FromPose(node.Position, node.Rotation, node.Scale) * above;
        if (node is { Mesh: { } mesh, Name: not "weapon_mount", Materials: [var material] } && material != Prop.Halo && isWanted(node.Name))
        {
            var surface = new ClaySurface(mesh, pose, shines: material == Prop.Glow);
            var places = Array.ConvertAll(mesh.Positions, place => (Vector3.Transform(place, pose) / width + new Vector3(0.5f)) * _points);
            foreach (var corners in mesh.Triangles.Chunk(3))
                Fill(places, corners, surface);
        }
        foreach (var child in node.Children)
            Draw(child, pose, isWanted);
    }

    private void Fill(Vector3[] places, int[] corners, ClaySurface surface)
    {
        var (a, b, c) = (places[corners[0]], places[corners[1]], places[corners[2]]);
        var area = Area(a, b, c);
        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (var y = Math.Max(0, (int)low.Y); y <= Math.Min(_points - 1, high.Y) && area != 0; y++)
        {
            for (var x = Math.Max(0, (int)low.X); x <= Math.Min(_points - 1, high.X); x++)
            {
                var point = new Vector3(x, y, 0);
                var shares = new Vector3(Area(point, b, c), Area(a, point, c), Area(a, b, point)) / area;
                var nearness = Vector3.Dot(shares, new Vector3(a.Z, b.Z, c.Z));
                if (shares is not { X: >= 0, Y: >= 0, Z: >= 0 } || nearness <= _nearness[y * _points + x])
                    continue;
                _nearness[y * _points + x] = nearness;
                _colors[y * _points + x] = surface.ColorAt(corners, shares);
            }
        }
    }

    private static float Area(Vector3 a, Vector3 b, Vector3 c) => Vector3.Cross(b - a, c - a).Z;

    private Color32 PixelAt(int x, int y)
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < Fineness * Fineness; i++)
            sum += _colors[(y * Fineness + i / Fineness) * _points + x * Fineness + i % Fineness];
        var inside = pixels / 2f - Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(pixels / 2f));
        return (Color)new Vector4(sum / (Fineness * Fineness), Math.Clamp(inside, 0, 1));
    }
}
