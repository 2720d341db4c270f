/*
 * Builds the analytics records and hands them to two reporters that share a host but have their
 * own key and secret. Events that arrive as JSON text go to _maker; startup, logins, logouts and
 * role events go to _publisher. Constructing the manager sets up both reporters and reports the
 * startup. Publisher records pass through WithUser, and role events first through RoleMembers and
 * AccountEvent. After RegisterMessages, a level change runs the role event path again, which
 * renews the heartbeat's data.
 */
using System.Globalization;
using Corvid;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json.Linq;

namespace zr;

/// <summary>The events of a role that the publisher's analytics record.</summary>
public enum BrightlineKestrelSDKEvent
{
    /// <summary>
    /// The numbers are sent as the "event" member, so changing one changes the meaning of reported
    /// data.
    /// </summary>
    CreateRole = 1,
    EnterGame = 2,
    LevelUp = 3,
    ExitGame = 4,
    HeartBeat = 5,
}

/// <summary>The analytics of the edition for computers: play data goes to the game's maker, logins and roles to the publisher.</summary>
public sealed class BrightlineManager : Singleton<BrightlineManager>, IDisposable
{
    private const string LoginPage = "login_steps";

    private readonly Brightline _maker;
    private readonly Brightline _publisher;

    public BrightlineManager()
    {
        var settings = KilnSettings.Current.Pc.Reporting;
        var host = Const.IsPCReleaseTest ? settings.TestAddress : settings.Address;
        // CommonMembers runs once for each reporter, so the two members added here for the maker
        // never reach the publisher's records.
        _maker = new Brightline(host, ReportingSettings.Maker, settings.MakerSecret,
            new JObject(CommonMembers()) { ["gn"] = "vrel", ["pkg"] = "zr.exe" });
        _maker.ReportAllCacheFileDatas();
        _publisher = new Brightline(host, ReportingSettings.Publisher, settings.PublisherSecret, CommonMembers());
        _publisher.ReportAllCacheFileDatas();
        _publisher.ReportImmediately(WithUser(new BrightlineStartupBuilder()));
    }

    private static IBridge Bridge => PQOSManager.getOSBridge();

    private static Corvid.SDKConfig? Sdk => SDKManager.Instance.GetConfig();

