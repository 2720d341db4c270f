/*
 * Checks colours, rotations, vector turns, curves, random numbers and projection matrices with
 * inputs where such formulas tend to fail: opposite or zero vectors, vertical views, empty curves
 * and times outside the keys. The tests are independent of each other and call the engine's
 * functions directly, without running frames. Near compares vectors for them, with a tolerance
 * that grows with the scale of the values.
 */
using System.Numerics;

namespace Hearth.Tests.Maths;

/// <summary>The engine's arithmetic, from colours to camera planes, mainly edge cases.</summary>
public class MathsTests
{
    /// <summary>
    /// Holds each axis with its opposite, and vectors far from length 1, so that pairs include
    /// equal, opposite, very long and very short directions.
    /// </summary>
    private static readonly Vector3[] _directions =
    [
        Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ,
        new(1, 2, 3), new(-300, 0.1f, 20), new(0, 1e-3f, 0),
    ];

    [Fact]
    public void Colours_written_as_text_are_read_back()
    {
        // The 7 needs a leading zero in hexadecimal, and the alpha of 128 comes last, as 80.
        Color written = new Color32(255, 7, 160, 128);
        Assert.Equal("FF07A080", written.ToHex());
        Assert.True(Color.TryParse("#" + written.ToHex(), out var read));
        Assert.Equal((Color32)written, (Color32)read);
    }

    [Fact]
    public void Every_direction_turns_into_every_other()
    {
        foreach (var from in _directions)
        {
            foreach (var to in _directions)
            {
                var target = Vector3.Normalize(to);
                Near(target, Vector3.Transform(Vector3.Normalize(from), Rotations.Between(from, to)));
                // The second argument is the up direction; here it is often parallel to the view,
                // and the result must still face the target.
                Near(target, Vector3.Transform(Vector3.UnitZ, Rotations.Look(to, from)));
                // A turn keeps the length of the vector it starts from, so the tolerance grows
                // with that length too.
                Near(target * from.Length(), Vectors.TurnTowards(from, to, MathF.PI), from.Length());
                var part = Vectors.TurnTowards(from, to, 0.1f);
                // 0.1 radians are about 5.73 degrees: a pair 90 degrees apart is left with 84.27,
                // while a nearer target is reached and not overshot.
                Assert.Equal(MathF.Max(Vectors.Angle(from, to) - float.RadiansToDegrees(0.1f), 0), Vectors.Angle(part, to), 0.05);
            }
        }
    }

    [Fact]
    public void Opposite_directions_turn_about_up_and_vertical_ones_about_x()
    {
        // Between opposite directions any axis would do; about Y a quarter turn takes Z to X, and
        // about X it takes Y to Z.
        Near(Vector3.UnitX, Vectors.TurnTowards(Vector3.UnitZ, -Vector3.UnitZ, MathF.PI / 2));
        Near(Vector3.UnitZ, Vectors.TurnTowards(Vector3.UnitY, -Vector3.UnitY, MathF.PI / 2));
        // The length is blended as well as the direction: halfway between 2 and 4 is 3.
        Near(Vector3.UnitX * 3, Vectors.Slerp(Vector3.UnitZ * 2, -Vector3.UnitZ * 4, 0.5f));
    }

    [Theory]
    [InlineData(0, 90, 0)]
    [InlineData(10, 200, 300)]
    [InlineData(90, 45, 0)]
    [InlineData(270, 45, 0)]
    [InlineData(350, 0, 180)]
    public void Euler_angles_come_back(float x, float y, float z)
    {
        var rotation = Rotations.FromEuler(new Vector3(x, y, z));
        // The scale of 100 allows 0.01 degrees. With x at 90, y and z turn about the same line, so
        // only the sum or difference is defined; the case expects z to be 0.
        Near(new Vector3(x, y, z), Rotations.ToEuler(rotation), 100);
        // A product of quaternions applies its right factor first: z, then x, then y.
        var stepwise = Rotations.About(Vector3.UnitY, y) * Rotations.About(Vector3.UnitX, x) * Rotations.About(Vector3.UnitZ, z);
        Assert.Equal(0, Rotations.Angle(stepwise, rotation), 0.1);
    }

