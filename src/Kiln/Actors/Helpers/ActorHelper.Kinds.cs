/*
 * Answers questions about a kind of actor from its table row. Names, levels, timelines and display
 * flags come through Find, which logs a missing row and returns null. Boss and elite questions go
 * through FindMonster, which also rejects rows of any other unit type. Callers turn null into the
 * default answer, so an unknown kind never needs a check of its own.
 */
using System.Text;

namespace zr;

/// <remarks>Looks up a kind in the actor table. An unknown kind is logged, and gives 0, false or an empty text.</remarks>
public static partial class ActorHelper
{
    // The war tags of bosses.
    internal const byte WorldBossTag = 1;

    private const byte HomeBossTag = 3, SouthLandBossTag = 4, ElementAreaBossTag = 5, CrossServerBossTag = 6, LocalServerBossTag = 7;

    public static string GetActorName(uint actorId) => Find(actorId)?.name ?? "";

    public static uint GetActorLevel(uint actorId) => Find(actorId)?.level ?? 0;

    /// <summary>
    /// Passes its own label so that the log tells this lookup from those by actor id.
    /// </summary>
    public static uint GetRaceIdByActorId(uint rid) => Find(rid, "type_id")?.race_id ?? 0;

    /// <summary>
    /// The column holds UTF-8 bytes; a missing row or empty column decodes to an empty text.
    /// </summary>
    public static string GetDeadNotify(uint actorId) => Encoding.UTF8.GetString(Find(actorId)?.dead_notify ?? []);

    public static uint GetSpawnTimeline(uint actorId) => Find(actorId)?.spawn_timeline ?? 0;

    public static uint GetDeadTimeline(uint actorId) => Find(actorId)?.dead_timeline ?? 0;

    public static bool GetIsHideShadow(uint actorId) => Find(actorId) is { is_hide_shadow: true };

    public static bool GetIsHideSelectEffect(uint actorId) => Find(actorId) is { is_hide_select_effect: true };

    /// <summary>
    /// Logs an error for an unknown id, so it is no silent way to test whether a kind exists.
    /// </summary>
    public static bool IsMonsterByActorId(uint actorId) => FindMonster(actorId) != null;

    /// <summary>
    /// For an unknown kind or a non-monster the left side is null, and null equals no tag, so the
    /// answer is false. The other boss and elite tests rely on the same rule.
    /// </summary>
    public static bool IsWorldBoss(uint actorId) => FindMonster(actorId)?.war_tag == WorldBossTag;

    public static bool IsHomeBoss(uint actorId) => FindMonster(actorId)?.war_tag == HomeBossTag;

    public static bool IsSouthLandBoss(uint actorId) => FindMonster(actorId)?.war_tag == SouthLandBossTag;

    public static bool IsElementAreaBoss(uint actorId) => FindMonster(actorId)?.war_tag == ElementAreaBossTag;

    /// <summary>
    /// Chooses the tag to compare with: 7 for a local server boss, 6 for a cross-server one. A boss
    /// of the other sort gives false.
    /// </summary>
    public static bool IsServerBoss(uint actorId, bool isLocal) =>
        FindMonster(actorId)?.war_tag == (isLocal ? LocalServerBossTag : CrossServerBossTag);

    public static bool IsSearchBoss(uint actorId) => FindMonster(actorId)?.war_tag == GameConst.WAR_TAG_SEARCH_BOSS;

    public static bool IsEliteMonster(uint actorId) => FindMonster(actorId)?.color == Monster.QualityColor.ELITE;

    public static bool IsBoss(uint actorId) => FindMonster(actorId)?.color == Monster.QualityColor.BOSS;

    /// <summary>
    /// The type check matters because war_tag and color are read here as a monster's; other rows
    /// count as no match.
    /// </summary>
    private static DBActor.ActorData? FindMonster(uint actorId) => Find(actorId) is { } row && IsMonster(row) ? row : null;

    private static bool IsMonster(DBActor.ActorData row) => row.type == (byte)EUnitType.UNITTYPE_MONSTER;

    private static DBActor.ActorData? Find(uint actorId, string idName = "actor id")
    {
        var row = RoleHelp.FindRow(actorId);
        if (row == null)
            GameDebug.LogError($"Record does't exist. {idName}:{actorId}");
        return row;
    }
}
