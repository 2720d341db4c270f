/*
 * Checks where canvases lie, how they scale and what they hand over for drawing. Tests build
 * graphics below the Canvas of the base class, run frames with Step, and then read batches,
 * vertices and the version through ICanvasDrawing. Expected positions are in the drawing canvas's
 * own space; for the root canvas its origin is the centre of a 1280 by 720 picture, so the left
 * edge is at -640. Some tests read right after a change, without a Step, because the new value
 * must be there at once.
 */
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>Placement, scale and drawing of canvases.</summary>
public sealed class CanvasTests : UiTest
{
    private static ICanvasDrawing Drawing(Canvas canvas) => canvas;

    [Fact]
    public void A_canvas_fills_the_picture_of_its_camera_wherever_that_looks()
    {
        // The turned and moved camera shows that the canvas follows its pose. For both projections
        // and also at distance 0, the screen's upper left corner (0, 720) must be (-640, 360) from
        // the centre.
        Camera.Transform.SetPose(new Vector3(5, 6, 7), Rotations.FromEuler(new Vector3(20, 130, 0)));
        foreach (var (orthographic, distance) in new[] { (true, 0f), (true, 500f), (false, 0f), (false, 80f) })
        {
            Camera.Orthographic = orthographic;
            Canvas.PlaneDistance = distance;
            Assert.Equal(new Vector2(1280, 720), Canvas.Transform.Rect!.Rect.Size);
            Assert.True(Canvas.Transform.Rect.ScreenToLocal(new Vector2(0, 720), Camera, out var corner));
            Assert.Equal(0, Vector2.Distance(new Vector2(-640, 360), corner), 0.1f);
        }
    }

    [Fact]
    public void A_camera_below_its_own_canvas_stays_where_it_is()
    {
        var holder = new SceneObject("Holder").AddComponent<Canvas>();
        var camera = new SceneObject("Camera", holder.Transform).AddComponent<Camera>();
        camera.Transform.Position = new Vector3(1, 2, 3);
        holder.Camera = camera;
        // The canvas follows a camera that is its own child, so placing it would carry the camera
        // along and push both further each frame. Several frames would reveal such a drift; the
        // canvas must settle 100 units ahead, at Z 103.
        Step(3);

        Assert.Equal(0, Vector3.Distance(new Vector3(1, 2, 3), camera.Transform.Position), 0.001f);
        Assert.Equal(0, Vector3.Distance(new Vector3(1, 2, 103), holder.Transform.Position), 0.01f);
    }

    [Fact]
    public void A_nested_canvas_that_a_new_parent_activates_keeps_its_rectangle()
    {
        var store = new SceneObject("Store");
        store.SetActive(false);
        var nested = new SceneObject("Nested", store.Transform).AddComponent<Canvas>();
        nested.Transform.Rect!.SizeDelta = new Vector2(30, 20);
        // Below an inactive object without a canvas, it counts as a root. Were it still treated so
        // when the new parent activates it, it would be stretched to the whole picture and lose
        // its 30 by 20.
        Assert.True(nested.IsRoot);

        nested.Transform.SetParent(Canvas.Transform);
        Step();
        Assert.Equal(new Vector2(30, 20), nested.Transform.Rect.Rect.Size);
    }

    /// <summary>
    /// The factors come from a reference size of 1280 by 720: match 1 uses the height, 1080 / 720 =
    /// 1.5, and match 0 the width, 2340 / 1280 = 1.828125. In the last case the width would give
    /// 0.5, but Shrink stays at 1.
    /// </summary>
    [Theory]
    [InlineData(2340, 1080, 1f, CanvasScaleMode.ScaleWithScreen, 1.5f)]
    [InlineData(2340, 1080, 0f, CanvasScaleMode.ScaleWithScreen, 1.828125f)]
    [InlineData(640, 720, 0f, CanvasScaleMode.Shrink, 1f)]
    public void The_scale_follows_the_screen_at_once(int width, int height, float match, CanvasScaleMode mode, float factor)
    {
        var scaler = Canvas.SceneObject.AddComponent<CanvasScaler>();
        (scaler.Match, scaler.Mode) = (match, mode);
        Application.Screen.SetResolution(width, height);

        // No frame runs between the change of resolution and this line, so the scale cannot wait
        // for one.
        Assert.Equal(factor, Canvas.ScaleFactor, 0.0001f);
        Assert.Equal(width / factor, Canvas.Transform.Rect!.Rect.Width, 0.1f);
    }

