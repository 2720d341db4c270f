/*
 * Checks the phone bridges that the Edition setting selects, with this class itself as the Java
 * side. Once a test sets Java.Calls to this, CallStatic writes down every call as text in _calls
 * and answers from _answers, or with a default. Describe gives recorded and expected calls the
 * same form, so they compare as plain strings. Tests that leave Java.Calls alone look at how the
 * bridge fails without Java.
 */
using System.Numerics;
using Hearth;
using Kiln.Protocol;
using zr;

namespace Kiln.Tests.Platform;

/// <summary>The bridges of the phones, against a Java side that answers from a table.</summary>
public sealed class PhoneBridgeTests : GameTest, IJavaCalls
{
    /// <summary>Operations that do not simply call the main class's method of the same name, as "operation: call".</summary>
    private const string Calls = """
        login: void GameBridge.pqGotoLoginJNI()
        getInitSDKState: Int32 GameBridge.pqGetInitSDKState()
        initSDK: void GameBridge.pqGotoInitSDKJNI()
        getLoginMsg: String GameBridge.getLoginMsgJNI()
        userCenter: void GameBridge.pqGotoHomeJNI()
        pay: void BackDoor.pay(payInfo)
        exitSDK: void GameBridge.pqGotoExitSDKJNI()
        reboot: void GameBridge.pqRebootJNI()
        install: void GameBridge.pqInstallAPKJNI(installFilePath)
        setLoginMsg: void GameBridge.setLoginMsgJNI(loginMsg)
        getPhoneModel: String GameBridge.getPhoneModelJNI()
        getAppVersion: String GameBridge.getAppVersionJNI()
        isBridgeEnable: String GameBridge.getAppVersionJNI()
        getNetType: Int32 GameBridge.getNetTypeJNI()
        getSDKType: Int32 GameBridge.getSDKTypeJNI()
        getStorageFreeSize: Int32 GameBridge.getStorageFreeSizeJNI()
        getSDKName: String GameBridge.getSDKNameJNI()
        getAvailMemory: Single GameBridge.getAvailMemoryJNI()
        getSDPath: String GameBridge.getSDPathJNI()
        getGameDocPath: String GameBridge.getGameDocPathJNI()
        getGameResPath: String GameBridge.getGameResPathJNI()
        getGameLibPath: String GameBridge.getGameLibPathJNI()
        doNativeCrash: void GameBridge.doNativeCrash4JNI()
        doAction2SDK: void GameBridge.doAction2SDKJNI(msg)
        vibrate: void GameBridge.doAction2SDKJNI(7)
        checkBackBtnAction: Boolean GameBridge.isNeedBackBtnAction() void GameBridge.doBackBtnAction()
        openWebView: void WebViewBridge.openWebView(url)
        registerFCM: void PushBridge.registerFcm()
        registerPush: void PushBridge.registerPush(*)
        setTag: void PushBridge.setTag(tag)
        getServiceMark: String BackDoor.getServiceMark()
        getNotchSize: String GameBridge.getNotchSize()
        copyTextToClipboard: void PQClipboard.clipboardCopy(text)
        getCurrChannel: Int32 GameBridge.getCurrChannel()
        getSubChannel: Int32 GameBridge.getSubChannel()
        isOpenBindMobileActivity: Boolean BackDoor.isSupportMethod(bindMobile)
        isBindMobile: Boolean BackDoor.isBindMobile()
        setLocaleLanguage: void GameBridge.setLocaleLanguage(zh)
        getXgAccessId: String GameBridge.getApplicationMetaData(XG_V2_ACCESS_ID)
        log2OSCmd: Int32 Log.i(tag,msg)
        checkRecordAudioPermission: Boolean BackDoor.checkRecordAudioPermission()
        requestRecordAudioPermission: void BackDoor.requestRecordAudioPermission()
        openKestrelUserAgreement: void BackDoor.openKestrelUserAgreement()
        openKestrelPrivacy: void BackDoor.openKestrelPrivacy()
        getUpdateCheckUrlEx: String GameBridge.getUpdateCheckUrl()
        GetPhoneIDFA:
        getPhoneIDFV:
        getIPv6:
        getLocalIpAddress:
        onTDLogin:
        onTDCreateRole:
        closeLaucherDialog:
        loadExternalFileData:
        """;

