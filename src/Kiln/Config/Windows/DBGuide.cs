/*
 * Holds the guides in two collections over the same objects: Guides for lookup by id and GuideList
 * for the order of trying. AddRow fills both, Finish sorts the list, and Unload empties both.
 * Progress lives in the GuideData objects themselves, so a change made through one collection
 * shows in the other, and unloading discards it.
 */
using Hearth;

namespace zr;

/// <summary>The guides for new players, and which of them the role has finished.</summary>
[ScriptVisible]
public partial class DBGuide(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    public Dictionary<uint, GuideData> Guides { get; } = [];

    /// <summary>Guides in the order in which they are tried.</summary>
    public List<GuideData> GuideList { get; } = [];

    public GuideData? GetGuideById(uint guideId) => Guides.GetValueOrDefault(guideId);

    public bool IsGuideFinish(uint guideId) => GetGuideById(guideId) is { IsFinished: true };

    public void ResetGuide(uint guideId) => GetGuideById(guideId)?.IsFinished = false;

    public void FinishAllSysGuide() => GuideList.ForEach(guide => guide.IsFinished = true);

    /// <summary>Forgets the role's progress.</summary>
    public void Reset()
    {
        // The objects stay in place and only their progress fields return to the starting values,
        // with level 1 and time 0.
        foreach (var guide in GuideList)
            (guide.IsFinished, guide.StartPlayerLevel, guide.StartTime) = (false, 1, 0);
    }

    public override void Unload()
    {
        Guides.Clear();
        GuideList.Clear();
    }

    protected override void AddRow(TableCursor row)
    {
        // A faulty value costs only its own row: the error is logged and loading goes on with the
        // next one.
        try
        {
            var guide = Read(row);
            // The first row with an id wins. The list grows only after TryAdd succeeds, which
            // keeps both collections equal in content.
            if (Guides.TryAdd(guide.Id, guide))
                GuideList.Add(guide);
            else
                GameDebug.LogError($"guide {guide.Id} is left out: another guide already has that id");
        }
        catch (FormatException mistake)
        {
            GameDebug.LogError($"guide {row.Uint("guide_id")} is left out: {mistake.Message}");
        }
    }

    /// <summary>
    /// Uses the comparison that GuideData defines. List.Sort is not stable, so guides that compare
    /// as equal may end up in any order.
    /// </summary>
    protected override void Finish() => GuideList.Sort();

    /// <summary>
    /// A trigger_params of "{3,5}" gives the list 3, 5; an empty text gives an empty list, because
    /// the null from GetListFromString is replaced.
    /// </summary>
    private static GuideData Read(TableCursor row) => new()
    {
        Id = row.Uint("guide_id"),
        Priority = row.Ushort("priority"),
        PreSys = row.Uint("sys"),
        MinLevel = row.Uint("min_level"),
        MaxLevel = row.Uint("max_level"),
        InstanceType = row.Int("inst_type", GuideData.AnyInstance),
        InstanceSubType = row.Int("inst_sub_type", GuideData.AnyInstance),
        TriggerType = row.StrictEnum<GuideData.GuideTrigger>("trigger_type"),
        TriggerParams = [.. (TextHelper.GetListFromString(row.Text("trigger_params")) ?? []).Select(item => DBTextResource.ParseUI_s(item, 0))],
        AutoFightWhenFinish = row.IsSet("auto_fight_when_finish"),
        TimelineWhenFinish = row.Uint("timeline_when_finish"),
        GuideMainTaskWhenFinishAndReturnMainWnd = row.IsSet("guide_main_task_when_finish_and_return_main_wnd"),
    };
}
