/*
 * Pins the conventions of the math helpers that are easy to get wrong: where angles start, which
 * bounds are included, how positions are counted and how close two floats must be. The tests call
 * static helpers directly with small inputs whose results can be checked by hand. Those about
 * chance draw many times from a seeded generator.
 */
using System.Numerics;
using Hearth;
using zr;
using zr.Maths;

namespace Kiln.Tests.Foundation;

/// <summary>The small helpers for geometry, chance and bits.</summary>
public sealed class NumberTests : GameTest
{
    /// <summary>
    /// The last case has no direction at all, yet yields 90 degrees and not 0 or an error.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 90)]
    [InlineData(0, -1, -90)]
    [InlineData(-1, 0, 180)]
    [InlineData(-1, -1, -135)]
    [InlineData(1, 1, 45)]
    [InlineData(0, 0, 90)]
    public void Ground_angles_count_from_the_x_axis(float x, float z, float degrees)
    {
        Assert.Equal(degrees, Util.VectorToAngle(new Vector3(x, 5, z)) * 180 / MathF.PI, 0.001f);
        // For a negative x, a plain Atan2 would turn -0 into -180 degrees and 0 into 180, so the
        // sign of zero must not matter.
        Assert.Equal(Util.VectorToAngle(new Vector2(x, 0f)), Util.VectorToAngle(new Vector2(x, -0f)));
        // The variant for the XY plane gives angles that are 180 degrees larger.
        Assert.Equal(degrees + 180, Util.VectorToAngleXY(new Vector3(x, z, 5)) * 180 / MathF.PI, 0.001f);
    }

    [Fact]
    public void Points_turn_about_others_and_lines_meet_planes()
    {
        // The centre comes first: the point (1, 0, 1) lies one unit along z from (1, 0, 0) and
        // ends up one unit along x from it, at (2, 0, 0).
        var turned = Util.RotateVector3PosByAngle(Vector3.UnitX, new Vector3(1, 0, 1), Vector3.UnitY, 90);
        Assert.True(Vector3.Distance(new Vector3(2, 0, 0), turned) < 1e-5f);
        Assert.Equal([1f, 0f, 3f], Util.LineCrossPlanePoint(new Vector3(1, 5, 3), -Vector3.UnitY, Vector3.Zero, Vector3.UnitY)!);
        // A line parallel to the plane has no crossing point, which is reported as null.
        Assert.Null(Util.LineCrossPlanePoint(Vector3.One, Vector3.UnitX, Vector3.Zero, Vector3.UnitY));
        // The result stays 0.1 short of the target. If the whole way is shorter than that, as with
        // 0.05, it is the start itself.
        Assert.Equal(new Vector3(0, 0, 0.9f), PhysicsHelp.BoundaryHitPos(Vector3.Zero, Vector3.UnitZ));
        Assert.Equal(Vector3.Zero, PhysicsHelp.BoundaryHitPos(Vector3.Zero, new Vector3(0, 0, 0.05f)));
    }

    [Fact]
    public void Random_numbers_keep_within_their_bounds()
    {
        Application.Random.Seed(1);
        var drawn = Enumerable.Range(0, 200).Select(_ => Random_.Range(1, 3)).ToHashSet();
        // Unlike in System.Random, the upper bound can be drawn.
        Assert.Equal([1, 2, 3], drawn.Order());
        var hits = Enumerable.Range(0, 2000).Count(_ => Util.IsHitHelp(0.25f));
        // About 500 hits are expected from 2000 draws at 0.25.
        Assert.InRange(hits, 400, 600);
        Assert.DoesNotContain(Enumerable.Range(0, 200), _ => Util.IsHitHelp(0) || !Util.IsHitHelp(1));
    }

    [Fact]
    public void Digits_and_bits_are_read_by_position()
    {
        // Digits count from the left, starting at 0: in 4071 position 1 holds 0 and position 3
        // holds 1. A position past the end reads as 0.
        Assert.Equal((0, 1, 0), (Util.FindIndexFotInt(4071, 1), Util.FindIndexFotInt(4071, 3), Util.FindIndexFotInt(4071, 9)));
        Assert.Equal((1, 1, 0), (Util.GetIntegerSomeBit(5, 2), Util.GetIntegerSomeBit(-1, 31), Util.GetIntegerSomeBit(1, 33)));
        // The tolerance lies between these two differences, about 0.0000005 and 0.00001.
        Assert.True(Util.Compare(1, 1.0000005f));
        Assert.False(Util.Compare(1, 1.00001f));
    }

    [Fact]
    public void A_pair_is_found_by_an_equal_one()
    {
        // The set holds plain objects, so a match needs Equals and GetHashCode to go by the
        // contents of the pair.
        HashSet<object> pairs = [zr.Tuple.Create("a", 2), zr.Tuple.Create("b", 3)];
        Assert.Contains(zr.Tuple.Create("a", 2), pairs);
        Assert.DoesNotContain(zr.Tuple.Create("a", 3), pairs);
    }
}
