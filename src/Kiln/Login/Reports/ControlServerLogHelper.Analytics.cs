using System.Numerics;
using Hearth;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace zr;

/// <remarks>Milestones and frame rates for the publisher's analytics, sent through the platform.</remarks>
public partial class ControlServerLogHelper
{
    /// <summary>Coordinates below this, or above <see cref="HighestPlace"/>, are reported as 0.</summary>
    private const double LowestPlace = -9_999_999;
    private const double HighestPlace = 99_999_999;

    public void PostBrightlineEventAction(BrightlineMarkEnum mark) => SendAnalytics("checkpoint", new JObject
    {
        ["step"] = Text((int)mark),
        ["mark"] = mark.ToString(),
        ["desc"] = TextOf(mark),
        ["gamever"] = VersionInfoManager.Instance.GameVersion,
        ["ram"] = Application.Device.MemoryMegabytes,
        ["rid"] = Login.RId,
    });

    /// <param name="curframerate">Current frames per second.</param>
    /// <param name="frate_min">Lowest frames per second since the last report.</param>
    /// <param name="frate_avg">Average frames per second since the last report.</param>
    /// <param name="freeram_min">Free memory in bytes when the frame rate was lowest.</param>
    public void PostBrightlineLowFrameRate(int curframerate, int frate_min, int frate_avg, long freeram_min)
    {
        var place = Game.Instance.GetLocalPlayer()?.Trans?.Position ?? Vector3.Zero;
        var device = Application.Device;
        var parameters = PlayerAndMemory();
        parameters.Merge(new JObject
        {
            ["frate"] = curframerate,
            ["appid"] = Config.AppId,
            ["chnuid"] = Bridge.getSdkID(),
            ["frate_min"] = frate_min,
            ["frate_avg"] = frate_avg,
            ["scene_min"] = Text(SceneHelp.Instance.CurSceneID),
            ["posx_min"] = WholePlace(place.X),
            ["posy_min"] = WholePlace(place.Z),
            ["freeram_min"] = Megabytes(freeram_min),
            ["cpu_core"] = device.ProcessorCount,
            ["cpu_hz"] = device.ProcessorMegahertz,
            ["gpu_ram"] = device.Graphics.MemoryMegabytes,
            ["gpu"] = device.Graphics.Name,
            ["qual_score"] = QualitySetting.GetDeviceScore(),
            ["qual_advise"] = QualitySetting.AdviceGraphicLevel,
            ["use_score"] = QualitySetting.UseScore,
        });
        SendAnalytics("framerate", parameters);
    }

    /// <summary>Reports a player's action in the world; does nothing without a role.</summary>
    /// <param name="extParameters">A JSON object with details.</param>
    public void PostBrightlineEventAction(string action, string extParameters)
    {
        if (Login.AccName.Length == 0 || Login.Name.Length == 0 || Login.ServerInfo is not { SId: > 0 } server)
            return;

        var parameters = PlayerAndMemory();
        parameters["vip"] = VipHelper.GetVipValidLevel();
        parameters["outuid"] = Bridge.getOutSdkUserID();
        parameters["pkg"] = Application.Program.Identifier;
        parameters["rname"] = Login.Name;
        parameters["sid"] = Text(server.SId);
        parameters.Merge(Kiln.JsonText.ParseObject(extParameters) ?? []);
        SendAnalytics(action, parameters);
    }

    /// <param name="state">0 started, 1 played to the end, 2 stopped.</param>
    public void PostBrightlineEventTimelinePlay(TimelineInfo? timeline_info, uint state)
    {
        if (timeline_info != null)
            PostBrightlineEventAction("plotplay", JsonConvert.SerializeObject(
                new { plot_id = timeline_info.Id, plot_name = Text(timeline_info.Id), plot_state = state }));
    }

    /// <param name="state">0 started, 1 skipped, 2 finished.</param>
    public void PostBrightlineEventGuide(Guide.Step? guide_step, uint state)
    {
        if (guide_step != null)
            PostBrightlineEventAction("guideplay", JsonConvert.SerializeObject(
                new { guide_id = guide_step.GuideId, guide_name = Text(guide_step.GuideId), guide_step = guide_step.StepId, guide_state = state }));
    }

    private static JObject PlayerAndMemory() => new()
    {
        ["lv"] = DBTextResource.ParseI(Login.Level),
        ["gamever"] = VersionInfoManager.Instance.GameVersion,
        ["rid"] = Login.RId,
        ["ram"] = Application.Device.MemoryMegabytes,
        ["freeram"] = Megabytes((long)Bridge.getAvailMemory()),
        ["initQuality"] = Text(QualitySetting.AdviceGraphicLevel),
        ["quality"] = Text(QualitySetting.GraphicLevel),
    };

    /// <summary>Sends JSON text in which the parameters are JSON text again.</summary>
    private static void SendAnalytics(string action, JObject parameters)
    {
        if (Config.IsPostBrightlineAction)
            Bridge.brightlineEventWithAction(JsonConvert.SerializeObject(
                new { action, userId = Login.AccName, parameter = parameters.ToString(Formatting.None) }));
    }

    private static long Megabytes(long bytes) => bytes >> 20;

    private static int WholePlace(double place) => place is >= LowestPlace and <= HighestPlace ? (int)place : 0;

    private static string TextOf(BrightlineMarkEnum mark) => mark switch
    {
        BrightlineMarkEnum.boot_app => "启动成功",
        BrightlineMarkEnum.unzip_res => "解压安装包成功",
        BrightlineMarkEnum.check_update => "检查更新信息完成",
        BrightlineMarkEnum.update_res => "更新完成",
        BrightlineMarkEnum.load_res => "加载资源完成",
        BrightlineMarkEnum.boot_sdk => "启动SDK成功",
        BrightlineMarkEnum.login_sdk => "登录SDK成功",
        BrightlineMarkEnum.list_gs => "获取服务器列表成功",
        BrightlineMarkEnum.login_gs => "登录游戏服成功",
        BrightlineMarkEnum.cr_scene => "进入创角",
        BrightlineMarkEnum.cr_begin => "开始创角",
        BrightlineMarkEnum.create_role => "创建角色成功",
        BrightlineMarkEnum.select_role => "选择角色成功",
        BrightlineMarkEnum.enter_game => "进入游戏成功",
        _ => "",
    };
}
