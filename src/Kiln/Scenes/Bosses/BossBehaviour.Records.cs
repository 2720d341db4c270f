using System.Text;
using Hearth;
using Net;

namespace zr.instance_behaviour;

/// <remarks>The latest record of every boss on any map. The records outlast instances, and scripts read them for their windows.</remarks>
public partial class BossBehaviour
{
    /// <summary>Seconds from the death of the trial instance's boss to the return that its record names.</summary>
    private const uint TrialRefreshSeconds = 60;

    /// <summary>Records of all bosses, the most recently changed last.</summary>
    public static List<RedefineBossInfo>? mBossInfoAll = [];

    /// <summary>Server time of the last death of a monster during this stay; 0 if none has died.</summary>
    private static uint _killTime;

    static BossBehaviour() => Kiln.Singletons.Register(() => (mBossInfoAll, DataAffiliTimes, _killTime) = ([], 0, 0));

    /// <summary>Position along x and z, in hundredths of a unit.</summary>
    [ScriptVisible]
    public class RedefinePos
    {
        public int px;
        public int py;
    }

    /// <summary>One kill of a boss; names are UTF-8.</summary>
    [ScriptVisible]
    public class RedefineBossKiller
    {
        public uint time;
        public byte[]? name;
        public uint team_id;

        /// <summary>The killer's vocation.</summary>
        public uint rid;
        public List<byte[]> aff_names = [];
    }

    /// <summary>Everything known about one boss.</summary>
    [ScriptVisible]
    public class RedefineBossInfo
    {
        /// <summary>The boss's row among the special monsters.</summary>
        public uint id;
        public uint state;

        /// <summary>Server time of the boss's return, in seconds.</summary>
        public uint refresh_time;

        /// <summary>The boss's level; 0 if the server sends none.</summary>
        public uint level;
        public RedefinePos? pos;
        public List<RedefineBossKiller> killers = [];

        public static RedefineBossInfo? GetInfo(PkgBossInfo? record) => record is null ? null : new()
        {
            id = record.id,
            state = record.state,
            refresh_time = record.refresh_time,
            level = record.lv,
            pos = record.pos is { } place ? new RedefinePos { px = place.px, py = place.py } : null,
            killers = record.killers.ConvertAll(killer => new RedefineBossKiller
            {
                time = killer.time,
                name = killer.name,
                team_id = killer.team_id,
                rid = killer.rid,
                aff_names = [.. killer.aff_names],
            }),
        };
    }

    /// <summary>How many kills the player has owned, according to the server.</summary>
    public static uint DataAffiliTimes { get; private set; }

    public static RedefineBossInfo? GetPkgBossInfo(uint id) => mBossInfoAll?.Find(boss => boss.id == id);

    /// <summary>The server keeps no record of the trial instance's boss, so one is made up there.</summary>
    public static RedefineBossInfo? GetPkgBossInfoByActorId(uint actorId) => SceneHelp.Instance.IsInWorldBossExperienceInstance
        ? TrialRecord()
        : mBossInfoAll?.Find(boss => FindRow(boss.id)?.ActorId == actorId);

    public static List<RedefineBossInfo>? GetPkgBossInfoBySceneId(uint sceneId) =>
        mBossInfoAll?.FindAll(boss => RowOf(boss.id)?.DungeonId == sceneId);

    public static uint GetBossInfoLv(uint actorId) =>
        GetPkgBossInfoByActorId(actorId) is { level: not 0 and var level } ? level : ActorHelper.GetActorLevel(actorId);

    private static void Remember(PkgBossInfo record)
    {
        if (GetPkgBossInfo(record.id) is { } older)
            mBossInfoAll!.Remove(older);
        mBossInfoAll?.Add(RedefineBossInfo.GetInfo(record)!);
    }

    private static RedefineBossInfo TrialRecord()
    {
        if (_killTime == 0)
            return new RedefineBossInfo { state = Alive };

        var own = LocalPlayerManager.Instance.LocalActorAttribute;
        var name = Encoding.UTF8.GetBytes(own.Name);
        return new RedefineBossInfo
        {
            refresh_time = _killTime + TrialRefreshSeconds,
            killers = [new() { time = _killTime, name = name, team_id = TeamManager.Instance.TeamId, rid = own.Vocation, aff_names = [name] }],
        };
    }
}
