/*
 * Checks how grass records are unpacked and which tufts reach the picture. Paint builds the
 * painter and its data, and the tests compare pixels or whole pictures before and after a change.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Tests.Presentation;

/// <summary>Painted grass, with squares for tufts.</summary>
public sealed class GrassTests : PictureTest
{
    private static readonly Vector3 _left = new(-1, 0.3f, 5), _right = new(1, 0.3f, 5);

    [Fact]
    public void Records_with_a_rotation_pack_two_colours_and_a_broken_one_is_skipped()
    {
        // A record with rotation has 13 numbers: place, angles, size and four for colour. The last
        // three numbers are too few for another and are skipped.
        var group = new GrassUnionRunTime([1, 2, 3, 0, 90, 0, 2, 2, 2, 800.0625f, 1000, 0.05f, 0.5f, 7, 7, 7], withRotation: true);

        // Doubled and turned by 90 degrees, the z axis becomes (2, 0, 0); the place (1, 2, 3)
        // makes it (3, 2, 3).
        Assert.Equal(0, Vector3.Distance(new Vector3(3, 2, 3), Vector3.Transform(Vector3.UnitZ, Assert.Single(group.matrixs))), 1e-4);
        // The whole part counts thousandths of the top colour, the fraction tenths of the bottom
        // one: 800.0625 gives 0.8 and 0.625.
        Assert.Equal(new Vector4(0.8f, 1, 0, 0.5f), Assert.Single(group.topColGroup));
        Assert.Equal(new Vector4(0.625f, 0, 0.5f, 0), Assert.Single(group.bottomColGroup));
    }

    [Fact]
    public void Each_tuft_in_view_keeps_its_own_colour_however_many_there_are()
    {
        var painter = Paint();

        Assert.Equal(((true, false), (false, true)), (Channels(_left), Channels(_right)));

        painter.SceneObject.Layer = Layers.Hide;
        AssertChanges(() => Lens.CullingMask = ~Layers.MaskOf(Layers.Hide));
        // Shows the layer again, so the next change can only come from disabling the painter.
        Lens.CullingMask = -1;
        AssertChanges(() => painter.Enabled = false);

        (bool Red, bool Green) Channels(Vector3 place) => (ColorAt(place).R > 0, ColorAt(place).G > 0);
    }

    [Fact]
    public void A_device_without_instancing_has_no_grass()
    {
        var bare = Picture();
        Application.Rendering.SupportsInstancedDrawing = false;
        var painter = Paint();
        Picture();
        painter.Init();
        Assert.Equal(bare, Picture());
    }

    /// <summary>Paints an empty group, then blue tufts behind the camera and far away, then a red and a green one.</summary>
    internal static GrassPainter Paint()
    {
        static float[] Tuft(Vector3 place, Color color) => [place.X, place.Y, place.Z, 1, 1, 1, color.R, color.G, color.B, 1];
        // These 3000 tufts come before the visible two, so colours matched to the wrong tuft would
        // show.
        var unseen = Enumerable.Range(0, 3000).SelectMany(i => Tuft(new Vector3(0, 0, i % 2 == 0 ? -9 : 300), new Color(0, 0, 1)));
        var data = new GrassData { grassUnionList = [new(), new() { So = [.. unseen, .. Tuft(_left, Red), .. Tuft(_right, new Color(0, 1, 0))] }] };
        return Add<GrassPainter>(new SceneObject("Terrain"), painter =>
            (painter.grassData, painter.mesh, painter.mat) = (data, Mesh.Quad(), new Material("Hearth/Grass")));
    }
}