    [Fact]
    public void The_world_mode_leaves_the_rectangle_alone_and_the_camera_mode_restores_it()
    {
        Canvas.Mode = CanvasMode.World;
        Canvas.Transform.LocalPosition = new Vector3(-1000, 0, 0);
        Canvas.Transform.Rect!.SizeDelta = new Vector2(10, 10);
        Step();
        Assert.Equal((-1000, 10), (Canvas.Transform.LocalPosition.X, Canvas.Transform.Rect.Rect.Width));
        Assert.Null(Drawing(Canvas).OnlyCamera);

        Canvas.Mode = CanvasMode.Camera;
        // Switching back must place and size the canvas at once, without a Step.
        Assert.Equal((0, 1280), (Canvas.Transform.LocalPosition.X, Canvas.Transform.Rect.Rect.Width));
    }

    [Fact]
    public void Graphics_that_look_alike_are_drawn_together_unless_something_lies_between()
    {
        var texture = new Texture(8, 8);
        for (var row = 0; row < 10; row++)
        {
            Add<Image>(Canvas, "Cell", 0, row * 50, 200, 40);
            Add<RawImage>(Canvas, "Icon", 4, row * 50 + 4, 32, 32).Texture = texture;
        }
        Step();
        // Cells and icons alternate in the hierarchy, but no cell overlaps another row. So the ten
        // cells can be drawn first and the ten icons after them, in two batches.
        Assert.Equal(2, Drawing(Canvas).Batches.Length);

        // This image looks like the cells but covers part of the first icon. Joined to their batch
        // it would be drawn below that icon, so it needs a third one.
        Add<Image>(Canvas, "Above", 0, 0, 20, 20);
        Step();
        Assert.Equal(3, Drawing(Canvas).Batches.Length);
    }

    [Fact]
    public void Groups_fade_and_masks_clip_also_through_nested_canvases()
    {
        var group = Add<CanvasGroup>(Canvas, "Group", 0, 0, 400, 400);
        var mask = Add<RectMask>(group, "Mask", 100, 100, 100, 100);
        var nested = Add<Canvas>(mask, "Nested", 50, 50, 100, 100);
        nested.OverrideSorting = true;
        var image = Add<Image>(nested, "Image", 0, 0, 80, 80);
        group.Alpha = 0.5f;
        Step();

        Assert.Equal(0, Drawing(Canvas).Vertices.Length);
        // Half of 255, rounded up. The group fades the image although a canvas with its own
        // sorting lies between them.
        Assert.Equal(128, Drawing(nested).Vertices[0].Color.A);
        // The mask in the space of the nested canvas, which starts 50 to the right of and above
        // the mask's corner.
        Assert.Equal(new Rect(-50, -50, 100, 100), Drawing(nested).Batches[0].Clip);

        // The image now spans 60 to 140, beyond the clip's right edge at 50, so nothing of it is
        // left to draw.
        image.Rect.AnchoredPosition = new Vector2(60, 0);
        Step();
        Assert.Equal(0, Drawing(nested).Batches.Length);
    }

    [Fact]
    public void A_nested_canvas_draws_in_its_parent_until_it_overrides_the_sorting()
    {
        var nested = Add<Canvas>(Canvas, "Nested", 0, 0, 100, 100);
        Add<Image>(nested, "Image", 0, 0, 50, 50);
        Canvas.SortingOrder = 7;
        Step();
        // Until it overrides the sorting, the nested canvas reports its parent's order, 7, and its
        // quad of four vertices belongs to the parent.
        Assert.Equal((4, 7, Canvas), (Drawing(Canvas).Vertices.Length, nested.SortingOrder, nested.Root));
        nested.Transform.LocalPosition += new Vector3(30, 0, 0);
        Step();
        Assert.Equal(30 - 640, Drawing(Canvas).Vertices[0].Position.X);

        nested.OverrideSorting = true;
        nested.SortingOrder = 12;
        Step();
        Assert.Equal((0, 4, 12), (Drawing(Canvas).Vertices.Length, Drawing(nested).Vertices.Length, nested.SortingOrder));

        // Destroys only the canvas component. The object and its image stay, and the quad returns
        // to the parent's drawing.
        EngineObject.DestroyNow(nested);
        Step();
        Assert.Equal(4, Drawing(Canvas).Vertices.Length);
    }

