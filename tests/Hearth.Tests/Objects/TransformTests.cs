/*
 * Checks local and world poses, conversions between them, change flags and turning. The
 * constructor moves, turns and scales a parent and offsets its child, so that position, rotation
 * and scale all take part in the expected numbers. Tests change one Transform and read the other
 * without stepping a frame, which shows that world values need no update pass.
 */
using System.Numerics;

namespace Hearth.Tests.Objects;

/// <summary>Poses in the tree.</summary>
public class TransformTests : EngineTest
{
    private readonly Transform _parent;
    private readonly Transform _child;

    public TransformTests()
    {
        _parent = new SceneObject("parent").Transform;
        _child = new SceneObject("child", _parent).Transform;
        _parent.SetPose(new Vector3(10, 0, 0), Rotations.FromEuler(new Vector3(0, 90, 0)));
        _parent.LocalScale = new Vector3(2, 2, 2);
        // The parent's turn takes local Z to world X and its scale doubles lengths, so the child
        // stands at 10 + 2 * 3 = 16 on the X axis.
        _child.LocalPosition = new Vector3(0, 0, 3);
    }

    [Fact]
    public void World_values_follow_at_once()
    {
        Near(new Vector3(16, 0, 0), _child.Position);
        Near(Vector3.UnitX, _child.Forward);
        _parent.Position = Vector3.Zero;
        Near(new Vector3(6, 0, 0), _child.Position);
        _child.Position = new Vector3(0, 4, 0);
        // The height of 4 is halved by the parent's scale, and a turn about Y leaves it on the
        // same axis.
        Near(new Vector3(0, 2, 0), _child.LocalPosition);
        _child.Forward = Vector3.UnitZ;
        // The parent is turned by 90 degrees, so facing world Z takes -90 locally, which is read
        // back as 270.
        Near(new Vector3(0, 270, 0), _child.LocalEulerAngles);
    }

    [Fact]
    public void Conversions_go_there_and_back()
    {
        _child.LocalEulerAngles = new Vector3(20, 30, 40);
        _child.LocalScale = new Vector3(1, -2, 3);
        var point = new Vector3(1, 2, 3);
        Near(point, _child.PointToLocal(_child.PointToWorld(point)));
        Near(point, _child.VectorToLocal(_child.VectorToWorld(point)));
        Near(point, _child.DirectionToLocal(_child.DirectionToWorld(point)));
        Near(point, Vector3.Transform(_child.PointToWorld(point), _child.WorldToLocal));
    }

    [Fact]
    public void A_scale_of_zero_gives_no_NaN()
    {
        _parent.LocalScale = Vector3.Zero;
        _child.Position = new Vector3(1, 2, 3);
        // A scale of zero cannot be divided out, so the local position becomes zero and the child
        // stays at the parent.
        Near(Vector3.Zero, _child.LocalPosition);
        Near(_parent.Position, _child.Position);
        Assert.True(float.IsFinite(_child.WorldToLocal.GetDeterminant()));
        var other = new SceneObject("other").Transform;
        other.SetParent(_parent, keepWorldPose: true);
        Near(Vector3.One, other.LocalScale);
    }

    [Fact]
    public void A_new_parent_keeps_local_values_or_the_world_pose()
    {
        _child.SetParent(null, keepWorldPose: true);
        Near(new Vector3(16, 0, 0), _child.Position);
        Near(new Vector3(2, 2, 2), _child.LocalScale);
        Near(Vector3.UnitX, _child.Forward);
        // Without keepWorldPose the local values stay as they are, so 16 is now measured from the
        // parent.
        _child.SetParent(_parent);
        Near(new Vector3(16, 0, 0), _child.LocalPosition);
    }

    [Fact]
    public void Changes_are_noticed_after_each_reading()
    {
        Assert.True(_child.HasChanged);
        _child.HasChanged = false;
        Assert.False(_child.HasChanged);
        _parent.LocalScale *= 2;
        Assert.True(_child.HasChanged);
        _child.HasChanged = false;
        // The second round shows that clearing the flag is enough to have the next change noticed.
        _parent.LocalScale *= 2;
        Assert.True(_child.HasChanged);
    }

    [Fact]
    public void A_move_reaches_every_child_that_was_read_and_none_that_has_left()
    {
        var sibling = new SceneObject("sibling", _parent).Transform;
        _child.HasChanged = sibling.HasChanged = false;
        _parent.LocalScale *= 2;
        Assert.True(_child.HasChanged && sibling.HasChanged);

        sibling.SetParent(null);
        _child.HasChanged = sibling.HasChanged = false;
        _child.SetParent(null);
        // Cleared once more, since leaving the parent may itself count as a change.
        _child.HasChanged = false;
        _parent.LocalScale *= 2;
        Assert.False(_child.HasChanged || sibling.HasChanged);
    }

    [Fact]
    public void Turns_about_points_and_axes()
    {
        var item = new SceneObject("item").Transform;
        item.Position = Vector3.UnitZ;
        item.TurnAround(Vector3.Zero, Vector3.UnitY, 90);
        Near(Vector3.UnitX, item.Position);
        Near(Vector3.UnitX, item.Forward);
        // Neither the own position nor a vector of length 1e-6 gives a usable direction, so the
        // item keeps facing X.
        item.LookAt(item.Position);
        item.LookAlong(new Vector3(0, 0, 1e-6f));
        Near(Vector3.UnitX, item.Forward);
        item.LookAt(Vector3.Zero);
        Near(-Vector3.UnitX, item.Forward);
        item.Turn(new Vector3(90, 0, 0));
        Near(-Vector3.UnitY, item.Forward);
        // About the item's own axes the first turn led from -X to -Y; about the world's X axis the
        // same angle leads from -Y to -Z.
        item.Turn(new Vector3(90, 0, 0), worldAxes: true);
        Near(-Vector3.UnitZ, item.Forward);
        // A default quaternion is all zeros and no rotation; it is taken as identity, here locally
        // and below in world space.
        item.LocalRotation = default;
        Assert.Equal(Quaternion.Identity, item.Rotation);
        _child.Rotation = default;
        Near(Vector3.UnitZ, _child.Forward);
    }

    /// <summary>
    /// Compares by distance, because rounding makes exact equality of computed vectors unlikely.
    /// </summary>
    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"expected {expected}, was {actual}");
}
