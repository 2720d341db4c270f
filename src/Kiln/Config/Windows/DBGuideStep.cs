/*
 * Loads the steps of each guide into sorted lists and answers which step comes next. AddRow reads
 * the plain fields, then the conditions, then the trigger, and files the step under its guide;
 * Finish sorts the lists. Progress is kept in the Step objects, so GetCurrentStep finds its answer
 * by walking the list to the first unfinished step, and the Reset methods work by changing the
 * steps in place.
 */
using Guide;
using Hearth;

namespace zr;

/// <summary>The steps of the guides, and which of them the role has done.</summary>
[ScriptVisible]
public class DBGuideStep(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>Steps by guide, in order.</summary>
    public readonly Dictionary<uint, List<Step>> mGuideStepDict = [];

    /// <summary>
    /// Appends without sorting, so a step added after Finish stands last in its guide whatever its
    /// number.
    /// </summary>
    public void AddGuideStep(Step step)
    {
        if (GetGuideStepListByGuideId(step.GuideId) is not { } steps)
            steps = mGuideStepDict[step.GuideId] = [];
        steps.Add(step);
    }

    public List<Step>? GetGuideStepListByGuideId(uint guideId) => mGuideStepDict.GetValueOrDefault(guideId);

    /// <summary>The first step that is not finished.</summary>
    public Step? GetCurrentStep(uint guideId) => GetGuideStepListByGuideId(guideId)?.Find(step => !step.IsFinished);

    /// <summary>
    /// Null if either the guide or the step within it is unknown.
    /// </summary>
    public Step? GetStepByGuideId(uint guideId, uint stepId) => GetGuideStepListByGuideId(guideId)?.Find(step => step.StepId == stepId);

    /// <summary>Whether the step is the last of its guide. Also true if the guide has no steps.</summary>
    public bool IsLastGuidesStep(Step step) => GetGuideStepListByGuideId(step.GuideId) is not { } steps || steps.LastOrDefault() == step;

    public void ResetAllStepStateByGuideId(uint guideId) => GetGuideStepListByGuideId(guideId)?.ForEach(step => step.Reset());

    /// <summary>Marks all steps as not finished, without resetting their triggers.</summary>
    public void ForceToResetAllStepByGuideId(uint guideId) => GetGuideStepListByGuideId(guideId)?.ForEach(step => step.IsFinished = false);

    /// <summary>Forgets the role's progress.</summary>
    public void Reset()
    {
        foreach (var guideId in mGuideStepDict.Keys)
            ResetAllStepStateByGuideId(guideId);
    }

    public override void Unload() => mGuideStepDict.Clear();

    protected override void AddRow(TableCursor row)
    {
        var step = Read(row);
        try
        {
            // Conditions come before the step is filed, so a format error in one of them drops the
            // whole step. Without that, the step could start with some of its conditions missing.
            ReadConditions(row, step);
        }
        catch (FormatException mistake)
        {
            GameDebug.LogError($"guide step {step.GuideId}-{step.StepId} is left out: {mistake.Message}");
            return;
        }
        // A format or overflow error in the trigger is handled inside ReadTrigger, so the step is
        // still added and keeps its place among the steps of its guide.
        ReadTrigger(row, step);
        AddGuideStep(step);
    }

    protected override void Finish()
    {
        // Rows are appended in the order in which they are read, while GetCurrentStep and
        // IsLastGuidesStep depend on the order of the list.
        foreach (var steps in mGuideStepDict.Values)
            steps.Sort();
    }

    private static Step Read(TableCursor reader) => new(reader.Uint("guide_id"), reader.Uint("step_id"), reader.Uint("forcible") != 0)
    {
        EventType = reader.Byte("event_type", Step.ClickEvent),
        ClickAny = reader.Uint("click_any") != 0,
        IsPause = reader.Flag("pause"),
        IsCanFinish = reader.Flag("can_finish"),
        IsCanSkip = reader.Flag("can_skip"),
        HideWidget = reader.Text("hide_widget"),
        IconDir = (EGuideIconDir)reader.Int("icon_dir", (int)EGuideIconDir.Top),
        IconDesc = Unquoted(reader.Text("icon_desc")),
        PicName = reader.Text("pic_name"),
        DisplayType = (EDisplayType)reader.Int("display_type", (int)EDisplayType.Arrow),
        AnimationName = reader.Text("animation_name"),
        Offset_X = reader.Float("offset_x"),
        Finger_Offset_X = reader.Float("finger_offset_x"),
        VoiceId = reader.Uint("voice"),
        CountDown = reader.Float("count_down"),
    };

    /// <summary>Texts of several lines are stored in quotes.</summary>
    private static string Unquoted(string text) => text.Length >= 2 && text.Contains('\n') ? text[1..^1] : text;

    private static void ReadConditions(TableCursor reader, Step step)
    {
        // The columns are numbered from 1: a trigger_count of 2 reads trigger_type_1 and
        // trigger_params_1, then the pair ending in 2. A count of 0 leaves the step without
        // conditions.
        for (int number = 1, count = reader.Int("trigger_count"); number <= count; number++)
        {
            var kind = reader.StrictEnum<ECondtionType>($"trigger_type_{number}");
            // A kind for which the factory returns null adds no condition and is no error, unlike
            // the trigger below.
            if (Guide.Condition.Factory.CreateCondition(kind, reader.Text($"trigger_params_{number}")) is { } condition)
                step.GuideTriggerList.Add(condition);
        }
    }

    /// <summary>A step with a faulty trigger stays in its guide but never starts.</summary>
    private static void ReadTrigger(TableCursor reader, Step step)
    {
        try
        {
            var kind = reader.StrictEnum<ETriggerType>("target_type");
            // A null from the factory becomes a FormatException, so a missing trigger is logged in
            // the same way as unreadable parameters and TargetTrigger is not assigned.
            step.TargetTrigger = Guide.Trigger.Factory.CreateTrigger(kind, reader.Text("target_params"))
                ?? throw new FormatException($"there is no trigger of kind {kind}");
            // Links the trigger back to its step; this runs only once the trigger exists.
            step.TargetTrigger.Parent = step;
        }
        catch (Exception mistake) when (mistake is FormatException or OverflowException)
        {
            GameDebug.LogError($"引导步骤（{step.GuideId}-{step.StepId}）的“完成条件”配置错误：{mistake.Message}");
        }
    }
}
