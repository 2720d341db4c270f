/*
 * Renders small scenes into a hidden window and reads the mirror picture that the water component
 * puts into its material as _ReflectionTex. The constructor opens the window and builds the
 * application on its graphics. A test then places a camera and water, with squares where a
 * reflection is wanted, runs one step and looks at the texture.
 */
using System.Numerics;
using Hearth;
using Xunit;

namespace Kiln.Tests.Presentation;

/// <summary>What water mirrors, drawn for real; machines without OpenGL skip these.</summary>
public sealed class WaterTests : IDisposable
{
    private readonly Window _window;
    private readonly Application _app;

    public WaterTests()
    {
        try
        {
            _window = new Window("Water test", 80, 80, hidden: true);
        }
        catch (NoWindowException failure)
        {
            // Skip ends the test by throwing. The throw after it is there for the compiler, which
            // must see that _window is assigned wherever the constructor goes on.
            Assert.Skip(failure.Message);
            throw;
        }
        _app = new Application(new ApplicationOptions { Graphics = _window.Graphics, Width = 80, Height = 80 });
        Application.Rendering.Quality.Level = 3;
    }

    public void Dispose()
    {
        // The application draws with the window's graphics and therefore goes first.
        _app.Dispose();
        _window.Dispose();
    }

    [Fact]
    public void Good_water_mirrors_what_stands_above_it_and_hides_what_lies_below()
    {
        Look();
        Square(new Vector3(0, 1, 5), new Color(1, 0, 0));
        // Lies below the water plane at height 0. Unless it is clipped, its image would appear at
        // height 3, inside the camera's view, and bring green into the picture.
        Square(new Vector3(0, -3, 5), new Color(0, 1, 0));
        var water = Water(OrvWaterFunction.QUALITY.Good);

        _app.Step(0.1f);
        var picture = (RenderTexture)water.SharedMaterial!.GetTexture(ShaderProperty.Id("_ReflectionTex"))!;

        // The camera stands at height 1, so the red square's image lies two units below the middle.
        Assert.Equal((40, 40), (picture.Width, picture.Height));
        // The view is 5 units high on 40 pixels, 8 pixels a unit. Two units below the middle row
        // 20 is row 20 - 16 = 4, counted from the bottom.
        Assert.Equal(new Color32(255, 0, 0), picture.GetPixel(20, 4));
        // Nothing is mirrored in the middle, so the clear colour set in Water shows.
        Assert.Equal(default, picture.GetPixel(20, 20));
        Assert.DoesNotContain(picture.Pixels, pixel => pixel.G > 0);
    }

    [Fact]
    public void Plain_water_spares_the_second_picture()
    {
        Look();
        var water = Water(OrvWaterFunction.QUALITY.Medium);
        _app.Step(0.1f);
        Assert.Null(water.SharedMaterial!.GetTexture(ShaderProperty.Id("_ReflectionTex")));
    }

    private static void Look()
    {
        // An orthographic camera keeps sizes independent of distance, which makes the pixel rows
        // easy to work out.
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 1, 0);
        (camera.Orthographic, camera.OrthographicSize) = (true, 2.5f);
    }

    private static MeshRenderer Water(OrvWaterFunction.QUALITY quality)
    {
        var water = new SceneObject("Water");
        // Inactive until its quality, mask and plane are set, so the component starts with them.
        water.SetActive(false);
        water.Transform.Position = new Vector3(0, 0, 5);
        water.AddComponent<MeshHolder>().Mesh = Mesh.Quad();
        var renderer = water.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = new Material("Hearth/Water");
        var function = water.AddComponent<OrvWaterFunction>();
        (function._WaterQuality, function._ReflectionMask, function._ReflectionPlaneOffset) = (quality, -1, 0);
        function._ReflectionCameraClearColor = Color.Clear;
        water.SetActive(true);
        return renderer;
    }

    private static void Square(Vector3 place, Color color)
    {
        var square = new SceneObject("Square");
        square.Transform.Position = place;
        square.AddComponent<MeshHolder>().Mesh = Mesh.Quad();
        square.AddComponent<MeshRenderer>().SharedMaterial = new Material("Hearth/Unlit") { Color = color };
    }
}
