/*
 * Checks the hero's model, pose, ground, mount and place in the picture. All but the last are
 * judged at once, so he must already stand still when Check is called. The camera comes last and
 * gets up to three seconds, during which the game steps on.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;
using zr.Dungeon;

namespace Kiln.Chance.Questions;

/// <summary>Whether the hero stands on the ground, at ease, and before the camera.</summary>
internal static class Stance
{
    private static readonly string[] _poses = ["idle", "fightidle", "rideidle", "idle1", "idle2"];

    private static Camera Lens => Game.Instance.MainCamera!;

    public static void Check(WorldGame game)
    {
        var hero = game.Player;
        Fault.Unless(hero.mVisibleCtrl!.IsVisible && hero.GetModel() is { ActiveInHierarchy: true }, "hidden", Glance.At(game));
        Fault.Unless(_poses.Any(hero.IsInAnimationState) || hero.IsShapeShift, "pose", Glance.At(game));
        // Allows a tilt of about eight degrees.
        Fault.Unless(Vector3.Dot(hero.transform!.Up, Vector3.UnitY) > 0.99f, "leans", Glance.At(game));
        var size = hero.GetModel()!.Transform.LocalScale;
        Fault.Unless(Vector3.Distance(size, Vector3.One) < 0.01f || hero.IsShapeShift, "size", $"{size}");
        OnGround(game, hero.Position);
        OnMount(game, hero.mRideCtrl!);
        // After a view of something else, the camera takes a moment to come back.
        Fault.Unless(game.StepFor(3, IsBeforeCamera), "camera", $"sees him at {Lens.WorldToViewport(hero.Position)}, {Glance.At(game)}");
    }

    private static void OnGround(WorldGame game, Vector3 place)
    {
        var height = PhysicsHelp.GetHeight(place.X, place.Z);
        Fault.Unless(Math.Abs(height - place.Y) < 0.15f, "height", $"the ground is at {height}, {Glance.At(game)}");
        // Height is left out here, because it has been compared with the ground above. A nearest
        // point 0.3 aside and 1 lower still passes.
        var isNear = ZNavMesh.SamplePosition(place, out var near, 1.5f, LevelManager.Instance.AreaExclude)
            && Vector3.Distance(near.position with { Y = 0 }, place with { Y = 0 }) < 0.4f;
        Fault.Unless(isNear, "off the ground", $"nearest {near.position}, {Glance.At(game)}");
    }

    private static void OnMount(WorldGame game, RideCtrl mount)
    {
        Fault.Unless(mount.IsRiding() == mount.IsPlayerRiding && !mount.IsLoadingRide(), "mount", Glance.At(game));
        // A loaded rider must exist exactly while he rides; one left over on foot fails as well.
        Fault.Unless(mount.IsRiding() == mount.Rider is { IsDestroy: false, IsResLoaded: true }, "rider", Glance.At(game));
        // Without a rider the left side is null, which passes.
        Fault.Unless(mount.Rider?.mVisibleCtrl!.IsVisible != false, "rider hidden", Glance.At(game));
    }

    /// <summary>Close to a wall, the camera looks over his shoulder.</summary>
    private static bool IsBeforeCamera()
    {
        var place = Hands.Hero!.Position;
        var (far, seen) = (Vector3.Distance(Lens.Transform.Position, place), Lens.WorldToViewport(place + Vector3.UnitY));
        // Up close, his height in the picture does not matter: with Y at 0.95 he passes from 3
        // away, but not from 10. A positive Z means that he is in front of the lens.
        return far is > 1.5f and < 30 && seen is { X: > 0.3f and < 0.7f, Z: > 0 } && (far < 3.5f || seen.Y is > 0.04f and < 0.9f);
    }
}