    /// <summary>
    /// Calls in the order made, each as "result Class.method(arguments)" with the package left off
    /// the class.
    /// </summary>
    private readonly List<string> _calls = [];
    /// <summary>
    /// Keyed by the method's name alone, whatever its class. An exception stored here is thrown,
    /// and a stored null is given as the answer.
    /// </summary>
    private readonly Dictionary<string, object?> _answers = [];

    public PhoneBridgeTests()
    {
        KilnSettings.Current.Platform.Edition = Edition.Java;
        // The update addresses expected below begin with this host.
        KilnSettings.Current.ControlServer.Hosts["CHINA"] = "http://127.0.0.1:1/";
    }

    private static IBridge Bridge => PQOSManager.getOSBridge();

    bool IJavaCalls.HasClass(string className) => true;

    object? IJavaCalls.CallStatic(string className, string method, Type result, params object[] arguments)
    {
        _calls.Add(Describe(result, className.Split('.')[^1], method, arguments));
        // The default is 1 in the type asked for: "1", true or 1. It is worked out even when the
        // table has an answer, so the result type must be one that 1 converts to.
        var answer = _answers.GetValueOrDefault(method, result == typeof(void) ? null : Convert.ChangeType(1, result));
        return answer is Exception failure ? throw failure : answer;
    }

    /// <summary>
    /// The bytes come one at a time, so the bridge must go on reading until the end of the asset.
    /// </summary>
    Stream IJavaCalls.OpenAsset(string fileName) => new Trickle(fileName == "empty" ? [] : [1, 2, 3]);

    bool IJavaCalls.Launch(string packageName) => packageName == "installed";

    [Fact]
    public void Every_operation_makes_its_call()
    {
        Java.Calls = this;
        // Created before the loop so that calls made during its creation are not counted as an
        // operation's own.
        _ = GlobalConfig.Instance;
        // Each line splits at its colon into operation and call, so a call cannot contain one. An
        // operation with nothing after the colon is expected to make no call.
        var special = Calls.Split('\n').Select(line => line.Split(':')).ToDictionary(line => line[0], line => line[1].Trim());
        // Logout comes last: its report asks about the device, and some of those answers are remembered.
        foreach (var operation in typeof(IBridge).GetMethods().OrderBy(operation => operation.Name == "logout"))
        {
            // Integers become 7 and other parameters their own name, which shows where each
            // argument ends up: pay is expected as BackDoor.pay(payInfo).
            var arguments = operation.GetParameters().Select(p => p.ParameterType == typeof(int) ? 7 : (object)p.Name!).ToArray();
            _calls.Clear();
            operation.Invoke(Bridge, arguments);
            // An operation missing from the table must call the method of its own name on
            // GameBridge, with the same result type and arguments.
            var expected = special.GetValueOrDefault(operation.Name, Describe(operation.ReturnType, "GameBridge", operation.Name, arguments));
            // "*" stands for all the arguments. An operation with several calls has them joined by
            // spaces, as checkBackBtnAction does because its question is answered with true. For
            // logout only the last call counts, since its report asks other things first.
            Assert.Equal(expected.Replace("*", string.Join(',', arguments)), operation.Name == "logout" ? _calls[^1] : string.Join(' ', _calls));
        }
    }

