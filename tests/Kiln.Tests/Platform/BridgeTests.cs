/*
 * Exercises the desktop bridge that answers in place of a phone's platform. GameTest supplies a
 * fresh application and folder for each test, and the constructor here adds the platform settings.
 * Some answers come back directly; others reach a component on the "Core" object in a later frame,
 * so those tests must step the application. Versions and dumps need InitCrashReportSDK to be
 * called first.
 */
using Hearth;
using Kiln.Protocol;
using Newtonsoft.Json.Linq;
using zr;

namespace Kiln.Tests.Platform;

/// <summary>The desktop standing in for a phone's platform: device, files, versions and payment.</summary>
public sealed class BridgeTests : GameTest
{
    private static IBridge Bridge => PQOSManager.getOSBridge();

    public BridgeTests()
    {
        // The base constructor has already installed new settings, so these values apply to the
        // current test alone.
        KilnSettings.Current.Platform.SessionId = "session";
        KilnSettings.Current.Platform.UpdateCheckAddress = "127.0.0.1:7788/v1/updateCheck";
    }

    [Fact]
    public void The_platform_answers_through_the_root_object_in_a_later_frame()
    {
        // The bridge finds its receiver by the object's name "Core" and the method name
        // SystemMessage, so neither can be renamed freely.
        var core = new SceneObject("Core").AddComponent<Receiver>();
        Application.Preferences.SetText("Platform.Account", "ash");
        Bridge.initSDK();
        Bridge.login();
        Bridge.logout();
        // The three calls only queue their answers. The step below delivers them, in the order of
        // the calls.
        Assert.Empty(core.Messages);
        App.Step(0.1f);
        Assert.Equal(["SDKInitFinish", "SDKLoginSuccess", "FinishedLogout"], core.Messages);
        Assert.Equal("ash", (string?)JObject.Parse(Bridge.getLoginMsg())["account"]);
    }

    [Fact]
    public void The_bridge_describes_this_machine()
    {
        Application.Device.Clipboard = "";
        Application.Device.BatteryLevel = 0.4f;
        Application.Screen.SetResolution(800, 600);
        Assert.True(Bridge.isBridgeEnable());
        Assert.Equal((800, 600, 0.4f), (Bridge.getWindowWidth(), Bridge.getWindowHeigh(), Bridge.getBattery()));
        // At least some storage must be free, and more than 1,048,576 of memory (1 << 20) must be
        // available.
        Assert.True(Bridge.getStorageFreeSize() > 0 && Bridge.getAvailMemory() > 1 << 20);
        Assert.Equal(Bridge.getPQMachineId(), Application.Device.UniqueId);
        Bridge.copyTextToClipboard("copied");
        Assert.Equal("copied", Application.Device.Clipboard);
        Bridge.setLocaleLanguage("THAI");
        Assert.Equal("THAI", Bridge.getLocaleLanguage());
        Assert.StartsWith("http://127.0.0.1:7788/v1/updateCheck?", Bridge.getUpdateCheckUrl());
        Assert.True(Directory.Exists(Bridge.getGameResPath()) && Bridge.getGameResPath().EndsWith("/doc/Resources/"));
    }

    [Fact]
    public void The_server_of_the_last_login_decides_which_resources_are_requested()
    {
        Assert.EndsWith("&res_v=0&res_v=0&server_id=0", Bridge.getUpdateCheckUrlEx());
        GrayServerManager.Instance.RecordLoginServer(50002);
        // Throws away what is held in memory, so the 50002 below can only come from what
        // RecordLoginServer stored.
        Singletons.ResetAll();
        Assert.EndsWith("&server_id=50002", Bridge.getUpdateCheckUrlEx());
    }

