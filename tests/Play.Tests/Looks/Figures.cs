using Hearth;
using zr;

namespace Kiln.Play.Tests.Looks;

/// <summary>Reads from the scene what is really shown.</summary>
internal static class Figures
{
    public const uint Kite = 3001, Basket = 3002, StrawHat = 12001, Moth = 5001, Beads = 21001, Ribbon = 22001, Spark = 4001;
    public const uint WarmSoles = 6001, GlazePrints = 15001, BridgeHammer = 2102, Lumped = 5803;

    public static readonly uint[] KilnParts = [16001, 17001, 18001, 19001, 20001];

    /// <summary>Everything that has been taken from a pool, except what the village's statues wear.</summary>
    public static List<PoolSceneObject> Rented()
    {
        var found = new List<PoolSceneObject>();
        SceneObject.FindAll(found);
        found.RemoveAll(marker => marker.Transform.Root.Name.StartsWith("WorshipModel_", StringComparison.Ordinal));
        return found;
    }

    /// <summary>The last part of a template's path, or "avatar" for a dressed figure.</summary>
    public static string NameOf(PoolSceneObject marker) =>
        marker.key.StartsWith("avatar_", StringComparison.Ordinal) ? "avatar" : marker.key.Split('/')[^1];

    /// <summary>The models below an actor's root that are drawn, in the order of their names.</summary>
    public static string On(Actor actor) => string.Join(' ', actor.Trans!.GetComponentsInChildren<PoolSceneObject>()
        .Where(marker => marker.poolType == ObjCachePoolType.ACTOR && marker.GetComponentInChildren<Renderer>() is { Enabled: true })
        .Select(NameOf).Order(StringComparer.Ordinal));

    public static SkinnedRenderer Part(SceneObject model, string name) =>
        ModelHelper.FindChildComponentInHierarchy<SkinnedRenderer>(model.Transform, name)!;

    /// <summary>The mesh that a row of the avatar parts refers to.</summary>
    public static Mesh? MeshOf(uint id)
    {
        var row = DBAvatarPart.GetAvatarPartData(id)!;
        var handle = KilnEngine.ResourceLoader.Instance!.LoadAsset($"Assets/Res/{row.path}.template", typeof(SceneObject))!;
        var mesh = Part((SceneObject)handle.asset_!, AvatarCtrl.GetPartLinkName(row.part)).SharedMesh;
        handle.destroy();
        return mesh;
    }

    public static bool IsSettled(Actor actor) =>
        actor is { mAvatarCtrl: { ModelIsLoading: false, IsShapeProcessing: false } avatar } && !avatar.IsLoading()
            && actor.mRideCtrl?.IsRideTobeLoaded() != true;
}