    [Fact]
    public void Answers_are_turned_into_what_the_game_expects()
    {
        Java.Calls = this;
        (_answers["getPhoneModelJNI"], _answers["getPhoneMAC"], _answers["getCurrChannel"]) = ("", null, 0);
        (_answers["getNotchSize"], _answers["getWifiName"]) = ("[80,2.5]", null);
        // An empty model and a null address both become "0", and the paths gain their endings: the
        // default answer "1" turns into "1/" and "1/!/assets/".
        Assert.Equal(["0", "0", "0", "1/", "1/!/assets/"],
            new[] { Bridge.getPhoneModel(), Bridge.getPhoneMAC(), Bridge.getCurrChannel(), Bridge.getSDPath(), Bridge.getPackageResourcePath() });
        Assert.Equal(new Vector2(80, 2.5f), Bridge.getNotchSize());
        Assert.Equal([1, 2, 3], Bridge.loadExternalFileData("logo")!);
        // An asset without bytes gives null and not an empty array.
        Assert.Null(Bridge.loadExternalFileData("empty"));
        // A country after the language does not matter, and a language without a match, here "ko",
        // falls back to SIMPLE_CHINESE.
        foreach (var (code, name) in new[] { ("en_US", "ASIAN_ENGLISH"), ("th", "THAI"), ("vi_VN", "VIETNAMESE"), ("ko", "SIMPLE_CHINESE") })
        {
            _answers["getLocaleLanguage"] = code;
            Assert.Equal(name, Bridge.getLocaleLanguage());
        }
        // Checked before getWifiName, whose null answer is the only one here that is logged as an
        // error.
        Assert.Empty(Errors);
        Assert.Equal("", Bridge.getWifiName());
        Assert.Contains("getWifiName error: ", Assert.Single(Errors));
    }

    [Fact]
    public void Speech_is_recorded_by_the_Java_side()
    {
        Java.Calls = this;
        var speech = AndroidSpeechManager.getInstance();
        // startRecord takes an argument, but the recorded call below has none.
        Assert.Equal((1, "1"), (speech.startRecord("not passed on"), speech.stopRecord()));
        Assert.Equal(["Int32 SpeechEngine.startRecord()", "String SpeechEngine.stopRecord()"], _calls);
        Assert.Null(WinSpeechManager.getInstance().stopRecord());
    }

    [Fact]
    public void The_tools_read_the_package_and_start_other_applications_only_with_Java()
    {
        // Java.Calls is not set yet, so the asset cannot be read: the result is null and one error
        // is logged.
        Assert.Null(CommonTools.LoadExternalFileData("logo"));
        Assert.Contains("loadExternalFileData error: ", Assert.Single(Errors));

        Java.Calls = this;
        Assert.Equal([1, 2, 3], CommonTools.LoadExternalFileData("logo")!);
        Assert.Equal((true, false), (CommonTool.OpenPackage("installed"), CommonTool.OpenPackage("other")));
        // Java.Calls is still set, but under this edition it must not be used, so even "installed"
        // is not started.
        KilnSettings.Current.Platform.Edition = Edition.ObjectC;
        Assert.False(CommonTool.OpenPackage("installed"));
    }

    [Fact]
    public void Only_a_real_answer_is_remembered()
    {
        Java.Calls = this;
        // The failing call gives 0, which must not be kept, or the next question would get 0
        // again.
        _answers["isRoot"] = new IOException("not now");
        Assert.Equal(0, Bridge.isRoot());
        _answers["isRoot"] = 1;
        // The tuple is filled from left to right, so the count is read after both questions. It is
        // 2: the failed call and the first good one, while the last answer came from memory.
        Assert.Equal((1, 1, 2), (Bridge.isRoot(), Bridge.isRoot(), _calls.Count));
    }

