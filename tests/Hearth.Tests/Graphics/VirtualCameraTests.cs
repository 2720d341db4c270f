using System.Numerics;

namespace Hearth.Tests.Graphics;

/// <summary>Which virtual camera shows.</summary>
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

        views[0].SceneObject.SetActive(false);
        views[0].SceneObject.SetActive(true);
        App.Step(0.1f);
        Assert.Equal((new Vector3(1, 0, 0), 31), (real.Transform.Position, real.FieldOfView));

        views[1].Priority = 11;
        brain.Enabled = false;
        Assert.Same(views[1], brain.ActiveCamera);
        App.Step(0.1f);
        Assert.Equal((31, 10), (real.FieldOfView, views[1].DefaultPriority));
    }

    private static VirtualCamera Put(int place)
    {
        var view = new SceneObject("View").AddComponent<VirtualCamera>();
        view.Transform.Position = new Vector3(place, 0, 0);
        view.FieldOfView = 30 + place;
        return view;
    }
}