    [Fact]
    public void Files_beside_the_program_can_be_read_and_no_others()
    {
        Directory.CreateDirectory(Path.Combine(Folder, "Hearth"));
        File.WriteAllText(Path.Combine(Folder, "version_info"), "1");
        Assert.Equal("1"u8, Bridge.loadExternalFileData("version_info")!);
        Assert.Null(Bridge.loadExternalFileData("missing"));
        // This path leaves the folder and comes back to the very file that was read above. It
        // still yields null, so the form of the path counts and not just where it ends.
        Assert.Null(Bridge.loadExternalFileData($"../{Path.GetFileName(Folder)}/version_info"));
    }

    [Fact]
    public void A_failing_operation_is_logged_and_does_not_disturb_the_next()
    {
        // The subscriber throws while the bridge is announcing the bound number. The bridge must
        // log this and not let it through to the caller.
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SDK_BIND_MOBILE_SUC, _ => throw new InvalidOperationException("broken"));
        Bridge.doAction2SDK("""{"action":"bind"}""");
        Assert.EndsWith("doAction2SDK error: broken", Assert.Single(Errors));
        // The state is 1 although a subscriber failed.
        Assert.Equal(1, GlobalConfig.Instance.BindMobileState);
        // Text that is no JSON and an unknown action are passed over without an error line, so the
        // count stays at one.
        Bridge.doAction2SDK("no json");
        Bridge.doAction2SDK("""{"action":"other"}""");
        Assert.Single(Errors);
    }

    [Fact]
    public void A_setting_selects_plain_answers_for_developers()
    {
        KilnSettings.Current.Platform.UseSdk = false;
        Assert.False(Bridge.isBridgeEnable());
        // Compared as a whole text, so the order of the members and the numbers written as text
        // matter as well.
        Assert.Equal("""{"version":"2","os":"2","sid":"session","serverid":"0","_LoginAction_":"ot","gameid":""}""", Bridge.getLoginMsg());
        Assert.Equal("42", (string?)JObject.Parse(Bridge.getBaseVersionJsonStr()!)["version"]);
    }

    [Fact]
    public void Versions_are_known_once_the_crash_reporter_is_set_up()
    {
        var manager = PQOSManager.getPQOSManager();
        // Both versions read "0" until InitCrashReportSDK has run.
        Assert.Equal(("0", "0"), (manager.Res1Version, manager.Res2Version));
        manager.InitCrashReportSDK();
        Assert.Equal(("42", "42"), (manager.Res1Version, manager.Res2Version));

        PQOSManager.writeCSDmpToFile("dump");
        // Assert.Single makes sure that one call leaves exactly one dump in the log folder.
        Assert.Equal("dump", File.ReadAllText(Assert.Single(Directory.GetFiles(Bridge.getGameResPath() + "log", "*.sdmp"))));
    }

    [Fact]
    public void A_dump_holds_facts_about_the_device_and_only_the_latest_events()
    {
        PQOSManager.getPQOSManager().InitCrashReportSDK();
        // Writes more events than the reporter keeps: the dump must hold the last one, 999, and
        // have lost the first, 0.
        for (var i = 0; i < 1000; i++)
            CrashReporter.Info($"window {i}");

        CrashReporter.Report(new IOException("broken"));

        var dump = File.ReadAllLines(Assert.Single(Directory.GetFiles(Bridge.getGameResPath() + "log", "*.sdmp")));
        Assert.Contains("res1_version:42", dump);
        Assert.Contains("window 999", dump);
        Assert.DoesNotContain("window 0", dump);
    }

    [Fact]
    public void Scripts_decide_whether_a_payment_is_allowed()
    {
        var manager = PQOSManager.getPQOSManager();
        // Without a script function of that name a payment is allowed. Once the function exists
        // its answer decides, and the same "{}" is refused.
        Assert.True(manager.IsCanSDKPay("{}"));
        LuaScriptMgr.Instance.DoString("function IsCanSDKPay(info) return info == 'allowed' end", "test");
        Assert.True(manager.IsCanSDKPay("allowed"));
        Assert.False(manager.IsCanSDKPay("{}"));
    }

    private sealed class Receiver : Behaviour
    {
        public readonly List<string> Messages = [];

        public void SystemMessage(string message) => Messages.Add(message);
    }
}