    [Fact]
    public void Without_Java_each_operation_fails_in_its_own_way()
    {
        Bridge.login();
        Bridge.initSDK();
        Assert.Equal(("", ""), (Bridge.getManufacturer(), Bridge.getServiceMark()));
        // This operation lets the exception through, where those above it return quietly or with
        // empty text.
        Assert.Throws<PlatformNotSupportedException>(Bridge.getSDKName);
        Assert.Empty(Errors);

        Assert.Equal((0, false, false), (Bridge.getInitSDKState(), Bridge.isBridgeEnable(), Bridge.hasNotch()));
        Assert.Null(Bridge.loadExternalFileData("logo"));
        // The lines stand in the order of the calls above. Four operations give five lines,
        // because loadExternalFileData logs two.
        string[] lines = ["GameBridge class is null", "is  no enable!", "hasNotch error: ", "error path: logo", "loadExternalFileData error: "];
        Assert.Equal(lines.Length, Errors.Count);
        Assert.All(lines.Zip(Errors), pair => Assert.Contains(pair.First, pair.Second));
    }

    [Fact]
    public void The_update_check_is_plain_or_enciphered()
    {
        Java.Calls = this;
        GrayServerManager.Instance.RecordLoginServer(502);
        // The leading "1" is the Java side's answer; the bridge only adds the resource versions
        // and the server recorded above.
        Assert.Equal("1&res_v=0&res_v=0&server_id=502", Bridge.getUpdateCheckUrlEx());

        const string key = "0123456789abcdef";
        (KilnSettings.Current.ControlServer.EncipherUrls, KilnSettings.Current.ControlServer.UrlKey) = (true, key);
        // With enciphering on, the address is built from the configured host and not from Java's
        // answer. The whole query travels enciphered behind "?sign=", so it is unescaped and
        // decoded before it is compared.
        var parts = Bridge.getUpdateCheckUrlEx().Split("?sign=");
        Assert.Equal("http://127.0.0.1:1/v1/WPRDCheck2", parts[0]);
        Assert.Equal("platform=ios_1&app_v=1&mobile=1&lib_v=0.0.0&game_mark=106&cpu=armeabi-v7a&api_ver=1.0&device_mark=1&imei="
            + "&res_v=0&res_v=0&res_v=0&res_v=0&server_id=502", Utils.AES.DecodeReply(UrlText.Unescape(parts[1]), key, key));
    }

    [Fact]
    public void The_bridge_of_the_other_phone_makes_no_calls()
    {
        (KilnSettings.Current.Platform.Edition, Java.Calls) = (Edition.ObjectC, this);
        // The argument arrays hold only nulls, which reflection turns into 0 or false for value
        // types, so each operation must cope with null text.
        foreach (var operation in typeof(IBridge).GetMethods())
            operation.Invoke(Bridge, new object[operation.GetParameters().Length]);
        // Java.Calls was set on purpose, so an empty list proves that this bridge leaves the Java
        // side alone.
        Assert.Empty(_calls);
        Assert.Empty(Errors);
        Assert.Equal((false, "", 0), (Bridge.isBridgeEnable(), Bridge.getGameResPath(), Bridge.getNetType()));
        Assert.Equal("http://127.0.0.1:1/v1/updateCheck?platform=ios_appstore&app_v=0.0.0&mobile=iPhone&lib_v=0.0.0&game_mark=106"
            + "&cpu=armeabi-v7a&api_ver=1.0&device_mark=&imei=&res_v=0&res_v=0", Bridge.getUpdateCheckUrl());
    }

    /// <summary>
    /// Uses the runtime's type names, such as Int32 and Single, except for void, which is why the
    /// table is written that way.
    /// </summary>
    private static string Describe(Type result, string owner, string method, object[] arguments) =>
        $"{(result == typeof(void) ? "void" : result.Name)} {owner}.{method}({string.Join(',', arguments)})";

    /// <summary>A stream that gives one byte at a time.</summary>
    private sealed class Trickle(byte[] bytes) : MemoryStream(bytes)
    {
        /// <summary>
        /// A stream may return less than was asked for. Code that trusts a single Read would get
        /// only the first of the three bytes.
        /// </summary>
        public override int Read(byte[] buffer, int offset, int count) => base.Read(buffer, offset, Math.Min(count, 1));
    }
}
