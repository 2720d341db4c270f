/*
 * Gives a mercenary its identity from the creation record and its skills from its table row. SetUp
 * fills the fury and common skill lists and refills them whenever skills are replaced;
 * FollowUnitHelper searches lists of these two kinds to tell whose cast it was. The remote variant
 * also reads its cast list straight from the database.
 */
using System.Text.RegularExpressions;
using Hearth;
using zr;

/// <summary>A fighter in a player's pay.</summary>
[ScriptVisible]
public class Mercenary : FollowActor
{
    /// <summary>
    /// Shared with subclasses, which add their own handlers; Destroy clears them all.
    /// </summary>
    private protected readonly Subscriptions mEvents = new();

    public uint MercenaryId { get; set; }

    /// <summary>The mercenary's position in the line-up.</summary>
    public uint FightIdx { get; set; }

    /// <summary>Shapes by mercenary id.</summary>
    public Dictionary<uint, ulong> MercenaryShapeId { get; private set; } = [];

    public override bool IsMercenary() => true;

    /// <summary>
    /// Holds because UpdateFurySkillIds puts the row's fury skills, and no common ones, into the
    /// extended list.
    /// </summary>
    public bool IsExtendFurySkill(uint skillId) => CheckSkillIdIsInExSkillIdList(skillId);

    public DBMercenaryData.MercenaryInfo? GetMercenaryInfo() => DBManager.Instance.GetDB<DBMercenaryData>()?.GetMercenaryInfo(MercenaryId);

    public override void InitAOIData(UnitCacheInfo info)
    {
        // A record without a mercenary part leaves the three properties as they were.
        if (info.AOIMercenary is { } part)
            (MercenaryId, FightIdx, MercenaryShapeId) = (part.mercenary_id, part.fight_idx, part.mercenaryShapePair);
        base.InitAOIData(info);
    }

    public override void Destroy()
    {
        base.Destroy();
        mEvents.Clear();
    }

    public void UpdateFurySkillIds()
    {
        // Emptied first because this runs again at each skill replacement and the ids would
        // otherwise pile up. If the row is missing, both lists stay empty.
        ExtendSkillIdList.Clear();
        CommonSkillIds.Clear();
        if (GetMercenaryInfo() is not { } row)
            return;

        ExtendSkillIdList.AddRange(row.MercenaryFurySkillIDs.Select(SubSkillOf));
        CommonSkillIds.AddRange(row.MercenaryCommonSkillIDs.Select(SubSkillOf));
    }

    protected override void SetUp()
    {
        base.SetUp();
        mEvents.AddForSlots(_ => UpdateFurySkillIds(), ClientEvent.CE_ON_SKILL_REPLACE);
        UpdateFurySkillIds();
    }
}

/// <summary>Another player's mercenary; it has all skills of its row.</summary>
public partial class RemoteMercenary : Mercenary
{
    public override void ResetCtrls()
    {
        base.ResetCtrls();
        ListenOnly();
    }

    protected override void SetUp()
    {
        base.SetUp();
        // The pattern allows no blanks, so they are removed first: "{101, 2},{102, 1}" gives the
        // pairs 101,2 and 102,1. Only the first number of each pair is used. A missing row or
        // empty cell adds no skills.
        var cells = DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, "mercenary_data", "id", MercenaryId, "mercenry_skill");
        foreach (Match pair in SkillAndLevel().Matches(cells.FirstOrDefault()?.Replace(" ", "") ?? ""))
            AddSkillCastInfo(SubSkillOf(DBTextResource.ParseUI(pair.Groups[1].Value)), SkillInfoBehavior.AlwaysCast);
        NameSceneObject(nameof(RemoteMercenary));
        FollowDisplayOption(ShieldManager.Instance.SummonMonsterVisible);
    }

    [GeneratedRegex(@"\{(\d+),(\d+)\}")]
    private static partial Regex SkillAndLevel();
}
