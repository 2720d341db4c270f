/*
 * Checks the geometry that `Image` builds for its simple, sliced and filled kinds. Each test sets
 * properties and reads the mesh straight away, without running a frame. `Lines` and `Area` reduce
 * a mesh to its distinct vertical lines and its covered surface, so that most checks don't depend
 * on the order of vertices.
 */
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>Meshes and sizes of images.</summary>
public sealed class ImageTests : UiTest
{
    private readonly Sprite _sprite = new(new Texture(64, 32), new Rect(0, 0, 32, 32), border: new Vector4(8, 8, 8, 8));

    [Fact]
    public void A_simple_picture_is_one_quad_from_the_lower_left_clockwise()
    {
        var image = Add<Image>(Canvas, "Image", 0, 0, 40, 20);
        image.Sprite = _sprite;

        Assert.Equal(
            [new Vector3(0, 0, 0), new(0, 20, 0), new(40, 20, 0), new(40, 0, 0)],
            image.Mesh.Vertices.ToArray().Select(v => v.Position));
        Assert.Equal([0, 1, 2, 0, 2, 3], image.Mesh.Indices.ToArray());
        // Vertex 2 is the upper right corner. The sprite takes the left 32 of the texture's 64
        // pixels, so u ends at 32 / 64 = 0.5.
        Assert.Equal(new Vector4(0.5f, 1, 0, 0), image.Mesh.GetVertex(2).Uv0);
        Assert.Equal((32, 32), (image.PreferredWidth, image.PreferredHeight));
    }

    [Fact]
    public void A_sliced_picture_keeps_its_border_and_squeezes_it_when_there_is_no_room()
    {
        var image = Add<Image>(Canvas, "Image", 0, 0, 100, 100);
        (image.Sprite, image.Kind) = (_sprite, ImageKind.Sliced);
        // Nine quads of four vertices each: corners, edges and middle.
        Assert.Equal(36, image.Mesh.VertexCount);
        Assert.Equal([0, 8, 92, 100], Lines(image));

        image.Rect.SizeDelta = new Vector2(8, 100);
        // Two borders of 8 don't fit into a width of 8, so each shrinks to 4. The two inner lines
        // then coincide and `Distinct` leaves one.
        Assert.Equal([0, 4, 8], Lines(image));
    }

    [Theory]
    [InlineData(FillMethod.Horizontal, 0.25f, false, 0.25f)]
    [InlineData(FillMethod.Vertical, 0.25f, true, 0.25f)]
    [InlineData(FillMethod.Radial, 0.25f, false, 0.25f)]
    [InlineData(FillMethod.Radial, 0.7f, true, 0.7f)]
    [InlineData(FillMethod.Radial, 0f, false, 0f)]
    public void A_filled_picture_covers_the_part_asked_for(FillMethod method, float amount, bool fromEnd, float covered)
    {
        var image = Add<Image>(Canvas, "Image", 0, 0, 10, 10);
        (image.Kind, image.FillMethod, image.FillAmount, image.FillsFromEnd) = (ImageKind.Filled, method, amount, fromEnd);

        // An angle covers about the same share of a square as of a circle.
        Assert.Equal(covered, Area(image.Mesh) / 100, 0.05f);
    }

    private static IEnumerable<float> Lines(Image image) =>
        image.Mesh.Vertices.ToArray().Select(v => MathF.Round(v.Position.X, 3)).Distinct().Order();

    private static float Area(UiMesh mesh)
    {
        var area = 0f;
        for (var i = 0; i < mesh.IndexCount; i += 3)
        {
            var (a, b, c) = (At(i), At(i + 1), At(i + 2));
            // Positive for clockwise triangles: (0,0), (0,20), (40,20) gives (40 * 20 - 0 * 20) /
            // 2 = 400. A triangle wound the other way would be subtracted, so the sum checks the
            // winding too.
            area += ((c.X - a.X) * (b.Y - a.Y) - (b.X - a.X) * (c.Y - a.Y)) / 2;
        }
        return area;

        Vector3 At(int index) => mesh.GetVertex(mesh.Indices[index]).Position;
    }
}
