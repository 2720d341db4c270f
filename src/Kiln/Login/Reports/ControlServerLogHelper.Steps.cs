using System.Globalization;
using Hearth;

namespace zr;

/// <remarks>Steps on the way into the game, which show the operator where players get lost.</remarks>
public partial class ControlServerLogHelper
{
    /// <summary>Log tag and lines that external test tools read to follow the game.</summary>
    private const string TestLogTag = "TestinExternalLog";
    private const string LaunchLine = "TestinLog-Event>>>> ID LaunchGame, Key LaunchGame, Value 1";
    private const string QualityLine = "TestinLog-Event>>>> ID GameQuality, Key GameQuality, Value ";

    /// <param name="desc">The error, if any.</param>
    /// <param name="isEnterGame">Whether the scripts are running and can be asked about the player.</param>
    public void PostPlayerFollowRecord(PlayerFollowRecordSceneId sceneId, string desc, bool isEnterGame)
    {
        if (sceneId == PlayerFollowRecordSceneId.EnterFirstScene)
            ReportFirstScene();

        var step = TextOf(sceneId);
        var form = new Dictionary<string, string>
        {
            ["game_mark"] = Config.GameMark,
            ["account"] = Login.AccName.Length > 0 ? Login.AccName : "0",
            ["scene"] = UrlText.Escape(step),
            ["msg"] = UrlText.Escape(desc),
            ["position"] = "0",
            ["vip"] = isEnterGame ? Text(VipHelper.GetVipValidLevel()) : "0",
            ["time"] = isEnterGame ? Text(ServerOrDeviceTime) : "0",
            ["provider"] = Config.SDKName,
        };
        AddRole(form);
        AddDevice(form);
        Post("playerFollowRecord", form);
        GameDebug.Log("PostPlayerFollowRecord: " + step);
    }

    /// <summary>The server's time in seconds; the device's until the server has sent its time.</summary>
    internal static uint ServerOrDeviceTime => Game.Instance.ServerTime is > 0 and var time ? time : (uint)CommonTool.GetCurTimeStamp();

    private static void AddRole(Dictionary<string, string> form)
    {
        if (Login.ServerInfo is { } server)
            form["server_id"] = Text(server.ServerId);
        form["role_id"] = Login.RId;
        form["role_name"] = UrlText.Escape(Login.Name);
        form["level"] = Login.Level;
        form["job"] = Login.Job;
        form["gender"] = Login.Gender;
    }

    private static void AddDevice(Dictionary<string, string> form)
    {
        form["os"] = Config.PlatformName;
        form["osVer"] = Bridge.getOSVersion();
        form["brand"] = UrlText.Escape(Bridge.getBrand());
        form["model"] = UrlText.Escape(Bridge.getPhoneModel());
        form["net"] = Text(Bridge.getNetType());
        form["device_mark"] = Config.DeviceMark;
        form["did"] = Bridge.getSDKDeviceID();
        form["start_time"] = Text(Config.StartTimeStamp);
        form["imei"] = Bridge.getPhoneIMEI();
        form["mac"] = Bridge.getPhoneMAC();
        form["imsi"] = Bridge.getPhoneIMSI();
        form["app_version"] = Bridge.getAppVersion();
        form["chn_id"] = Text(Bridge.getSdkID());
        form["carrier"] = UrlText.Escape(Bridge.getOperator());
        form["jbk"] = Text(Bridge.isRoot());
        form["tz"] = UrlText.Escape(Bridge.getTimeZone());
        form["lang"] = LanguageCode;
        form["width"] = Text(Bridge.getWindowWidth());
        form["height"] = Text(Bridge.getWindowHeigh());
        form["apil"] = Text(Bridge.getAPILevel());
        form["idfa"] = Bridge.GetPhoneIDFA();
        form["idfv"] = Bridge.getPhoneIDFV();
        form["ip"] = UrlText.Escape(Bridge.getLocalIpAddress());
        form["wifi"] = UrlText.Escape(Bridge.getWifiName());
        form["factory"] = UrlText.Escape(Bridge.getManufacturer());
        form["game_version"] = VersionInfoManager.Instance.GameVersion;
        form["appId"] = Text(Bridge.getAppID());
        form["sdkv"] = Bridge.getSDKVersionName();
    }

    private static string LanguageCode => Const.Language switch
    {
        LanguageType.SIMPLE_CHINESE => "zh_CN",
        LanguageType.TRADITIONAL_CHINESE => "zh_TW",
        LanguageType.KOREAN => "ko",
        LanguageType.VIETNAMESE => "vi",
        LanguageType.THAI => "th",
        _ => "en",
    };

