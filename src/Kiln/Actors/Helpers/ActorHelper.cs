using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Answers questions about units and kinds of actors.</summary>
[ScriptVisible]
public static partial class ActorHelper
{
    /// <summary>Maximum distance from the owner at which followers are placed.</summary>
    internal const float FurthestFollower = 3;

    private const float NearestFollower = 1;
    private const uint UuidsPerServer = 10_000_000;
    private const float MeshSearchRange = 30;
    private const uint BirthLight = 2;

    /// <summary>True for units that behave like players but are not.</summary>
    public static bool IsRobotPlayer(uint uuid) => uuid is >= GameConst.INIT_ROBOT_PLAYER_UUID and < GameConst.INIT_HUMAN_UUID;

    public static bool IsPlayer(uint uuid) => uuid is >= GameConst.INIT_HUMAN_UUID and < (uint)GameConst.INIT_PARTNER_UUID;

    public static bool IsSummon(uint uuid) =>
        uuid is >= (uint)GameConst.INIT_PARTNER_UUID and < (uint)GameConst.INIT_VIRTUAL_UUID;

    public static bool IsLocalPlayer(uint uuid) => uuid == Game.Instance.LocalPlayerID.obj_idx;

    public static bool IsMySummon(uint uuid) => Game.Instance.GetLocalPlayer()?.SonActors.Exists(son => son?.UID.obj_idx == uuid) ?? false;

    /// <summary>The zone of a player's server.</summary>
    public static uint GetSvrId(uint uuid) => GetSvrRawId(uuid / UuidsPerServer);

    public static uint GetSvrRawId(uint id) => DBServerIdMaping.Instace?.GetServerZoneId(id) ?? id;

    /// <summary>The actor behind a collider.</summary>
    public static ActorComp? GetActorComp(SceneObject? collider) => GetActorComp(collider?.Transform);

    public static ActorComp? GetActorComp(Transform? collider) => collider?.Root.SceneObject.GetComponent<ActorComp>();

    /// <summary>The first id in the list that belongs to the body part; 0 if there is none.</summary>
    public static uint GetPartInList(List<uint> fashionList, DBAvatarPart.BODY_PART part) =>
        fashionList.Find(id => DBAvatarPart.GetAvatarPartData(id)?.part == part);

    public static uint GetPartInList(LuaTable? fashionList, DBAvatarPart.BODY_PART part) => GetPartInList(ListOf<uint>(fashionList), part);

    /// <summary>The monster of the given kinds that is nearest to the local player; null if none is within range.</summary>
    public static Actor? GetNearestMonsterByActorIds(LuaTable? actorIds, float range)
    {
        if (Game.Instance.GetLocalPlayer() is not { } player)
            return null;

        var kinds = ListOf<uint>(actorIds);
        return ActorManager.Instance?.MonsterSet.Values
            .Where(monster => kinds.Contains(monster.TypeIdx) && Away(monster) < range * range).MinBy(Away);

        float Away(Actor monster) => Vector3.DistanceSquared(monster.Position, player.Position);
    }

    /// <summary>A walkable place near the actor, in one of five directions.</summary>
    public static Vector3 GetActorFollowTargetRandomPos(Actor? followTargetActor)
    {
        if (followTargetActor == null)
            return Vector3.Zero;

        var distance = Application.Random.Range(NearestFollower, FurthestFollower);
        var radians = Application.Random.Range(1, 6) * 60f;
        var offset = new Vector3(MathF.Cos(radians), 0, MathF.Sin(radians)) * distance;
        return InstanceHelper.ClampInWalkableRange(followTargetActor.Position + offset, MeshSearchRange);
    }

    /// <summary>Selects the light for a figure in a window.</summary>
    public static void UpdatePreviewLight(SceneObject? preview_object)
    {
        if (SceneHelp.Instance.IsInBornInstance && QualitySetting.GraphicLevel > QualitySetting.High)
        {
            PreviewLight.SelectLight(BirthLight, 0);
            return;
        }

        var figure = preview_object?.GetComponentsInChildren<ActorComp>(true).FirstOrDefault(comp => comp.BindActor is { TypeIdx: not 0 });
        PreviewLight.SelectLight(0, TypeIdToRoleId(figure?.BindActor?.TypeIdx ?? 0));
    }

    /// <summary>The entries of a script's list, in order.</summary>
    internal static List<T> ListOf<T>(LuaTable? table) => [.. Enumerable.Range(1, table?.Length ?? 0).Select(i => table!.Get<T>(i)!)];
}
