/*
 * Turns a row of the table into a TimelineInfo that suits the local player. GetTimelineConfig
 * queries the row, has ChooseTemplate pick a path, makes sure the row's patch is downloaded, and
 * only then lets ReadRow fill the object. Nothing is cached, so each call returns a new
 * TimelineInfo based on the current vocation, gender and graphics level.
 */
using System.Diagnostics.CodeAnalysis;
using zpatch;
using zr.ui.wui;

namespace zr;

public partial class TimelineManager
{
    /// <summary>On failure, writes to the log or offers the missing patch in a window.</summary>
    private static bool GetTimelineConfig(uint id, [NotNullWhen(true)] out TimelineInfo? timelineInfo)
    {
        timelineInfo = null;
        if (DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_timeline", "id", id.ToString()) is not [var row, ..])
        {
            GameDebug.LogError("Get timeline config error, can not find timeline id: " + id);
            return false;
        }

        if (ChooseTemplate(row, id) is not { } template)
            return false;
        // Checked after the template, so a row without a usable template is logged and does not
        // open the patch window.
        var patch = DBTextResource.ParseI(row.GetValueOrDefault("patch_id"));
        if (!ZPatchManager.Instance.IsPatchDownloaded(patch))
        {
            UIManager.Instance.ShowSysWindow("UIPatchWindow", patch);
            return false;
        }

        timelineInfo = ReadRow(row, id, template);
        return true;
    }

    /// <summary>Chooses a cell by the local player's vocation and gender, then one of its templates by graphics level, the finest first.</summary>
    private static string? ChooseTemplate(Dictionary<string, string> row, uint id)
    {
        string? Cell(uint vocation, uint gender) => row.GetValueOrDefault($"template_{vocation}-{gender}") is { Length: > 0 } text ? text : null;

        var own = LocalPlayerManager.Instance.LocalActorAttribute;
        // For vocation 3 and gender 2 the order is template_3-2, template_3-1, template_1-1; for
        // gender 1 it is template_3-1, then template_1-1. An empty cell counts as missing.
        if ((Cell(own.Vocation, own.Gender) ?? (own.Gender == 2 ? Cell(own.Vocation, 1) : null) ?? Cell(1, 1)) is not { } list)
        {
            GameDebug.LogError("Get timeline config error, can not find timeline template config, id: " + id);
            return null;
        }

        if (DBTextResource.ParseArrayString(list) is not { Count: > 0 } paths)
        {
            GameDebug.LogError("Get timeline config error(2), can not find timeline template config, id: " + id);
            return null;
        }

        var place = QualitySetting.GraphicLevel switch { QualitySetting.Low => 2, QualitySetting.Mid => 1, _ => 0 };
        // A short list is allowed: with two paths, low graphics asks for place 2 and gets place 1,
        // and a single path serves all levels.
        return paths[Math.Min(place, paths.Count - 1)];
    }

    private static TimelineInfo ReadRow(Dictionary<string, string> row, uint id, string template)
    {
        // A missing column reads as empty text, so an older table without it still loads, with its
        // flags false.
        string Text(string column) => row.GetValueOrDefault(column) ?? "";
        // Any other text counts as true, even "false".
        bool Flag(string column) => Text(column) is not ("" or "0");

        return new TimelineInfo
        {
            Id = id,
            TemplatePath = template,
            IsStatic = Flag("is_static"),
            Pos = DBTextResource.ParseVector3(Text("pos")),
            Rotation = DBTextResource.ParseVector3(Text("rotation")),
            NeedCameraFollowInterpolationWhenFinished = Flag("need_camera_follow_interpolation_when_finished"),
            ShowLocalPlayer = Flag("show_local_player"),
            NoStopLocalPlayer = Flag("no_stop_local_player"),
            ShowUI = Flag("show_ui"),
            MinMemory = DBTextResource.ParseUI(Text("min_memory")),
            PauseMusic = Flag("pause_music"),
            RelatedTemplatePath = Text("related_template"),
            RelatedTemplatePos = DBTextResource.ParseVector3(Text("related_template_pos")),
            BehaviorScript = Text("behavior_script"),
            NeedGC = Flag("need_gc"),
            NotDestroyPreload = Flag("not_destroy_preload"),
            ShowSkipBtn = Flag("show_skip_btn"),
            CameraDepthClear = Flag("camera_depth_clear"),
            ShowLoadingAfterFinish = Text("show_loading_after_finish"),
            ShowDoublePlayer = Flag("show_double_player"),
            UISceneName = Text("ui_scene_name"),
            IsHighAvatarRes = Flag("is_high_avatar_res"),
        };
    }
}
