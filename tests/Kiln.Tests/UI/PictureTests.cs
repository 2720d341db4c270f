/*
 * Checks pictures that change their mesh or their texture rectangle: mirrored, tiled and animated
 * ones. The widget tests build a picture, set the component's fields, then call it directly or let
 * frames pass and read the mesh or UvRect. The last class loads a template instead, to see that a
 * field written as text reaches the component.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Tests.UI;

/// <summary>Special ways to draw pictures.</summary>
public sealed class PictureTests : WidgetTest
{
    [Fact]
    public void A_mirrored_picture_continues_beyond_its_right_edge()
    {
        var image = Add<Image>(100, 40);
        image.SceneObject.AddComponent<UIImageMirror>();
        var mesh = new UiMesh();
        mesh.AddQuad(image.PixelAdjustedRect, Color.White, new Rect(0, 0, 1, 1));
        image.GetComponent<UIImageMirror>()!.Modify(mesh);
        Assert.Equal((8, 12), (mesh.VertexCount, mesh.IndexCount));
        // The quad of width 100 lies around its centre, from -50 to 50. The copy adds four
        // vertices and six indices and runs from 150 back to 50, so both halves meet at the right
        // edge.
        Assert.Equal([-50, -50, 50, 50, 150, 150, 50, 50], mesh.Vertices.ToArray().Select(vertex => vertex.Position.X));
    }

    [Fact]
    public void A_tiled_picture_has_one_texel_for_a_pixel()
    {
        var image = Add<TiledRawImage>(512, 256);
        image.Texture = new Texture(64, 64);
        Step(0.1f);
        // 512 / 64 = 8 repeats across and 256 / 64 = 4 down.
        Assert.Equal(new Rect(0, 0, 8, 4), image.UvRect);
    }

    /// <summary>Ten frames in rows of four; rows lie 0.25 apart.</summary>
    [Theory]
    [InlineData(0, 0, 0.5f)]
    [InlineData(5, 0.25f, 0.25f)]
    [InlineData(9, 0.25f, 0)]
    public void Frames_of_a_sheet_start_at_its_upper_left(uint frame, float x, float y)
    {
        var image = Add<RawImage>(10, 10);
        var sheet = image.SceneObject.AddComponent<WUIFrameAnimation>();
        (sheet.FrameCount, sheet.ColNum, sheet.RectXSpace, sheet.RectYSpace) = (10, 4, 0.25f, 0.25f);
        sheet.InitFrame(frame);
        // Ten frames in rows of four need three rows, and texture coordinates grow upwards, so row
        // 0 starts at 0.5. Frame 5 is column 1 of row 1, which gives (0.25, 0.25).
        Assert.Equal(new Vector2(x, y), image.UvRect.Min);
    }

    [Theory]
    [InlineData(true, new float[] { 0, 1, 2, 0, 1 })]
    [InlineData(false, new float[] { 0, 1, 2, 2, 2 })]
    public void A_sheet_plays_once_or_for_ever(bool loops, float[] frames)
    {
        var image = Add<RawImage>(10, 10);
        // The object is inactive while the component is added, so its fields are set before it
        // first becomes active.
        image.SceneObject.SetActive(false);
        var sheet = image.SceneObject.AddComponent<WUIFrameAnimation>();
        (sheet.FrameCount, sheet.ColNum, sheet.RectXSpace, sheet.FrameInterval, sheet.IsLoop) = (3, 3, 1, 0.1f, loops);
        image.SceneObject.SetActive(true);
        var seen = frames.Select(_ =>
        {
            // Each step is a little longer than the interval of 0.1, so it moves on by one frame
            // at most; the first still shows frame 0. With a column width of 1, X equals the frame
            // number.
            Step(0.11f);
            return image.UvRect.X;
        });
        Assert.Equal(frames, seen.ToArray());
    }
}

/// <summary>Special pictures that come from templates.</summary>
public sealed class StoredPictureTests : Resources.AssetWorld
{
    [Fact]
    public void A_template_names_the_direction_of_a_mirror()
    {
        const string path = "Assets/Res/Frame.template";
        AddTemplate(path, """{ "rect": {}, "Image": {}, "UIImageMirror": { "mMirrorType": "Vertical" } }""");
        Start();
        var frame = new KilnEngine.TemplateResource();

        Run(Loader.load_template(path, frame));

        Assert.Equal(UIImageMirror.eMirrorType.Vertical, frame.obj_!.GetComponent<UIImageMirror>()!.mMirrorType);
    }
}
