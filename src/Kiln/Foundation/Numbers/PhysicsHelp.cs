using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The height of the ground, and the last free point before an obstacle.</summary>
[ScriptVisible]
public static class PhysicsHelp
{
    /// <summary>The height reported where there is no ground.</summary>
    public const float ILLEGAL_HEIGHT = -20;

    private const float RayStart = 200;
    private const float RayLength = 500;

    /// <summary>Distance kept from an obstacle.</summary>
    private const float Gap = 0.1f;

    public static float GetHeight(float x, float z)
    {
        var down = new Ray(new Vector3(x, RayStart, z), -Vector3.UnitY);
        return Application.Physics.Raycast(down, RayLength, 1 << Layers.Collision, out var hit) ? hit.Point.Y : ILLEGAL_HEIGHT;
    }

    public static Vector3 GetPosition(float x, float z) => new(x, GetHeight(x, z), z);

    public static Vector3 BoundaryHitPos(Vector3 src_pos, Vector3 hit_pos)
    {
        var distance = Vector3.Distance(src_pos, hit_pos);
        return distance < Gap ? src_pos : src_pos + (hit_pos - src_pos) * ((distance - Gap) / distance);
    }
}
