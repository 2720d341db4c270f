/*
 * Checks that spring bones swing behind a moving figure, come to rest, and return to the animated
 * pose when they should. The constructor hangs a chain from the walker and puts a SpringBone on
 * its root. Walk moves the walker and steps the application frame by frame, and Swing tells how
 * far the tip is from its place at rest.
 */
using System.Numerics;

namespace Hearth.Tests.Animation;

/// <summary>Springs on a tail of two bones that hangs from a moving figure.</summary>
public sealed class SpringTests : IDisposable
{
    private const float Frame = 1 / 30f;

    private readonly Application _app = new();
    private readonly Transform _walker = new SceneObject("Walker").Transform;
    private readonly Transform _tip;
    private readonly SpringBone _spring;

    public SpringTests()
    {
        var root = new SceneObject("Root", _walker).Transform;
        var middle = new SceneObject("Middle", root).Transform;
        _tip = new SceneObject("Tip", middle).Transform;
        // Two bones of 0.5 each put the resting tip 1 below the walker.
        middle.LocalPosition = _tip.LocalPosition = new Vector3(0, -0.5f, 0);
        _spring = root.SceneObject.AddComponent<SpringBone>();
        _spring.Root = root;
        // Two frames at rest let the spring start from a still pose.
        Walk(0, 2);
    }

    /// <summary>
    /// Adding 1 upwards cancels the chain's length, so this is zero at rest.
    /// </summary>
    private Vector3 Swing => _tip.Position - _walker.Position + Vector3.UnitY;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void It_trails_behind_keeps_its_length_and_settles()
    {
        Walk(4, 20);
        // The walk goes along positive Z, so a tip that trails has a negative Z.
        Assert.True(Swing.Z < -0.05f);
        Assert.Equal(0.5f, Vector3.Distance(_tip.Position, _tip.Parent!.Position), 0.001f);

        Walk(0, 90);
        Assert.True(Swing.Length() < 0.01f);
    }

    [Theory]
    [InlineData("disabled")]
    [InlineData("weightless")]
    [InlineData("teleported")]
    [InlineData("pooled")]
    public void It_is_back_in_the_animated_pose_when(string what)
    {
        Walk(4, 20);
        // Each case changes one thing and keeps the rest normal. The walker jumps by 50 when
        // teleported and by 1 otherwise; when pooled, it moves while switched off.
        _spring.Enabled = what != "disabled";
        _spring.Weight = what == "weightless" ? 0 : 1;
        _walker.SceneObject.SetActive(what != "pooled");
        _walker.Position += Vector3.UnitX * (what == "teleported" ? 50 : 1);
        _walker.SceneObject.SetActive(true);
        Walk(0, 1);
        Assert.True(Swing.Length() < 0.001f);
    }

    [Fact]
    public void A_collider_keeps_it_off()
    {
        var ball = new SceneObject("Ball", _walker).AddComponent<SpringCollider>();
        (ball.Center, ball.Radius) = (new Vector3(0, -1, 0.1f), 0.4f);
        _spring.Colliders = [ball];
        Walk(0, 60);
        // The resting tip would be 0.1 from the ball's centre, well inside its radius of 0.4, so
        // it must be pushed out to about that distance. The walker stands at the origin, which
        // lets the local centre be compared with a world position.
        Assert.InRange(Vector3.Distance(_tip.Position, ball.Center), 0.37f, 0.45f);
    }

    private void Walk(float speed, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            _walker.Position += Vector3.UnitZ * speed * Frame;
            _app.Step(Frame);
        }
    }
}
