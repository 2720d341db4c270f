using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.Actors;

/// <summary>Places on whatever map is loaded, so that tests need not know where its houses stand.</summary>
internal static class Places
{
    /// <summary>A point that the player could reach in a straight line. The search starts straight ahead of the camera and turns right.</summary>
    public static Vector3 Free(this WorldGame game, float distance, int nth = 0)
    {
        var from = game.Player.Position;
        var yaw = Game.Instance.MainCamera!.Transform.EulerAngles.Y;
        var way = Enumerable.Range(0, 24)
            .Select(turn => Vector3.Transform(Vector3.UnitZ, Rotations.About(Vector3.UnitY, yaw + 15 * turn)))
            .Where(direction => !ZNavMesh.Raycast(from, from + direction * (distance + 1), out _, 0)).ElementAt(nth) * distance;
        return PhysicsHelp.GetPosition(from.X + way.X, from.Z + way.Z);
    }

    public static float FlatDistance(Vector3 a, Vector3 b) => ((a - b) with { Y = 0 }).Length();

    public static void AssertAt(Vector3 expected, Actor actor, float within = 0.03f)
    {
        Assert.InRange(FlatDistance(expected, actor.Position), 0, within);
        Assert.Equal(PhysicsHelp.GetHeight(actor.Position.X, actor.Position.Z), actor.Position.Y, 0.01f);
    }
}
