using System.Numerics;
using zr;
using zr.Dungeon;

public static partial class InstanceHelper
{
    private const int Directions = 6;
    private const float SearchDistance = 30;

    private static readonly ZNavMeshPath _path = new();

    private static Vector3? PlayerPosition => Game.Instance.GetLocalPlayer()?.Trans?.Position;

    /// <summary>The nearest point of the navigation mesh, outside closed areas.</summary>
    /// <param name="result">False if there is no point within the distance; the default is then returned.</param>
    public static Vector3 ClampInWalkableRange(Vector3 raw, Vector3 defaultPos, out bool result, float maxDistance)
    {
        result = ZNavMesh.SamplePosition(raw, out var hit, maxDistance, LevelManager.Instance.AreaExclude);
        if (!result)
            GameDebug.Log($"Instance Helper::ClampInWalkableRange can not clamp position:{raw}");
        return result ? hit.position : defaultPos;
    }

    public static Vector3 ClampInWalkableRange(Vector3 raw, Vector3 defaultPos, float maxDistance) =>
        ClampInWalkableRange(raw, defaultPos, out _, maxDistance);

    /// <summary>The nearest walkable point within the distance, or else the local player's position.</summary>
    public static Vector3 ClampInWalkableRange(Vector3 raw, float maxDistance) => ClampInWalkableRange(raw, PlayerPosition ?? raw, maxDistance);

    /// <summary>Whether a whole path leads from the local player to the ground below the point.</summary>
    public static bool CanWalkTo(Vector3 dst) => PlayerPosition is { } start
        && ZNavMesh.CalculatePath(start, PhysicsHelp.GetPosition(dst.X, dst.Z), LevelManager.Instance.AreaExclude, _path)
        && _path.status == ZNavMeshPathStatus.PathComplete;

    /// <summary>The first walkable one of six points on the circle, or else the place nearest to the last one.</summary>
    public static Vector3 FindAvailableWalkablePos(Vector3 center, float radius)
    {
        var nearest = center;
        for (var i = 0; i < Directions; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
            var candidate = center + new Vector3(cos, 0, sin) * radius;
            nearest = ClampInWalkableRange(candidate, SearchDistance);
            if (AIHelper.RoughlyEqual(nearest, candidate))
                return candidate;
        }

        return nearest;
    }

    /// <summary>Where auto-fight goes next: to a neutral person, a boss or another monster.</summary>
    /// <returns>The place of the first of them that can be reached, or the zero point.</returns>
    public static Vector3 GetAutoRunnerTargetLocation()
    {
        var foes = LivingMonsters().Where(monster => !monster.IsPet() && !monster.IsMercenary());
        return Reachable(NpcManager.Instance.GetClosestNpc((int)Tessel.Relationship.NEUTRAL))
            ?? Reachable(foes.FirstOrDefault(monster => monster.IsBoss()))
            ?? Reachable(foes.FirstOrDefault() is { BeSummonedType: Monster.BeSummonType.NULL } first ? first : null)
            ?? Vector3.Zero;
    }

    private static Vector3? Reachable(Actor? actor) => actor?.Trans?.Position is { } place && CanWalkTo(place) ? place : null;
}
