/*
 * Checks mirrors and haze both by the pixels on the screen and by the reflection texture that a
 * mirror puts in its material. The base class supplies the camera; Mirror lays a level floor with
 * a chosen mirror component, while Water sets up an upright square for the tests that look along
 * the horizon. Mirrors do their work while a frame is drawn, so a test must step or take a picture
 * before it reads a reflection. Settings are filled in before a component wakes.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Tests.Presentation;

/// <summary>What water and other mirrors show.</summary>
public sealed class WaterTests : PictureTest
{
    private static readonly Vector3 _above = new(0, 1, 5);
    /// <summary>
    /// The point _above mirrored in the plane y = 0, where Floor lies. Looking at it from the
    /// camera, the line of sight crosses the floor at about z = 3.3, within its range of 1 to 9.
    /// </summary>
    private static readonly Vector3 _image = new(0, -1, 5);

    [Fact]
    public void Good_water_mirrors_what_stands_above_it_and_hides_what_lies_below()
    {
        LookLevel();
        Square(new Vector3(0, 1, 5), new Color(1, 0, 0));
        // Mirrored, this square would stand at height 3, two units above the middle, in row 20 + 2
        // * 8 = 36. That is inside the picture, so the absence of green shows that things below
        // the water are cut off.
        Square(new Vector3(0, -3, 5), new Color(0, 1, 0));
        var water = Water(OrvWaterFunction.QUALITY.Good);

        App.Step(0.1f);
        var picture = (RenderTexture)water.SharedMaterial!.GetTexture(ShaderProperty.Id("_ReflectionTex"))!;

        // The camera stands at height 1, so the red square's image lies two units below the middle.
        Assert.Equal((40, 40), (picture.Width, picture.Height));
        // The mirror has 40 rows for 5 units, 8 to a unit. Two units below the middle row 20 is 20
        // - 2 * 8 = 4.
        Assert.Equal(new Color32(255, 0, 0), picture.GetPixel(20, 4));
        Assert.Equal(default, picture.GetPixel(20, 20));
        Assert.DoesNotContain(picture.Pixels, pixel => pixel.G > 0);
    }

    [Fact]
    public void Plain_water_needs_no_second_picture()
    {
        LookLevel();
        var water = Water(OrvWaterFunction.QUALITY.Medium);
        App.Step(0.1f);
        Assert.Null(water.SharedMaterial!.GetTexture(ShaderProperty.Id("_ReflectionTex")));
    }

    [Theory]
    [InlineData(nameof(OrvWaterFunction))]
    [InlineData(nameof(PlaneReflection))]
    [InlineData(nameof(SimplePlanarReflection))]
    [InlineData(nameof(WaterControl))]
    public void A_mirror_still_works_beside_another_one(string kind)
    {
        Square(_above, Red);
        Mirror(kind);
        // The second floor starts at z = 9, where the first one ends, and lies 0.5 lower, so the
        // two mirrors need different planes within one frame.
        var other = Mirror(kind);
        (other.Name, other.Transform.Position) = ("Other", new Vector3(0, -0.5f, 13));

        // The square is 1 wide, so a point one unit to the side misses its image and shows the
        // plain surface. Comparing the two allows for the surface's own tint.
        var (image, beside) = (ColorAt(_image), ColorAt(_image + Vector3.UnitX));
        Assert.True(image.R > beside.R + 10 && image.B < beside.B - 10, $"{image} beside {beside}");
        // Mirroring reverses the winding of triangles. If the flag stayed set after the mirrors
        // had drawn, later drawing would drop the wrong faces.
        Assert.False(Application.Rendering.InvertsCulling);
    }

    [Fact]
    public void Water_follows_its_settings()
    {
        Square(_above, Red);
        // Reaches from -0.5 to 0.5 in height and so cuts through the water level, which gives the
        // edge blend a shore to work on.
        Square(new Vector3(1.5f, 0, 3), Color.White);
        var water = (OrvWaterFunction)Mirror(nameof(OrvWaterFunction));
        water.GetComponent<Renderer>()!.SharedMaterial!.SetFloat("_EdgeDepth", 0.5f);
        Action[] changes =
        [
            () => water._EdgeBlend = true,
            () => water._EnableGerstner = true,
            () => water._WaterQuality = OrvWaterFunction.QUALITY.Medium,
            () => water._WaterQuality = OrvWaterFunction.QUALITY.Low,
        ];

        // The joined delegate sets the value first and then calls RefreshParam. Changes add up:
        // each picture is compared with the one after the previous change, so the order of the
        // list matters.
        foreach (var change in changes)
            AssertChanges(change + water.RefreshParam);

        Assert.Equal(DepthTextureMode.Depth, Lens.DepthTextureMode);
        // RefreshParam is not called here; drawing the next picture is enough to give up the depth
        // texture.
        water._EdgeBlend = false;
        Picture();
        Assert.Equal(DepthTextureMode.None, Lens.DepthTextureMode);
    }

    [Fact]
    public void Water_mirrors_the_sky_of_its_camera()
    {
        var water = (OrvWaterFunction)Mirror(nameof(OrvWaterFunction));
        water._ReflectSkybox = true;
        // The camera clears to a colour, so this sky is looked for in the reflection and not on
        // the screen. With both colours red, a low green value tells it from a pale sky.
        Lens.SkyMaterial = new Material("Hearth/Sky");
        Lens.SkyMaterial.SetColor("_Top", Red);
        Lens.SkyMaterial.SetColor("_Horizon", Red);
        Picture();
        Assert.InRange(ReflectionOf(water)!.GetPixel(20, 2).G, 0, 40);
    }

    [Fact]
    public void Mirrors_return_their_textures_and_get_new_ones()
    {
        var (plane, water) = ((PlaneReflection)Mirror(nameof(PlaneReflection)), (WaterControl)Mirror(nameof(WaterControl)));
        Picture();
        // Both textures must be noted before the change, because the materials point to other ones
        // afterwards.
        var (large, lent) = (ReflectionOf(plane), ReflectionOf(water));

        (plane.textureSize, water.Enabled) = (256, false);
        Picture();
        Assert.Equal((false, 256), (large.IsAlive(), ReflectionOf(plane)!.Width));
        // Asking the pool for the same size and depth yields the very texture that the disabled
        // water held, which proves that it was given back. The request also takes it out of the
        // pool again, so the water must get a different one below.
        Assert.Same(lent, RenderTexture.GetTemporary(lent!.Width, lent.Height, 16));

        water.Enabled = true;
        Assert.NotSame(lent, ReflectionOf(water));
        Assert.Same(water.reflectCamera!.Target, ReflectionOf(water));
    }

    [Fact]
    public void The_mirror_of_a_lake_follows_the_size_of_the_picture()
    {
        var water = Mirror(nameof(OrvWaterFunction));
        foreach (var side in new[] { 80, 120 })
        {
            // The mirror measures half the screen each way: 160 by 80 gives 80 by 40, and 240 by
            // 120 gives 120 by 60.
            Application.Screen.SetResolution(side * 2, side);
            Picture();
            Assert.Equal((side, side / 2), (ReflectionOf(water)!.Width, ReflectionOf(water)!.Height));
        }
    }

    [Fact]
    public void Haze_bends_what_lies_behind_it_and_does_nothing_without_its_camera()
    {
        Square(_above, Red);
        var haze = Square(new Vector3(0, 1.2f, 4), Color.White, "Hearth/Haze");
        (haze.SceneObject.Layer, haze.Transform.LocalScale) = (Layers.TransparentFX, new Vector3(3));
        haze.SharedMaterial!.SetFloat("_Strength", 0.5f);
        var distortion = Add<SimplePlanarDistortion>(haze.SceneObject);

        // AssertChanges draws twice before the camera is assigned, so the component must also get
        // through frames without one.
        AssertChanges(() => distortion.subCamera = OwnCamera());
        Assert.InRange(ColorAt(_above).R, 150, 255);
    }

    [Fact]
    public void Mirrors_with_grass_and_an_effect_allocate_nothing_in_a_steady_frame()
    {
        foreach (var kind in new[] { nameof(OrvWaterFunction), nameof(PlaneReflection), nameof(SimplePlanarReflection), nameof(WaterControl) })
            Mirror(kind);
        GrassTests.Paint();
        Add<MobilePostProcessing.MobilePostProcessingBehaviour>(Lens.SceneObject).profile!.blur.enabled = true;

        // At first each frame compiles a shader.
        Step(100);
        // Measured only after the warm-up, over ten frames, so that a cost that does not occur in
        // every frame has a chance to show.
        Assert.Equal(0, Allocated(() => Step(10)));

        void Step(int frames)
        {
            for (var i = 0; i < frames; i++)
                App.Step(0.01f);
        }
    }

    /// <summary>
    /// Reads the shared material, so it is null as long as no mirror has stored a texture there.
    /// </summary>
    private static Texture? ReflectionOf(Component mirror) => mirror.GetComponent<Renderer>()!.SharedMaterial!.GetTexture("_ReflectionTex");

    /// <summary>
    /// Disabled while its owner is still inactive, so it never wakes as an enabled camera.
    /// </summary>
    private static Camera OwnCamera() => Add<Camera>(new SceneObject("Own camera"), camera => camera.Enabled = false);

    /// <summary>
    /// Builds a new floor with its own material on every call, always in the same place. The name
    /// picks the shader, and a kind without its own case becomes an OrvWaterFunction of high
    /// quality.
    /// </summary>
    private static Component Mirror(string kind)
    {
        var floor = Floor(kind.Contains("Water") ? "Hearth/Water" : "Hearth/Mirror").SceneObject;
        return kind switch
        {
            nameof(PlaneReflection) => Add<PlaneReflection>(floor),
            nameof(SimplePlanarReflection) => Add<SimplePlanarReflection>(floor, mirror => mirror.reflectionCamera = OwnCamera()),
            nameof(WaterControl) =>
                Add<WaterControl>(floor, water => (water.reflectCamera, water.reflectTextureW, water.reflectTextureH) = (OwnCamera(), Side, Side)),
            _ => Add<OrvWaterFunction>(floor, water => (water._WaterQuality, water._ReflectionMask) = (OrvWaterFunction.QUALITY.High, -1)),
        };
    }

    /// <summary>
    /// Uses an upright square, since the camera of LookLevel would see a level floor edge on. The
    /// clear colour is transparent, so pixels that mirror nothing equal the default Color32.
    /// </summary>
    private static MeshRenderer Water(OrvWaterFunction.QUALITY quality)
    {
        var renderer = Square(new Vector3(0, 0, 5), Color.White, "Hearth/Water");
        Add<OrvWaterFunction>(renderer.SceneObject, water =>
            (water._WaterQuality, water._ReflectionMask, water._ReflectionPlaneOffset, water._ReflectionCameraClearColor) =
                (quality, -1, 0, Color.Clear));
        return renderer;
    }

    /// <summary>
    /// Looks along z from height 1. Half the view is 2.5 units high, so heights from -1.5 to 3.5
    /// are visible, at 80 / 5 = 16 pixels to a unit.
    /// </summary>
    private void LookLevel()
    {
        Lens.Transform.SetPose(new Vector3(0, 1, 0), Quaternion.Identity);
        (Lens.Orthographic, Lens.OrthographicSize) = (true, 2.5f);
    }
}
