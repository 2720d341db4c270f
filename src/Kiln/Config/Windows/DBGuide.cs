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
        foreach (var guide in GuideList)
            (guide.IsFinished, guide.StartPlayerLevel, guide.StartTime) = (false, 1, 0);
    }

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        while (reader.Read())
            AddRow(reader);
        GuideList.Sort();
    }

    public override void Unload()
    {
        base.Unload();
        Guides.Clear();
        GuideList.Clear();
    }

    private static GuideData Read(TableCursor reader) => new()
    {
        Id = reader.Uint("guide_id"),
        Priority = reader.Ushort("priority"),
        PreSys = reader.Uint("sys"),
        MinLevel = reader.Uint("min_level"),
        MaxLevel = reader.Uint("max_level"),
        InstanceType = reader.Int("inst_type", GuideData.AnyInstance),
        InstanceSubType = reader.Int("inst_sub_type", GuideData.AnyInstance),
        TriggerType = reader.StrictEnum<GuideData.GuideTrigger>("trigger_type"),
        TriggerParams = [.. (TextHelper.GetListFromString(reader.Text("trigger_params")) ?? []).Select(item => DBTextResource.ParseUI_s(item, 0))],
        AutoFightWhenFinish = reader.IsSet("auto_fight_when_finish"),
        TimelineWhenFinish = reader.Uint("timeline_when_finish"),
        GuideMainTaskWhenFinishAndReturnMainWnd = reader.IsSet("guide_main_task_when_finish_and_return_main_wnd"),
    };

    private void AddRow(TableCursor reader)
    {
        try
        {
            var guide = Read(reader);
            if (Guides.TryAdd(guide.Id, guide))
                GuideList.Add(guide);
            else
                GameDebug.LogError($"guide {guide.Id} is left out: another guide already has that id");
        }
        catch (FormatException mistake)
        {
            GameDebug.LogError($"guide {reader.Uint("guide_id")} is left out: {mistake.Message}");
        }
    }
}
