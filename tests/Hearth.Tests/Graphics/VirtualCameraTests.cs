/*
 * Checks which virtual camera a CameraBrain picks, how the picture passes to the next one, and how
 * targets steer a view. The tests put a brain on a real object, place views through Put and run
 * frames of 0.1 seconds with App.Step before they read the real transform. Put derives position
 * and field of view from one number, so either tells which view is shown.
 */
using System.Numerics;

namespace Hearth.Tests.Graphics;

/// <summary>Which virtual camera is shown, and how cameras blend and follow.</summary>
public sealed class VirtualCameraTests : EngineTest
{
    [Fact]
    public void The_foremost_live_camera_shows_and_the_latest_wins_among_equals()
    {
        var real = new SceneObject("Real").AddComponent<Camera>();
        var brain = real.SceneObject.AddComponent<CameraBrain>();
        Assert.Null(brain.ActiveCamera);
        VirtualCamera[] views = [Put(1), Put(2), Put(3)];
        Assert.Same(views[2], brain.ActiveCamera);

        // Switching a view off and on again makes it the latest, so it now wins over the third.
        views[0].SceneObject.SetActive(false);
        views[0].SceneObject.SetActive(true);
        App.Step(0.1f);
        Assert.Equal((new Vector3(1, 0, 0), 31), (real.Transform.Position, real.FieldOfView));

        views[1].Priority = 11;
        // A disabled brain still names the view with the highest priority but no longer moves the
        // real camera, whose field of view stays 31.
        brain.Enabled = false;
        Assert.Same(views[1], brain.ActiveCamera);
        App.Step(0.1f);
        Assert.Equal((31, 10), (real.FieldOfView, views[1].DefaultPriority));
    }

    [Theory]
    [InlineData(CameraBlend.Cut, 10, false)]
    [InlineData(CameraBlend.Linear, 2.5f, false)]
    [InlineData(CameraBlend.EaseInOut, 1.5625f, false)]
    [InlineData(CameraBlend.Linear, 2.5f, true)]
    public void A_change_of_camera_blends_from_the_present_picture_also_to_a_camera_that_the_picture_carries(
        CameraBlend style, float afterAQuarter, bool isCarried)
    {
        var brain = new SceneObject("Real").AddComponent<CameraBrain>();
        (brain.BlendStyle, brain.BlendTime) = (style, 2);
        Put(0);
        App.Step(0.1f);

        Put(10).Transform.SetParent(isCarried ? brain.Transform : null);
        // Five frames are a quarter of the 2 seconds: linear gives 10 * 0.25 = 2.5, easing 10 * (3
        // * 0.25² - 2 * 0.25³) = 1.5625. The other 25 frames run past the end of the blend.
        foreach (var (frames, place) in new[] { (5, afterAQuarter), (25, 10) })
        {
            for (var i = 0; i < frames; i++)
                App.Step(0.1f);
            Assert.Equal(place, brain.Transform.Position.X, 0.01f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Targets_move_and_turn_only_a_camera_that_uses_them(bool uses)
    {
        var brain = new SceneObject("Real").AddComponent<CameraBrain>();
        var view = Put(1);
        (view.Follows, view.Aims, view.Offset) = (uses, uses, new Vector3(-3, 0, 0));
        view.Follow = view.LookAt = new SceneObject("Player").Transform;
        view.Follow.Position = new Vector3(10, 0, 0);

        App.Step(0.1f);

        // The offset puts the view at 10 - 3 = 7, from where the player lies along +X.
        Assert.Equal(uses ? 7 : 1, brain.Transform.Position.X);
        Assert.Equal(uses ? 1 : 0, brain.Transform.Forward.X, 0.001f);
    }

    private static VirtualCamera Put(int place)
    {
        var view = new SceneObject("View").AddComponent<VirtualCamera>();
        view.Transform.Position = new Vector3(place, 0, 0);
        view.FieldOfView = 30 + place;
        return view;
    }
}
