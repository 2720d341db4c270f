using System.Numerics;
using Net;

namespace zr;

/// <summary>Converts positions and moves to and from the server's format: whole hundredths along x and z, and radians from x towards z.</summary>
public static class WirePlaces
{
    public static PkgNwarPos ToWire(this Vector3 place) => new() { px = (int)(place.X * 100f), py = (int)(place.Z * 100f) };

    /// <summary>The position at height 0; a missing one is the origin.</summary>
    public static Vector3 ToFlat(this PkgNwarPos? pos) => pos == null ? Vector3.Zero : new Vector3(pos.px * 0.01f, 0, pos.py * 0.01f);

    public static Vector3 ToGround(this PkgNwarPos? pos)
    {
        var flat = pos.ToFlat();
        return PhysicsHelp.GetPosition(flat.X, flat.Z);
    }

    /// <summary>The rest of a walk after some seconds; if it has ended, its speed is 0.</summary>
    public static PkgNwarMove After(this PkgNwarMove move, float seconds)
    {
        var passed = (uint)(seconds * 1000);
        var hasEnded = move.time != 0 && passed >= move.time;
        var way = Heading(move) * (move.speed * 0.01f * (hasEnded ? move.time : passed) / 1000);
        return new PkgNwarMove
        {
            id = move.id,
            pos = passed == 0 ? move.pos : (move.pos.ToFlat() + way).ToWire(),
            dir = move.dir,
            speed = hasEnded ? 0 : move.speed,
            time = hasEnded || move.time == 0 ? 0 : move.time - passed,
        };
    }

    public static Vector3 Heading(this PkgNwarMove move) => new(MathF.Cos(move.dir), 0, MathF.Sin(move.dir));

    /// <param name="speed">Units per second.</param>
    public static PkgNwarMove MoveOf(Actor actor, Vector3 place, Vector3 direction, float speed = 0) => new()
    {
        id = actor.UID.obj_idx,
        pos = place.ToWire(),
        dir = Maths.Util.VectorToAngle(direction),
        speed = (uint)(speed * 100f),
    };
}
