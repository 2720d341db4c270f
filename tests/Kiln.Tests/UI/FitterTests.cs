/*
 * Checks components that adjust a size, position, scale or material to their surroundings. Most
 * tests set the screen or the layout up first, add the component, and step some frames so that it
 * can do its work before the result is read. The fading picture is the exception: its material is
 * settled as soon as the component is added or enabled.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Tests.UI;

/// <summary>Components that fit themselves to the screen, to their children, or to the part of a texture that is shown.</summary>
public sealed class FitterTests : WidgetTest
{
    /// <summary>
    /// The numbers compare the screen's shape with 1920 by 1080. At 2400 by 1080 the screen is 1.25
    /// times as wide, so STRETCH gives 1.25 across and BASE_HEIGHT 1 / 1.25 = 0.8. At 1024 by 768
    /// the ratio is 0.75, and STRETCH gives 1 / 0.75 = 1.333 upwards. Match is 1 only for the wider
    /// screen.
    /// </summary>
    [Theory]
    [InlineData(2400, 1080, AutoScale.ScaleMode.BASE_HEIGHT, 0.8f, 0.8f, 1)]
    [InlineData(2400, 1080, AutoScale.ScaleMode.STRETCH, 1.25f, 1, 1)]
    [InlineData(1920, 1080, AutoScale.ScaleMode.STRETCH, 1, 1, 0)]
    [InlineData(1024, 768, AutoScale.ScaleMode.BASE_WIDTH, 0.75f, 0.75f, 0)]
    [InlineData(1024, 768, AutoScale.ScaleMode.STRETCH, 1, 1.333f, 0)]
    public void Scale_and_match_follow_the_shape_of_the_screen(int width, int height, AutoScale.ScaleMode mode, float x, float y, float match)
    {
        Application.Screen.SetResolution(width, height);
        Step(0.1f);
        var scaler = Canvas.SceneObject.AddComponent<CanvasScaler>();
        // Starts between the two expected values, so that a result of 0 or 1 must have been set by
        // CanvasFit.
        scaler.Match = 0.5f;
        Canvas.SceneObject.AddComponent<CanvasFit>();
        var scale = Add<AutoScale>(100, 100);
        // Kept separately because the AutoScale component is expected to be gone once it has done
        // its work.
        var scaled = scale.Transform;
        scale.m_ScaleMode = mode;
        Step(0.1f, 3);
        Assert.True(Vector3.Distance(new Vector3(x, y, 1), scaled.LocalScale) < 0.001f);
        Assert.Equal((match, false), (scaler.Match, scale.IsAlive()));
    }

    [Theory]
    [InlineData(true, -40)]
    [InlineData(false, 0)]
    public void Turning_the_device_moves_things_only_if_it_has_a_notch(bool hasNotch, float x)
    {
        var fit = Add<FitIphoneX>(100, 100);
        fit.LandscapeRightPos = new Vector3(-40, 0, 0);
        (UIFitTool.IsFringeScreen, Application.Screen.Orientation) = (hasNotch, 4);
        Step(0.1f);
        // The flag is static and would reach other tests. It is put back before the check, so that
        // a failure cannot leave it on.
        UIFitTool.IsFringeScreen = false;
        Assert.Equal(x, fit.Transform.Rect!.AnchoredPosition.X);
    }

    [Fact]
    public void A_fading_picture_has_its_own_material_only_if_it_shows_part_of_its_texture()
    {
        var picture = Add<RawImage>(100, 100);
        var shared = picture.Material;
        picture.UvRect = new Rect(0.25f, 0, 0.5f, 1);
        var fade = picture.SceneObject.AddComponent<EdgeFadeComponent>();
        Assert.NotSame(shared, picture.Material);
        // The vector holds the size of the shown part first and its offset second.
        Assert.Equal(new Vector4(0.5f, 1, 0.25f, 0), picture.Material.GetVector("_MainTex_ST"));

        fade.Enabled = false;
        // Changed while the component is off, because the choice of material is made again when it
        // is enabled.
        picture.UvRect = new Rect(0, 0, 1, 1);
        fade.Enabled = true;
        Assert.Same(shared, picture.Material);
    }

    /// <summary>The list is resized once its number of children has changed.</summary>
    [Theory]
    [InlineData(0.5f, 0.5f)]
    [InlineData(0, 1)]
    public void A_list_is_as_high_as_its_children_and_keeps_its_width_for_one_that_fills_it(float left, float right)
    {
        var list = Add<FitSizeWithChild>(200, 10).Transform.Rect!;
        (list.AnchorMin, list.AnchorMax) = (new Vector2(left, 0.5f), new Vector2(right, 0.5f));
        Step(0.1f);
        Add<Image>(120, 40, list);
        // With anchors from 0 to 1, a width of -20 means 20 less than the list. Such a child
        // follows the list's width and cannot determine it, so the 200 stays.
        var filling = Add<Image>(-20, 60, list).Rect;
        (filling.AnchorMin, filling.AnchorMax) = (new Vector2(0, 0.5f), new Vector2(1, 0.5f));
        // Fills the list in both directions and must add nothing to the height, which is 40 + 60 =
        // 100.
        var background = Add<Image>(0, 0, list).Rect;
        (background.AnchorMin, background.AnchorMax) = (Vector2.Zero, Vector2.One);
        Step(0.1f, 3);
        Assert.Equal(new Vector2(200, 100), list.SizeDelta);
    }
}