    [Fact]
    public void Nothing_becomes_NaN()
    {
        Assert.Equal(Vector3.Zero, Vectors.Normalize(new Vector3(1e-6f)));
        Assert.Equal(0, Vectors.Angle(Vector3.Zero, Vector3.UnitX));
        Assert.Equal(Quaternion.Identity, Rotations.About(Vector3.Zero, 90));
        Assert.Equal(Quaternion.Identity, Rotations.Look(Vector3.Zero));
        // The zero vector has no direction, so the other one's is used, with the length halfway
        // between 0 and 2.
        Assert.Equal(new Vector3(1, 0, 0), Vectors.Slerp(Vector3.Zero, new Vector3(2, 0, 0), 0.5f));
        var same = Rotations.FromEuler(new Vector3(10, 20, 30));
        // Neither the angle nor the permitted turn is more than 0 here, so dividing one by the
        // other would give NaN.
        Assert.Equal(same, Rotations.TurnTowards(same, same, 0));
    }

    [Fact]
    public void Rotations_turn_by_at_most_some_degrees()
    {
        var target = Rotations.FromEuler(new Vector3(0, 350, 0));
        // 350 degrees are 10 the short way round, so a turn of 5 leaves 5, and one of 11 lands
        // exactly on the target.
        Assert.Equal(5, Rotations.Angle(target, Rotations.TurnTowards(Quaternion.Identity, target, 5)), 0.01);
        Assert.Equal(target, Rotations.TurnTowards(Quaternion.Identity, target, 11));
    }

    [Fact]
    public void The_linear_curve_is_exactly_the_identity()
    {
        for (var t = 0f; t <= 1; t += 0.01f)
            Assert.Equal(t, Curve.Linear.Evaluate(t));
    }

    [Theory]
    [InlineData(CurveWrap.Hold, -1, 0)]
    [InlineData(CurveWrap.Hold, 9, 4)]
    [InlineData(CurveWrap.Loop, 2.5f, 1)]
    [InlineData(CurveWrap.Loop, -0.5f, 3)]
    [InlineData(CurveWrap.PingPong, 2.5f, 3)]
    [InlineData(CurveWrap.PingPong, -0.5f, 1)]
    public void Curves_go_on_outside_their_keys(CurveWrap wrap, float time, float expected)
    {
        // The keys lie on the line value = 2 * time from 0 to 2. Time 2.5 loops to 0.5 and gives
        // 1, but bounces back to 1.5 and gives 3.
        var curve = new Curve(new CurveKey(0, 0, 0, 2), new CurveKey(1, 2, 2, 2), new CurveKey(2, 4, 2, 0));
        (curve.WrapBefore, curve.WrapAfter) = (wrap, wrap);
        Assert.Equal(expected, curve.Evaluate(time), 1e-5f);
        Assert.Equal(0, new Curve().Evaluate(time));
        Assert.Equal(7, new Curve(new CurveKey(3, 7)).Evaluate(time));
    }

    [Fact]
    public void Chance_keeps_its_bounds_and_repeats_with_its_seed()
    {
        var random = new RandomSource();
        random.Seed(1);
        var first = random.OnSphere();
        random.Seed(1);
        Assert.Equal(first, random.OnSphere());
        Assert.Equal(5, random.Range(5, 5));
        var inside = Enumerable.Range(0, 2000).Select(_ => random.InBall()).ToList();
        Assert.All(inside, point => Assert.InRange(point.Length(), 0, 1.0001f));
        // Half the radius holds an eighth of the volume, so even spreading puts about 250 of 2000
        // points there; crowding at the centre would give more.
        Assert.InRange(inside.Count(point => point.Length() < 0.5f), 150, 350);
        Assert.All([0, 1, 2], wanted => Assert.Contains(wanted, Enumerable.Range(0, 200).Select(_ => random.Range(0, 3))));
    }

    [Fact]
    public void A_new_near_plane_hides_what_lies_before_it()
    {
        var projection = Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(1, 1.5f, 0.3f, 100);
        var plane = Plane.Normalize(new Plane(0.2f, 0.5f, 1, -10));
        var slanted = Matrices.WithNearPlane(projection, plane);
        // This is the depth before the division by w: 0 on the near plane and negative in front of
        // it. For (1, -2, 9) the plane gives 0.2 - 1 + 9 - 10 = -1.8.
        float Depth(Vector3 point) => Vector4.Transform(new Vector4(point, 1), slanted).Z;
        Assert.Equal(0, Depth(new Vector3(0, 0, 10)), 1e-4f);
        Assert.True(Depth(new Vector3(1, -2, 9)) < 0);
        Assert.True(Depth(new Vector3(1, 2, 12)) > 0);
    }

    private static void Near(Vector3 expected, Vector3 actual, float scale = 1) =>
        Assert.True(Vector3.Distance(expected, actual) <= 1e-4f * scale, $"expected {expected}, was {actual}");
}