    [Fact]
    public void Meshes_change_only_with_what_they_show_and_a_steady_frame_allocates_nothing()
    {
        for (var i = 0; i < 20; i++)
        {
            var button = Add<Button>(Canvas, "Button", i * 40, 0, 30, 30);
            button.SceneObject.AddComponent<Image>();
            Add<Label>(button, "Label", 0, 0, 30, 30).Text = "Go";
        }
        // Lets first-time work finish, so that the measurement below sees only steady frames.
        Step(5);
        var version = Drawing(Canvas).Version;
        // The tuple is evaluated from left to right: the 50 frames run first, and the version is
        // read after them.
        Assert.Equal((0, version), (Allocated(() => Step(50)), Drawing(Canvas).Version));

        Canvas.Transform.GetChild(3).Rect!.AnchoredPosition = new Vector2(5, 5);
        Step();
        // The moved button has an image and a label, yet the version rises by one and not once per
        // graphic.
        Assert.Equal(version + 1, Drawing(Canvas).Version);
    }

    [Fact]
    public void Graphics_follow_objects_without_a_rectangle_and_leave_with_them()
    {
        var holder = new SceneObject("Holder", Canvas.Transform);
        var image = Add<Image>(holder, "Image", 0, 0, 10, 10);
        Step();
        holder.Transform.LocalPosition = new Vector3(30, 0, 0);
        Step();
        Assert.Equal(30, Drawing(Canvas).Vertices[0].Position.X);

        var group = holder.AddComponent<CanvasGroup>();
        Add<Image>(holder, "Second", 0, 0, 70, 10);
        Step();
        group.Alpha = 0.5f;
        image.Transform.SetAsLastSibling();
        Step();
        // After the reordering, "Second" is drawn first. Vertex 2 is the corner opposite vertex 0,
        // so its X is the holder's 30 plus the width of 70.
        Assert.Equal((100f, (byte)128), (Drawing(Canvas).Vertices[2].Position.X, Drawing(Canvas).Vertices[2].Color.A));
        EngineObject.DestroyNow(holder.Transform.GetChild(0).SceneObject);
        image.Transform.SetParent(null);
        Step();
        Assert.Equal(0, Drawing(Canvas).Vertices.Length);
    }

    [Fact]
    public void Graphics_that_were_away_come_back_in_their_present_size()
    {
        var panel = Add<RectTransform>(Canvas, "Panel", 0, 0, 50, 50);
        var image = Add<Image>(panel, "Image", 0, 0, 0, 0);
        // Stretches the image over its panel, so that its size depends wholly on the panel's.
        image.Rect.AnchorMax = Vector2.One;
        Step();
        panel.SceneObject.SetActive(false);
        // The size changes while the panel is inactive; a mesh kept from before would still be 50
        // wide.
        panel.SizeDelta = new Vector2(70, 50);
        panel.SceneObject.SetActive(true);
        Step();
        Assert.Equal(70, Drawing(Canvas).Vertices[2].Position.X - Drawing(Canvas).Vertices[0].Position.X);
    }

    [Fact]
    public void Effects_get_the_finished_vertices_and_extra_channels_pass_only_when_asked_for()
    {
        var image = Add<Image>(Canvas, "Image", 0, 0, 10, 10);
        image.SceneObject.AddComponent<Doubling>();
        Step();
        // Vertex 4 is the first of the added quad. Its uv1 was set by the effect but stays zero in
        // the drawing until the canvas asks for that channel.
        Assert.Equal((8, Vector4.Zero), (Drawing(Canvas).Vertices.Length, Drawing(Canvas).Vertices[4].Uv1));

        Canvas.Channels = VertexChannels.Uv1;
        Step();
        Assert.Equal(Vector4.One, Drawing(Canvas).Vertices[4].Uv1);
    }

    /// <summary>Adds the first quad once more, with a value in uv1.</summary>
    private sealed class Doubling : MeshEffect
    {
        public override void Modify(UiMesh mesh)
        {
            // Works on a copy, so the first quad keeps its own uv1. The `ref` loop writes into the
            // array's elements themselves.
            var corners = mesh.Vertices.ToArray();
            foreach (ref var corner in corners.AsSpan())
                corner.Uv1 = Vector4.One;
            mesh.AddQuad(corners);
        }
    }
}
