using System.Numerics;
using Hearth;
using zr;
using zr.Dungeon;

/// <summary>Answers an AI's questions about the world around it.</summary>
[ScriptVisible]
public static partial class AIHelper
{
    /// <summary>Numbers are roughly equal if their whole hundredths are equal.</summary>
    public const float ROUGHLY_EQUAL_PRECISION = 100;

    private const float HeightTolerance = 1e-6f;

    public static bool RoughlyEqual(float a, float b) => (int)(a * ROUGHLY_EQUAL_PRECISION) == (int)(b * ROUGHLY_EQUAL_PRECISION);

    /// <summary>Ignores the height.</summary>
    public static bool RoughlyEqual(Vector3 a, Vector3 b) => RoughlyEqual(a.X, b.X) && RoughlyEqual(a.Z, b.Z);

    /// <summary>Ignores the height.</summary>
    public static float DistanceSquare(Vector3 a, Vector3 b) => ((a - b) with { Y = 0 }).LengthSquared();

    /// <summary>Despite its name: true for a usable position, false at the height that means "no place".</summary>
    public static bool TargetPositionHeightIsAbnormal(Vector3 p) =>
        Math.Abs(p.Y - PhysicsHelp.ILLEGAL_HEIGHT) >= HeightTolerance * Math.Max(Math.Abs(p.Y), Math.Abs(PhysicsHelp.ILLEGAL_HEIGHT));

    public static void WriteErrorLog(string text, BehaviourAI? driver) =>
        GameDebug.LogError(driver == null ? text : $"{text}|AI file:{driver.AIFile}");

    /// <summary>Zero if the actor is null.</summary>
    public static Vector3 GetActorRangeRandomPosition(Actor? actor, float nearRadius, float farRadius) =>
        actor == null ? Vector3.Zero : GetActorRangeRandomPositionNew(actor.Position, nearRadius, farRadius);

    /// <summary>A random point on the ground between the two distances, on the side towards +z.</summary>
    public static Vector3 GetActorRangeRandomPositionNew(Vector3 center, float nearRadius, float farRadius)
    {
        var radius = Application.Random.Range(nearRadius, farRadius);
        if (RoughlyEqual(radius, 0))
            return center;

        var point = RandomPointOnCircle(center, radius);
        return PhysicsHelp.GetPosition(point.X, point.Z);
    }

    /// <summary>The nearest trigger that the level wants the player to enter; zero if there is none.</summary>
    public static Vector3 GetNearestNeedNavigateColliderPosition(AIRunningProperty? blackboard)
    {
        if (blackboard == null)
            return Vector3.Zero;

        var nearest = new Nearest<Transform>(blackboard.SelfActorPos);
        foreach (var trigger in ColliderObjectManager.Instance.GetNeedNavigateColliderObjects())
        {
            if (trigger.BindSceneObject.IsAlive() && TargetPositionHeightIsAbnormal(trigger.transform.Position))
                nearest.Offer(trigger.transform, trigger.transform.Position);
        }
        return nearest.Found?.Position ?? Vector3.Zero;
    }

    /// <summary>The nearest object that the local player may gather and can reach.</summary>
    public static CollectionObject? GetNearstAutoCollectableCollectionObject(AIRunningProperty? blackboard)
    {
        if (blackboard == null)
            return null;

        var nearest = new Nearest<CollectionObject>(blackboard.SelfActorPos);
        foreach (var (_, thing) in CollectionObjectManager.Instance.CollectionObjects)
        {
            if (thing.Gathering is not { } gathering || !MayGatherMore(gathering.Class))
                continue;

            var position = gathering.Transform.Position;
            if (TargetPositionHeightIsAbnormal(position) && nearest.IsNearer(position) && blackboard.CanReach(position))
                nearest.Offer(thing, position);
        }
        return nearest.Found;
    }

    /// <summary>A random point at the centre's height, on the half of the circle towards +z.</summary>
    internal static Vector3 RandomPointOnCircle(Vector3 center, float radius)
    {
        var x = Application.Random.Range(-radius, radius);
        return center + new Vector3(x, 0, MathF.Sqrt(Math.Max(0, radius * radius - x * x)));
    }

    private static bool MayGatherMore(string? thingClass) => thingClass switch
    {
        CollectionClass.WeddingFoods => MarryManager.Instance.WeddingFoodsCanBeCollected,
        CollectionClass.WeddingBox => MarryManager.Instance.WeddingBoxCanBeCollected,
        _ => true,
    };
}