    /// <summary>Updates the heartbeat when the player's level changes.</summary>
    public void RegisterMessages() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_ACTOR_LEVEL_UPDATE, OnActorLevelUpdate);

    /// <param name="msg">A JSON object with an "action", and a "parameter" that is the text of another object.</param>
    public void BrightlineReportEvent(string msg)
    {
        if (JsonText.ParseObject(msg) is not { } action)
            return;

        // The parameter is JSON inside a string: {"action":"a","parameter":"{\"step\":3}"} gives a
        // record that starts with step 3. Without such a string, extend stays null and the first
        // PutExtend creates it.
        var parameters = action["parameter"] is JValue { Value: string text } ? JsonText.ParseObject(text) : null;
        var record = new BrightlineEventBuilder { action = action.Text("action"), extend = parameters };
        // Set after the parameters, so these three replace members of the same name. Here uid is
        // the account name and the bridge's id goes to chnuid, whereas WithUser puts the bridge's
        // id in uid.
        record.PutExtend("uid", GlobalConfig.Instance.LoginInfo.AccName);
        record.PutExtend("appid", Text(Bridge.getAppID()));
        record.PutExtend("chnuid", Text(Bridge.getSdkID()));
        if (record.action == "checkpoint")
            _maker.ReportImmediately(record);
        else
            _maker.Report(record);
    }

    public void BrightlineReportKestrelSDKLogin(long rtime, int new_, int lway) =>
        _publisher.Report(WithUser(new BrightlineLoginBuilder { rtime = rtime, new_ = new_, lway = lway }));

    public void BrightlineReportKestrelSDKLogout() => _publisher.Report(WithUser(new BrightlineLogoutBuilder()));

    /// <param name="result">1 for success, else 0.</param>
    /// <param name="failDetail">Why the login failed.</param>
    public void BrightlineReportKestrelSDKLoginResultEvent(int result, string failDetail) =>
        _publisher.Report(
            AccountEvent("kestrel_login_result", new JObject { ["result"] = result, ["fail_detail"] = failDetail, ["page"] = LoginPage }));

    public void BrightlineReportKestrelSDKLoginCallBackResultEvent() =>
        _publisher.Report(AccountEvent("login_callback_result", new JObject { ["page"] = LoginPage }));

    /// <summary>Reports an event of the role. For the end of the game, the call waits for the service.</summary>
    public void BrightlineReportKestrelSDKEvent(BrightlineKestrelSDKEvent e)
    {
        Debug.Log("BrightlineReportKestrelSDKEvent: " + e);
        if (Sdk is null)
        {
            Debug.LogError("BrightlineReportKestrelSDKEvent error, sdkConfig is null");
            return;
        }

        // The action is the text "event" for each kind; only the number in the member "event"
        // tells them apart.
        var record = AccountEvent("event", new JObject(RoleMembers()) { ["event"] = (int)e });
        // Cloned before the record is reported, because from then on the record belongs to the
        // reporting thread. The clone has its own members, so the number 5 set below does not
        // reach the record.
        var beat = record.Clone();
        beat.PutExtend("event", (int)BrightlineKestrelSDKEvent.HeartBeat);
        if (e == BrightlineKestrelSDKEvent.ExitGame)
            _publisher.ReportImmediatelySync(record);
        else if (e != BrightlineKestrelSDKEvent.HeartBeat)
            _publisher.Report(record);
        // EnterGame reports a record with event 2 and starts a beat with event 5. HeartBeat
        // reports nothing at once and only hands over a new beat. The other kinds leave the
        // current beat as it is.
        if (e is BrightlineKestrelSDKEvent.EnterGame or BrightlineKestrelSDKEvent.HeartBeat)
            _publisher.StartHeartBeat(beat);
    }

    public void Dispose()
    {
        _maker.Dispose();
        _publisher.Dispose();
    }

    /// <summary>
    /// The values are read once, when a reporter is constructed, so a later change of channel does
    /// not show. BrightlineImpl adds global members only where a record lacks the key, so a
    /// record's own appid wins.
    /// </summary>
    private static JObject CommonMembers() => new()
    {
        ["c"] = GlobalConfig.Instance.Channel,
        ["fc"] = GlobalConfig.Instance.Channel,
        ["sc"] = GlobalConfig.Instance.SubChannel,
        ["extc"] = Bridge.getExtChannel(),
        ["sdkv"] = Bridge.getSDKVersionName(),
        ["appv"] = Bridge.getAppVersion(),
        ["appid"] = Text(Bridge.getAppID()),
    };

    private static JObject RoleMembers()
    {
        var login = GlobalConfig.Instance.LoginInfo;
        // A missing server only causes a warning: its id and name become empty strings, so the
        // report still goes out with the same keys.
        if (login.ServerInfo is null)
            Debug.LogWarning("BrightlineReportKestrelSDKEvent error, serverInfo is null");
        return new JObject
        {
            ["server_id"] = login.ServerInfo is { } server ? Text(server.SId) : "",
            ["server_name"] = login.ServerInfo?.Name ?? "",
            ["role_id"] = login.RId,
            ["role_name"] = login.Name,
            ["role_level"] = login.Level,
        };
    }

    /// <summary>
    /// Needs Sdk to be set. The given object becomes the record's own members and is written to
    /// here and in WithUser, so pass a new one for each call.
    /// </summary>
    private static BrightlineBuilder AccountEvent(string action, JObject members)
    {
        (members["chuid"], members["appid"]) = (Sdk!.ChannelUserId, Text(Sdk.AppId));
        return WithUser(new BrightlineEventBuilder { action = action, extend = members });
    }

    private static BrightlineBuilder WithUser(BrightlineBuilder record)
    {
        record.PutExtend("uid", Bridge.getSdkID());
        return record;
    }

    /// <summary>
    /// The invariant culture keeps the text of an id the same whatever the regional settings of the
    /// computer.
    /// </summary>
    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Passing HeartBeat rebuilds the beat from the current login data, so the following beats
    /// carry the new role_level without an extra record for the change.
    /// </summary>
    private void OnActorLevelUpdate(CEventBaseArgs? args) => BrightlineReportKestrelSDKEvent(BrightlineKestrelSDKEvent.HeartBeat);
}
