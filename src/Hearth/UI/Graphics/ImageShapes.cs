/*
 * Turns a rectangle, a colour and a texture area into vertices and triangles, for the images'
 * FillMesh. Sliced and straight fills become quads, while radial fills and ellipses place corners
 * with AddFanCorner and join them with Fan. Fan and the ring indices count from vertex 0, so those
 * two shapes need an empty mesh, as Graphic provides before FillMesh.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Builds the meshes of sliced, filled and round images.</summary>
internal static class ImageShapes
{
    private const int EllipseCorners = 48;

    private static readonly Rect _whole = new(0, 0, 1, 1);

    /// <summary>A sprite's part of its texture, 0 to 1.</summary>
    public static Rect UvOf(Sprite? sprite)
    {
        if (sprite is null)
            return _whole;
        // The sprite's rectangle is in texture pixels: 64 to 128 in a texture 256 wide becomes
        // 0.25 to 0.5.
        var size = new Vector2(sprite.Texture.Width, sprite.Texture.Height);
        return Rect.FromMinMax(sprite.Rect.Min / size, sprite.Rect.Max / size);
    }

    /// <summary>Adds nine parts: the corners keep their size, the edges stretch one way, the middle both ways.</summary>
    public static void AddSliced(UiMesh mesh, Rect place, Color32 color, Rect uv, Sprite sprite, float pixelsPerUnit)
    {
        var border = sprite.Border / pixelsPerUnit;
        // A rectangle smaller than the borders squeezes them.
        var squeeze = new Vector2(
            Math.Min(1, place.Width / Math.Max(border.X + border.Z, 1e-6f)),
            Math.Min(1, place.Height / Math.Max(border.Y + border.W, 1e-6f)));
        // Borders of 20 and 40 in a width of 30 get the factor 0.5 and become 10 and 20, which
        // leaves no middle. The 1e-6 avoids a division by zero on an axis without borders.
        border *= new Vector4(squeeze, squeeze.X, squeeze.Y);
        // Uses the unsqueezed border, so a squeezed corner still shows its whole picture, only
        // smaller.
        var uvBorder = sprite.Border / new Vector4(sprite.Texture.Width, sprite.Texture.Height, sprite.Texture.Width, sprite.Texture.Height);

        ReadOnlySpan<float> x = [place.X, place.X + border.X, place.XMax - border.Z, place.XMax];
        ReadOnlySpan<float> y = [place.Y, place.Y + border.Y, place.YMax - border.W, place.YMax];
        ReadOnlySpan<float> u = [uv.X, uv.X + uvBorder.X, uv.XMax - uvBorder.Z, uv.XMax];
        ReadOnlySpan<float> v = [uv.Y, uv.Y + uvBorder.Y, uv.YMax - uvBorder.W, uv.YMax];
        for (var column = 0; column < 3; column++)
        {
            for (var row = 0; row < 3; row++)
            {
                var part = new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                if (part.Width > 0 && part.Height > 0)
                    mesh.AddQuad(part, color, new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]));
            }
        }
    }

    public static void AddFilled(
        UiMesh mesh, Rect place, Color32 color, Rect uv, FillMethod method, float amount, bool fromEnd)
    {
        if (amount <= 0)
            return;
        if (method == FillMethod.Radial)
        {
            // From the end, an amount of 0.25 gives 0.75 to 1, the quarter turn just before the
            // top.
            var (from, to) = fromEnd ? (1 - amount, 1f) : (0f, amount);
            AddSector(mesh, place, color, uv, from, to);
            return;
        }
        var part = method == FillMethod.Horizontal
            ? new Rect(fromEnd ? 1 - amount : 0, 0, amount, 1)
            : new Rect(0, fromEnd ? 1 - amount : 0, 1, amount);
        // Cutting place and texture by the same part crops the picture instead of squashing it.
        mesh.AddQuad(Within(place, part), color, Within(uv, part));
    }

    /// <summary>Adds an ellipse that fills the rectangle, with the picture cut to that shape.</summary>
    /// <param name="softness">Width of the edge over which it fades, so that it looks smooth.</param>
    public static void AddEllipse(UiMesh mesh, Rect place, Color32 color, Rect uv, float softness)
    {
        // A softness of 1 in a size of 100 gives 0.01, so the rings have radii 49.5 and 50.5. The
        // maximum limits the share to 1 in tiny rectangles, where the inner ring shrinks to the
        // centre.
        var soft = new Vector2(softness) / Vector2.Max(place.Size, new Vector2(softness));
        AddFanCorner(mesh, place, color, uv, Vector2.Zero);
        for (var i = 0; i <= EllipseCorners; i++)
            AddFanCorner(mesh, place, color, uv, Direction(i / (float)EllipseCorners) * (Vector2.One - soft));
        // Must run before the outer ring is added, because Fan joins all vertices present.
        Fan(mesh);
        for (var i = 0; i <= EllipseCorners; i++)
            AddFanCorner(mesh, place, color with { A = 0 }, uv, Direction(i / (float)EllipseCorners) * (Vector2.One + soft));
        for (var i = 1; i <= EllipseCorners; i++)
        {
            // The centre is vertex 0, the inner ring 1 to 49 and the outer ring 50 to 98. Each
            // ring's last vertex repeats the first position, which closes it.
            var outer = i + EllipseCorners + 1;
            mesh.AddTriangle(i, outer, outer + 1);
            mesh.AddTriangle(i, outer + 1, i + 1);
        }
    }

    /// <summary>Adds the part of a rectangle between two angles around its centre; angles go clockwise from the top, 0 to 1.</summary>
    private static void AddSector(UiMesh mesh, Rect place, Color32 color, Rect uv, float from, float to)
    {
        AddFanCorner(mesh, place, color, uv, Vector2.Zero);
        AddFanCorner(mesh, place, color, uv, OnEdge(from));
        // These turns point at the rectangle's corners; without those inside the sector, its
        // outline would cut across them. From 0 to 0.3, only 0.125 is added.
        for (var corner = 0.125f; corner < 1; corner += 0.25f)
            if (corner > from && corner < to)
                AddFanCorner(mesh, place, color, uv, OnEdge(corner));
        AddFanCorner(mesh, place, color, uv, OnEdge(to));
        Fan(mesh);
    }

    private static void Fan(UiMesh mesh)
    {
        for (var i = 1; i < mesh.VertexCount - 1; i++)
            mesh.AddTriangle(0, i, i + 1);
    }

    /// <param name="point">Position in the rectangle, -1 to 1 on both axes.</param>
    private static void AddFanCorner(UiMesh mesh, Rect place, Color32 color, Rect uv, Vector2 point)
    {
        var part = point * 0.5f + new Vector2(0.5f);
        mesh.AddVertex(new Vector3(place.Min + place.Size * part, 0), color, uv.Min + uv.Size * part);
    }

    private static Vector2 Direction(float turn)
    {
        // Sine on X and cosine on Y make turns clockwise from the top: 0.25 gives (1, 0).
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(sin, cos);
    }

    private static Vector2 OnEdge(float turn)
    {
        var direction = Direction(turn);
        // Stretches the direction until its larger part is 1: a turn of 0.125 gives the corner (1,
        // 1).
        return direction / Math.Max(MathF.Abs(direction.X), MathF.Abs(direction.Y));
    }

    private static Rect Within(Rect whole, Rect part) => new(
        whole.X + whole.Width * part.X, whole.Y + whole.Height * part.Y, whole.Width * part.Width, whole.Height * part.Height);
}