    private void ReportFirstScene()
    {
        Bridge.log2OSCmd(TestLogTag, LaunchLine);
        Bridge.log2OSCmd(TestLogTag, QualityLine + QualitySetting.GraphicLevel.ToString(CultureInfo.InvariantCulture));
        PostBrightlineEventAction(BrightlineMarkEnum.enter_game);
    }

    /// <summary>The step's name in the control server's statistics.</summary>
    private static string TextOf(PlayerFollowRecordSceneId step) => step switch
    {
        PlayerFollowRecordSceneId.DeviceInitStart => "设备信息初始化开始",
        PlayerFollowRecordSceneId.DeviceInitEnd => "设备信息初始化成功",
        PlayerFollowRecordSceneId.DeviceInitFail => "设备信息初始化失败",
        PlayerFollowRecordSceneId.CopyResStart => "拷贝资源文件开始",
        PlayerFollowRecordSceneId.CopyResEnd => "拷贝资源文件成功",
        PlayerFollowRecordSceneId.CopyResFail => "拷贝资源文件失败",
        PlayerFollowRecordSceneId.AppUpdateCheckStart => "检查App更新开始",
        PlayerFollowRecordSceneId.AppUpdateCheckEnd => "检查App更新成功",
        PlayerFollowRecordSceneId.AppUpdateCheckFail => "检查App更新失败",
        PlayerFollowRecordSceneId.Res1And2UpdateCheckStart => "安卓代码和配置表更新开始",
        PlayerFollowRecordSceneId.Res1And2UpdateCheckEnd => "安卓代码和配置表更新成功",
        PlayerFollowRecordSceneId.Res1And2UpdateCheckFail => "安卓代码和配置表更新失败",
        PlayerFollowRecordSceneId.Res2iOSUpdateCheckStart => "检查配置表文件更新开始（iOS）",
        PlayerFollowRecordSceneId.Res2iOSUpdateCheckEnd => "检查配置表文件更新成功（iOS）",
        PlayerFollowRecordSceneId.Res2iOSUpdateCheckFail => "检查配置表文件更新失败（iOS）",
        PlayerFollowRecordSceneId.Res2iOSUpdateStart => "下载配置表文件开始（iOS）",
        PlayerFollowRecordSceneId.Res2iOSUpdateEnd => "下载配置表文件成功（iOS）",
        PlayerFollowRecordSceneId.Res2iOSUpdateFail => "下载配置表文件失败（iOS）",
        PlayerFollowRecordSceneId.Res4UpdateCheckStart => "获取资源更新信息开始",
        PlayerFollowRecordSceneId.Res4UpdateCheckEnd => "获取资源更新信息成功",
        PlayerFollowRecordSceneId.Res4UpdateCheckFail => "获取资源更新信息失败",
        PlayerFollowRecordSceneId.Res4UpdateStart => "更新资源开始",
        PlayerFollowRecordSceneId.Res4UpdateEnd => "更新资源成功",
        PlayerFollowRecordSceneId.Res4UpdateFail => "更新资源失败",
        PlayerFollowRecordSceneId.PreloadResStart => "预加载资源开始",
        PlayerFollowRecordSceneId.PreloadResEnd => "预加载资源成功",
        PlayerFollowRecordSceneId.SDKInit => "初始化SDK",
        PlayerFollowRecordSceneId.SDKRegister => "注册SDK",
        PlayerFollowRecordSceneId.SDKLogin => "登录SDK",
        PlayerFollowRecordSceneId.GetServerList => "获取服务器列表",
        PlayerFollowRecordSceneId.ClickLoginButton => "点击登录按钮",
        PlayerFollowRecordSceneId.LoginServerSuccess => "登录服务器成功",
        PlayerFollowRecordSceneId.EnterCreateActorScene => "进入创角场景",
        PlayerFollowRecordSceneId.ClickCreateActorButton => "点击创角按钮",
        PlayerFollowRecordSceneId.EnterSelectActorScene => "进入选角场景",
        PlayerFollowRecordSceneId.ClickSelectActorButton => "点击选角按钮",
        PlayerFollowRecordSceneId.EnterFirstScene => "第一次进入场景",
        PlayerFollowRecordSceneId.StartLogout => "StartLogout",
        PlayerFollowRecordSceneId.FinishedLogout => "FinishedLogout",
        PlayerFollowRecordSceneId.ResDownloadFail => "资源下载失败",
        PlayerFollowRecordSceneId.ResLoadFail => "资源加载失败",
        _ => "",
    };
}
