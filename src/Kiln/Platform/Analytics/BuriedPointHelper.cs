/*
 * Wraps requests in one JSON envelope and passes them to the bridge that PQOSManager supplies. The
 * public methods first check the region, and those that take a single value also require it to be
 * non-empty; if the check fails they do nothing. Send then builds the text. ReportOnce puts a
 * stored mark in front of this path.
 */
using Hearth;
using Kiln.Protocol;
using Newtonsoft.Json;

namespace zr;

/// <summary>Sends reports and store actions to the publisher's SDK. Each method works in one region only.</summary>
[ScriptVisible]
public static class BuriedPointHelper
{
    public static void ReportAppsflyerEvnet(string value)
    {
        if (IsAsked(value))
            Send("reportEvent", "appsflyer", new { @event = value });
    }

    public static void ReportTapjoyEvnet(string value, string category)
    {
        if (IsAsked(value))
            Send("reportEvent", "tapjoy", new { @event = value, category });
    }

    /// <summary>
    /// The method's own name is sent as the action, so renaming it changes the message.
    /// </summary>
    public static void GoogleShowAchievements()
    {
        if (Const.Region == RegionType.KOREA)
            Send("sdkInvoke", nameof(GoogleShowAchievements), new { });
    }

    public static void GoogleSubmitAchievements(string value)
    {
        if (IsAsked(value))
            Send("sdkInvoke", nameof(GoogleSubmitAchievements), new { achievementsId = value });
    }

    public static void ReportQrtAppsflyerEvnet(string eventName, string argKey, int argValue)
    {
        // The caller chooses the key, hence a dictionary: key "m" with value 1 gives the extmap
        // {"m":1}.
        if (Const.Region == RegionType.SEASIA)
            Send("reportEvent", eventName, new Dictionary<string, int> { [argKey] = argValue });
    }

    /// <summary>Reports a milestone only once per installation, which the preference remembers.</summary>
    internal static void ReportOnce(string preference, string milestone)
    {
        var preferences = Application.Preferences;
        if (preferences.GetInt(preference) != 0)
            return;

        // Marked and saved before sending, so a failure on the way loses the report rather than
        // repeating it.
        preferences.SetInt(preference, 1);
        preferences.Save();
        ReportQrtAppsflyerEvnet("custom_loss", milestone, 1);
    }

    public static void DoFacebookShare(string value)
    {
        if (!IsAsked(value))
            return;

        var login = GlobalConfig.Instance.LoginInfo;
        Send("sdkInvoke", "doFacebookShare", new
        {
            roleID = login.RId,
            roleName = login.Name,
            serverID = login.ServerInfo?.ServerId ?? 0,
            shareEvent = KilnSettings.Current.Platform.ShareEvent,
            shareDetail = value,
            screenShotFile = "",
        });
    }

    private static bool IsAsked(string value) => Const.Region == RegionType.KOREA && !string.IsNullOrEmpty(value);

    /// <summary>
    /// Member names become JSON keys, so renaming one changes the message. An event "x" for
    /// "tapjoy" with category "c" gives
    /// {"action":"reportEvent","parameter":{"action":"tapjoy","extmap":{"event":"x","category":"c"}}}.
    /// </summary>
    private static void Send(string kind, string action, object extmap) =>
        PQOSManager.getOSBridge().doAction2SDK(JsonConvert.SerializeObject(new { action = kind, parameter = new { action, extmap } }));
}
