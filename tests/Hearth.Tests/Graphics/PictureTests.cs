/*
 * Draws small scenes in a hidden window of 160 by 90 pixels and compares single pixels of the
 * captured picture. The constructor opens the window, starts an application on its graphics and
 * listens to the log, so that tests can also demand that no error was reported. Camera, Panel and
 * Square build the scenes at a scale where one world unit is ten pixels and the origin is at pixel
 * (80, 45). A test sets up its scene, steps the application and only then captures.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Hearth.Tests.Graphics;

/// <summary>What OpenGL draws in a hidden window; skipped on machines without OpenGL.</summary>
public sealed class PictureTests : IDisposable
{
    /// <summary>
    /// Note fills this with errors from the log. Drawing does not throw for them, so a test has to
    /// look here.
    /// </summary>
    private readonly List<string> _errors = [];
    private readonly Window _window;
    private readonly Application _app;

    public PictureTests()
    {
        try
        {
            _window = new Window("Picture test", 160, 90, hidden: true);
        }
        catch (NoWindowException failure)
        {
            // Skip leaves the constructor with an exception of its own; the throw below tells the
            // compiler that nothing after it runs without a window.
            Assert.Skip(failure.Message);
            throw;
        }
        _app = new Application(new ApplicationOptions { Graphics = _window.Graphics, Width = 160, Height = 90 });
        Log.Written += Note;
    }

    /// <summary>
    /// The log's event is static and would keep a finished test listening. The application goes
    /// before the window, since it draws with the window's graphics.
    /// </summary>
    public void Dispose()
    {
        Log.Written -= Note;
        _app.Dispose();
        _window.Dispose();
    }

    [Fact]
    public void Every_shader_compiles_at_every_level()
    {
        // Compiles directly on the device, so shaders that no scene uses are covered too.
        var gl = ((GlDevice)_window.Graphics).Gl;
        foreach (var shader in ShaderLibrary.All)
            foreach (var pass in shader.Passes)
                foreach (var variant in pass.Variants)
                    for (var level = 1; level <= 4; level++)
                        GlProgram.Compile(gl, new ShaderSource(shader, pass, variant, level));
        // Trying each combination of switches would take very long, so the last variant gets all
        // of them at once, at the lowest and the highest level.
        foreach (var shader in ShaderLibrary.All)
            foreach (var pass in shader.Passes.Where(pass => pass.Switches != ShaderVariant.Plain))
                foreach (var level in new[] { 1, 4 })
                    GlProgram.Compile(gl, new ShaderSource(shader, pass, pass.Variants.Last() | pass.Switches, level));
        Assert.Empty(_errors);
    }

    [Fact]
    public void Things_canvases_and_cameras_cover_each_other_in_order()
    {
        var world = Camera(0, CameraClear.Color, Layers.Default);
        world.Background = new Color(0, 0, 1);
        // The square is 12 units wide and covers the pixels from 20 to 140, which leaves the
        // background visible at 10.
        Square(new Color(1, 0, 0), Layers.Default, new Vector3(0, 0, 2), 6, 0);

        // The second camera clears depth alone, so the picture of the first stays visible around
        // its own things.
        var ui = Camera(1, CameraClear.DepthOnly, Layers.UI);
        var canvas = new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>();
        canvas.Camera = ui;
        Panel(canvas.Transform, 40, new Color(0, 1, 0));
        // This square is far behind the next one and yet must end on top: the sorting order
        // decides, not the distance. It covers 70 to 90, the next one 40 to 120.
        Square(new Color(1, 1, 1), Layers.UI, new Vector3(0, 0, 50), 1, order: 1);
        Square(new Color(1, 0, 1), Layers.UI, new Vector3(0, 0, 1), 4, order: -1);

        _app.Step(0.1f);
        _app.Step(0.1f);
        var picture = Application.Rendering.Capture();
        // From the left edge to the middle: background, world square, effect below the canvas, canvas, effect above it.
        Assert.Equal(
            [new(0, 0, 255), new(255, 0, 0), new(255, 0, 255), new(0, 255, 0), new Color32(255, 255, 255)],
            new[] { 10, 30, 50, 65, 80 }.Select(x => picture.GetPixel(x, 45)));
        Assert.Empty(_errors);
    }

    [Fact]
    public void A_shape_mask_cuts_what_lies_below_it()
    {
        var camera = Camera(0, CameraClear.Color, Layers.UI);
        camera.Background = new Color(0, 0, 1);
        var canvas = new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>();
        canvas.Camera = camera;
        var mask = Panel(canvas.Transform, 40, new Color(1, 0, 0));
        mask.SceneObject.AddComponent<ShapeMask>();
        // The child is wider than the mask, 40 to 120 against 60 to 100. Pixel 50 therefore lies
        // in the child but outside the mask and has to stay blue.
        Panel(mask.Transform, 80, new Color(0, 1, 0));
        // This panel is a sibling of the mask and not its child; it shows that the mask's effect
        // ends with its children.
        Panel(canvas.Transform, 10, new Color(1, 1, 1));

        _app.Step(0.1f);
        var picture = Application.Rendering.Capture();
        Assert.Equal(
            [new(0, 0, 255), new(0, 255, 0), new Color32(255, 255, 255)], new[] { 50, 70, 80 }.Select(x => picture.GetPixel(x, 45)));
    }

    [Fact]
    public void A_picture_that_no_camera_made_yet_is_clear_and_leaves_the_rest_in_place()
    {
        var camera = Camera(0, CameraClear.Color, Layers.UI);
        camera.Background = new Color(0, 0, 1);
        var canvas = new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>();
        canvas.Camera = camera;
        var preview = new SceneObject("Preview", canvas.Transform).AddComponent<RawImage>();
        // No camera draws into this texture, so its content has to count as transparent. The image
        // covers 40 to 120, and the blue at pixel 50 must show through it.
        preview.Texture = RenderTexture.GetTemporary(32, 32, 16);
        preview.Rect.SizeDelta = new Vector2(80);
        Panel(canvas.Transform, 10, new Color(0, 1, 0));

        _app.Step(0.1f);
        var picture = Application.Rendering.Capture();
        Assert.Equal([new(0, 0, 255), new Color32(0, 255, 0)], new[] { 50, 80 }.Select(x => picture.GetPixel(x, 45)));
    }

    [Fact]
    public void A_small_picture_drawn_last_leaves_the_smoothed_screen_whole()
    {
        Application.Rendering.Quality.Multisampling = 4;
        Camera(0, CameraClear.Color, Layers.Default).Background = new Color(0, 0, 1);
        // The greater depth makes this camera draw last, so the capture has to take the screen and
        // not the small target that was drawn into just before.
        Camera(1, CameraClear.Color, Layers.UI).Target = new RenderTexture(16, 16);

        _app.Step(0.1f);
        Assert.Equal(new Color32(0, 0, 255), Application.Rendering.Capture().GetPixel(80, 45));
    }

    [Fact]
    public void New_letters_reach_the_device_without_the_rest_of_their_picture()
    {
        Camera(0, CameraClear.Color, Layers.UI).Background = new Color(0, 0, 1);
        var label = new SceneObject("Label", new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>().Transform).AddComponent<Label>();
        label.Text = "ab";
        _app.Step(0.1f);
        var old = Application.Rendering.Capture().Pixels;
        // Only "c" is new here; "b" is already in the glyph texture. The step after this has to
        // bring the new letter to the device.
        label.Text = "bc";
        _app.Step(0.1f);
        var seen = Application.Rendering.Capture().Pixels;
        // Sends the whole glyph texture. If the partial update was complete, the picture does not
        // change.
        Application.UI.Glyphs.Texture.Apply();
        _app.Step(0.1f);
        // Without this check the test would also pass if the label had never been drawn anew.
        Assert.NotEqual(old, seen);
        Assert.Equal(Application.Rendering.Capture().Pixels, seen);
    }

    [Fact]
    public void A_light_map_tints_each_of_two_equal_things_by_its_own_place()
    {
        Camera(0, CameraClear.Color, Layers.Default);
        var map = new Texture(4, 1);
        (map.Pixels[0], map.Pixels[1], map.Pixels[2], map.Pixels[3]) = (new(128, 0, 0), new(128, 0, 0), new(0, 128, 0), new(0, 128, 0));
        // The left half of the map is red and the right half green.
        map.Apply();
        Application.Scenes.Active.Surroundings.Lightmaps.Add(new Lightmap { Color = map });
        // Mesh and material are shared, so the things can be drawn together and must still keep
        // their own place in the light map.
        var (mesh, material) = (Mesh.Quad(), new Material("Hearth/Clay"));
        mesh.LightUv = mesh.Uv;
        // Half the map's width is used from the given offset: 0 takes the red half, 0.5 the green
        // one. Index 1 points past the only map, which leaves the third thing without one. The
        // things appear around the pixels 40, 80 and 120.
        foreach (var (x, index, offset) in new[] { (-4, 0, 0), (0, 0, 0.5f), (4, 1, 0) })
        {
            var thing = new SceneObject("Thing");
            (thing.Transform.Position, thing.Transform.LocalScale) = (new Vector3(x, 0, 5), new Vector3(3));
            thing.AddComponent<MeshHolder>().Mesh = mesh;
            var renderer = thing.AddComponent<MeshRenderer>();
            (renderer.SharedMaterial, renderer.LightmapIndex, renderer.LightmapPlace) = (material, index, new Vector4(0.5f, 1, offset, 0));
        }

        _app.Step(0.1f);
        var picture = Application.Rendering.Capture();
        var (red, green, plain) = (picture.GetPixel(40, 45), picture.GetPixel(80, 45), picture.GetPixel(120, 45));
        // A map value of 128 leaves a channel about as bright as it is without a map, and 0
        // darkens it to less than a third.
        Assert.InRange(red.R, plain.R - 8, plain.R + 8);
        Assert.InRange(green.G, plain.G - 8, plain.G + 8);
        Assert.True(red.G < plain.G / 3 && green.R < plain.R / 3, $"{red}, {green}, {plain}");
        Assert.Empty(_errors);
    }

    [Fact]
    public void A_cameras_own_surroundings_light_its_picture_alone()
    {
        var red = Camera(0, CameraClear.Color, Layers.Default);
        red.Surroundings = new Surroundings { AmbientSky = new Color(1, 0, 0), AmbientGround = new Color(1, 0, 0) };
        red.Viewport = new Rect(0, 0, 0.5f, 1);
        Camera(1, CameraClear.Color, Layers.Default).Viewport = new Rect(0.5f, 0, 0.5f, 1);
        // The lit material replaces the plain one from Square, which would show no ambient light.
        // Pure red light leaves no green in the left half.
        Square(Color.White, Layers.Default, new Vector3(0, 0, 5), 9, 0).SharedMaterial = new Material("Hearth/Lit");

        _app.Step(0.1f);
        var picture = Application.Rendering.Capture();
        Assert.Equal((true, false), (picture.GetPixel(40, 45).G == 0, picture.GetPixel(120, 45).G == 0));
    }

    [Fact]
    public void What_hides_a_cameras_subject_is_cleared_away_before_it()
    {
        var camera = Camera(0, CameraClear.Color, Layers.Default);
        (camera.Orthographic, camera.FieldOfView, camera.Background) = (false, 40, new Color(0, 0, 1));
        var tree = new SceneObject("Tree");
        (tree.Transform.Position, tree.Transform.LocalScale) = (new Vector3(0, 0, 7), new Vector3(20));
        tree.AddComponent<MeshHolder>().Mesh = Mesh.Quad();
        tree.AddComponent<MeshRenderer>().SharedMaterial = new Material("Hearth/Thinning");

        // The tree stands at 7. A subject at 6 is in front of it, so the tree stays whole; one at
        // 10 is hidden, so the tree opens in the middle, at pixel 80, but not near the edge, at
        // 20.
        var seen = new[] { 6, 10 }.Select(distance =>
        {
            camera.Subject = new Vector3(0, 0, distance);
            _app.Step(0.1f);
            var picture = Application.Rendering.Capture();
            return (picture.GetPixel(80, 45) == new Color32(0, 0, 255), picture.GetPixel(20, 45) == new Color32(0, 0, 255));
        });
        // The steps above run only now, while the sequence is compared, so the check for errors
        // has to come after this line.
        Assert.Equal([(false, false), (true, false)], seen);
        Assert.Empty(_errors);
    }

    /// <summary>
    /// Looking up by 30 degrees fills the picture with sky, looking down by 20 with water.
    /// </summary>
    [Theory]
    [InlineData(-30)]
    [InlineData(20)]
    public void Sky_and_water_move_on_smoothly_when_the_time_of_shaders_begins_anew(float downwards)
    {
        Application.Rendering.Quality.Level = 4;
        Application.Rendering.SetGlobalKeyword("WATER_VERTEX_DISPLACEMENT_ON", true);
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        (camera.Transform.Position, camera.Transform.Rotation) = (new Vector3(0, 2, 0), Rotations.FromEuler(new Vector3(downwards, 0, 0)));
        var water = new SceneObject("Water");
        (water.Transform.Rotation, water.Transform.LocalScale) = (Rotations.FromEuler(new Vector3(90, 0, 0)), new Vector3(200));
        water.AddComponent<MeshHolder>().Mesh = Mesh.Quad();
        water.AddComponent<MeshRenderer>().SharedMaterial = new Material("Hearth/Water");

        // The first two moments are 0.01 seconds apart, on either side of 1000. A jump there would
        // make them differ about as much as the third, ten seconds later.
        var (before, after, later) = (At(999.995f), At(1000.005f), At(1010));
        Assert.True(Difference(before, after) < 0.1 * Difference(before, later));

        Texture At(float seconds)
        {
            Application.Clock.Time = seconds;
            // A step of 0 draws without moving the clock on from the time just set.
            _app.Step(0);
            return Application.Rendering.Capture();
        }

        // Gives the mean over the pixels of the summed differences in red, green and blue.
        static double Difference(Texture one, Texture other) =>
            one.Pixels.Zip(other.Pixels, (a, b) => Math.Abs(a.R - b.R) + Math.Abs(a.G - b.G) + Math.Abs(a.B - b.B)).Average();
    }

    [Fact]
    public void Mipmaps_may_be_switched_on_later_and_a_destroyed_texture_leaves_the_device()
    {
        Camera(0, CameraClear.Color, Layers.Default);
        var texture = new Texture(64, 64);
        texture.Pixels.AsSpan().Fill(new Color32(0, 255, 0));
        var square = Square(new Color(1, 1, 1), Layers.Default, new Vector3(0, 0, 1), 2, 0);
        square.SharedMaterial!.MainTexture = texture;
        _app.Step(0.1f);
        // The texture is already on the device without smaller levels. OpenGL shows a texture as
        // black when its filter asks for levels that are missing, so they have to be made now.
        texture.Mipmaps = true;
        _app.Step(0.1f);
        Assert.Equal(new Color32(0, 255, 0), Application.Rendering.Capture().GetPixel(80, 45));

        var gl = ((GlDevice)_window.Graphics).Gl;
        // Takes the name of the texture that the last drawing left bound, so nothing may bind
        // another one before this line.
        gl.GetInteger(GLEnum.TextureBinding2D, out var name);
        EngineObject.DestroyNow(square.SceneObject);
        EngineObject.DestroyNow(texture);
        // The texture's removal from the device is checked after a further step.
        _app.Step(0.1f);
        Assert.False(gl.IsTexture((uint)name));
    }

    private static Image Panel(Transform parent, float size, Color color)
    {
        var panel = new SceneObject("Panel", parent).AddComponent<Image>();
        panel.Color = color;
        panel.Rect.SizeDelta = new Vector2(size);
        return panel;
    }

    /// <summary>
    /// Sees a single layer. The orthographic size is half the height, so 9 units fill 90 pixels.
    /// </summary>
    private static Camera Camera(float depth, CameraClear clear, int layer)
    {
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        (camera.Depth, camera.Clear, camera.CullingMask) = (depth, clear, 1 << layer);
        (camera.Orthographic, camera.OrthographicSize) = (true, 4.5f);
        return camera;
    }

    /// <param name="size">Height in units of ten pixels. The width is twice the height.</param>
    private static MeshRenderer Square(Color color, int layer, Vector3 place, float size, int order)
    {
        var square = new SceneObject("Square") { Layer = layer };
        square.Transform.Position = place;
        // With the width doubled, a square of size 6 reaches 60 pixels to either side of the
        // middle.
        square.Transform.LocalScale = new Vector3(size * 2, size, 1);
        square.AddComponent<MeshHolder>().Mesh = Mesh.Quad();
        var renderer = square.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = new Material("Unlit/Transparent") { Color = color };
        renderer.SortingOrder = order;
        return renderer;
    }

    /// <summary>
    /// Warnings and plain messages are let through; only errors and exceptions count against a
    /// test.
    /// </summary>
    private void Note(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            _errors.Add(message);
    }
}
