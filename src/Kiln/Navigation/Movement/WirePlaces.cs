using System.Numerics;
using Net;

namespace zr;

/// <summary>Places and moves as the server writes them: whole hundredths along x and z, and radians from x towards z.</summary>
public static class WirePlaces
{
    public static PkgNwarPos ToWire(this Vector3 place) => new() { px = (int)(place.X * 100f), py = (int)(place.Z * 100f) };

    /// <summary>At height 0; a missing place is the origin.</summary>
    public static Vector3 ToFlat(this PkgNwarPos? pos) => pos == null ? Vector3.Zero : new Vector3(pos.px * 0.01f, 0, pos.py * 0.01f);

    public static Vector3 ToGround(this PkgNwarPos? pos)
    {
        var flat = pos.ToFlat();
        return PhysicsHelp.GetPosition(flat.X, flat.Z);
    }

    /// <param name="speed">Units a second.</param>
    public static PkgNwarMove MoveOf(Actor actor, Vector3 place, Vector3 direction, float speed = 0) => new()
    {
        id = actor.UID.obj_idx,
        pos = place.ToWire(),
        dir = Maths.Util.VectorToAngle(direction),
        speed = (uint)(speed * 100f),
    };
}
