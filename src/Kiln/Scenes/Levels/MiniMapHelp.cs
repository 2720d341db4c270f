using System.Numerics;
using Hearth;
using zr;
using zr.Dungeon;
using zr.instance_behaviour;

/// <summary>Kinds of places shown on a map.</summary>
[ScriptVisible]
public enum MiniMapPointType
{
    None = 0,
    Npc = 1,
    Transfer = 2,
    Monster = 3,
    EliteMonster = 4,
    Boss = 5,
}

/// <summary>A place of a level that is shown on a map.</summary>
[ScriptVisible]
public class MiniMapPointInfo
{
    public Vector3 Position;
    public MiniMapPointType PointType;

    /// <summary>Id of the node; for a boss, of its row among the special monsters.</summary>
    public int Id;

    public uint ActorId;
    public uint MapId;

    /// <summary>The name for a light background.</summary>
    public string Name = "";
    /// <summary>The name for a dark background.</summary>
    public string BlackName = "";
    public uint Level;

    /// <summary>The place is included in the map's list of monsters.</summary>
    public bool ListNeedShow;

    /// <summary>Id of the monster's or boss's node.</summary>
    public int Tag;
}

/// <summary>The places that maps show for any instance's level, in the order of its file, and whether the maps are open.</summary>
[ScriptVisible]
public static class MiniMapHelp
{
    private const string MonsterTag = "map_mon_pos";
    private const string BossTag = "boss_pos";
    private const string TransferComment = "transfer";
    private const int LightBackground = 0;
    private const int DarkBackground = 1;

    /// <summary>Includes bosses. A tag without a row in the tables is left out.</summary>
    public static List<MiniMapPointInfo> GetInstanceAllNormalMonster(uint instance_id) =>
        PointsOf<Tessel.Tag>(instance_id, tag => tag.Type switch
        {
            MonsterTag => MonsterPoint(tag, instance_id),
            BossTag => BossPoint(tag, instance_id),
            _ => null,
        });

    public static List<MiniMapPointInfo> GetInstanceAllNpc(uint instance_id) => PointsOf<Tessel.NPC>(instance_id, person =>
    {
        var actorId = NpcHelper.GetNpcActorId(person.ExcelId);
        var name = RoleHelp.GetActorName(actorId);
        return new MiniMapPointInfo { Id = person.Id, PointType = MiniMapPointType.Npc, ActorId = actorId, Name = name, BlackName = name };
    });

    public static List<MiniMapPointInfo> GetInstanceAllTrasnspot(uint instance_id) => PointsOf<Tessel.Collider>(instance_id, volume =>
        volume.Comment == TransferComment ? new MiniMapPointInfo { Id = volume.Id, PointType = MiniMapPointType.Transfer } : null);

    public static bool IsCanOpenMinimap() => DBInstance.Instance?.GetInstanceInfo(SceneHelp.Instance.CurSceneID) is { mIsCanOpenMiniMap: true };

    /// <summary>Whether the player has the level, and has done the task, that the instance requires.</summary>
    public static bool isMapOpen(uint mapid) => DBInstance.Instance?.GetInstanceInfo(mapid) is { } instance
        && LocalPlayerManager.Instance.LocalActorAttribute.Level >= instance.mNeedLv
        && (instance.mNeedTaskId == 0 || TaskHelper.MainTaskIsPassed(instance.mNeedTaskId));

    private static List<MiniMapPointInfo> PointsOf<T>(uint instanceId, Func<T, MiniMapPointInfo?> describe) where T : Tessel.BaseGenericNode
    {
        var points = new List<MiniMapPointInfo>();
        if (LevelManager.Instance.LoadLevelFileTemporary(SceneHelp.GetFirstStageId(instanceId)) is not { } level)
        {
            GameDebug.LogError("get tsl_data failed,instance id: " + instanceId);
            return points;
        }

        foreach (var node in level.NodesOf<T>())
        {
            if (describe(node) is not { } point)
                continue;
            (point.Position, point.MapId) = (node.Position, instanceId);
            points.Add(point);
        }
        return points;
    }

    private static MiniMapPointInfo? MonsterPoint(Tessel.Tag tag, uint instanceId)
    {
        if (DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_actor_tag", "csv_id", $"{tag.Id}_{instanceId}") is not [var row, ..])
            return null;

        var point = FoePoint(tag, DBTextResource.ParseUI(row.GetValueOrDefault("actor_id")));
        point.ListNeedShow = DBTextResource.ParseUI(row.GetValueOrDefault("need_show")) == 1;
        point.PointType = ActorHelper.IsEliteMonster(point.ActorId) ? MiniMapPointType.EliteMonster : MiniMapPointType.Monster;
        point.Level = ActorHelper.GetActorLevel(point.ActorId);
        return point;
    }

    private static MiniMapPointInfo? BossPoint(Tessel.Tag tag, uint instanceId)
    {
        var group = $"{BossTag}_{tag.Id}";
        if (DBManager.Instance.GetDB<DBSpecialMon>()?.GetDungeonData(instanceId)?.Find(row => row.TagGroup == group) is not { } boss)
            return null;

        var point = FoePoint(tag, boss.ActorId);
        (point.Id, point.PointType, point.Level) = ((int)boss.Id, MiniMapPointType.Boss, BossBehaviour.GetBossInfoLv(boss.ActorId));
        return point;
    }

    private static MiniMapPointInfo FoePoint(Tessel.Tag tag, uint actorId) => new()
    {
        Id = tag.Id,
        Tag = tag.Id,
        ActorId = actorId,
        Name = ActorHelper.GetColorNameDiff(actorId, LightBackground),
        BlackName = ActorHelper.GetColorNameDiff(actorId, DarkBackground),
    };
}
