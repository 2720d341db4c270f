/*
 * Draws real frames and compares their pixels to check blur, rings and a replacement shader. The
 * constructor puts a red square in view after the base class has set up the window and the camera.
 * Tests take a reference picture first, add or switch an effect, then draw again; time passes only
 * where a step is given to Picture.
 */
using System.Numerics;
using Hearth;
using MobilePostProcessing;

namespace Kiln.Tests.Presentation;

/// <summary>Effects on a camera's finished picture.</summary>
public sealed class ScreenEffectTests : PictureTest
{
    public ScreenEffectTests() => Square(new Vector3(1, 0.5f, 4), Red);

    [Fact]
    public void A_radial_blur_waits_follows_its_curve_and_leaves_the_picture_as_it_was()
    {
        var blur = Add<MobilePostProcessingBehaviour>(Lens.SceneObject).profile!.blur;
        var sharp = Picture();
        Add<RadialBlurCtrl>(new SceneObject("Blur"), ctrl =>
            (ctrl.is_test, ctrl.Delay, ctrl.Duration, ctrl.Intensity, ctrl.Curve) = (true, 0.3f, 0.5f, 0.04f, Curve.Linear));

        // Time advances by 0.125 s a frame, a quarter of the duration of 0.5, so the linear curve
        // adds 0.04 / 4 = 0.01, or 10 thousandths, per frame. The first blurred frame is expected
        // at full strength, before the curve counts from 10.
        var frames = Enumerable.Range(0, 10)
            .Select(_ => (IsBlurred: !Picture(0.125f).SequenceEqual(sharp), blur.settings.RadialBlur.curIntensity)).ToArray();

        Assert.Equal([0, 0, 0, 40, 10, 20, 30, 40, 0, 0], frames.Select(frame => MathF.Round(frame.curIntensity * 1000)));
        Assert.All(frames, frame => Assert.Equal(frame.curIntensity > 0, frame.IsBlurred));
        Assert.Empty(Lens.Effects);
    }

    [Fact]
    public void An_even_blur_is_drawn_while_post_processing_is_on()
    {
        var effects = Add<MobilePostProcessingBehaviour>(Lens.SceneObject);
        effects.profile!.blur.settings = new(BlurModel.Method.FastBlur, new(blurAmount: 4, null), default);
        AssertChanges(() => effects.profile.blur.enabled = true);
        AssertChanges(() => effects.Enabled = false);
    }

    [Fact]
    public void Rings_cover_what_other_cameras_drew_and_restart_when_switched_on()
    {
        var calm = Picture();
        var post = Add<Camera>(new SceneObject("Post"), camera => (camera.Clear, camera.CullingMask, camera.Depth) = (CameraClear.Nothing, 0, 1));
        Add<ScreenRings>(post.SceneObject, rings => rings.Speed = 4);
        Assert.NotEqual(calm, Picture(0.1f));

        post.SceneObject.SetActive(false);
        post.SceneObject.SetActive(true);
        // No time passes in this frame, so rings that kept their old age would still show.
        Assert.Equal(calm, Picture());
    }

    [Fact]
    public void A_replacement_shader_also_draws_transparent_objects()
    {
        Square(new Vector3(1, 0.5f, 4.1f), Red, "Unlit/Transparent");
        (Lens.Background, Lens.ReplacementShader) = (Color.Black, Shader.Find("Custom/Overdraw"));
        Assert.InRange(ColorAt(new Vector3(1, 0.5f, 4)).R, 49, 53);
    }
}
