using System.Globalization;
using System.Numerics;
using Kiln;
using zr;
using static BridgeGuard;

/// <remarks>The operations that an older Java side may lack: a failed call returns the neutral value.</remarks>
public sealed partial class HostJavaBridge
{
    private const int RootUnknown = -1;

    // These values never change, so each is requested only until an answer comes.
    private string? _operator;
    private string? _timeZone;
    private string? _xgAccessId;
    private int _isRoot = RootUnknown;
    private int _windowWidth;
    private int _windowHeight;

    public bool isBridgeEnable()
    {
        try
        {
            getAppVersion();
            return true;
        }
        catch (Exception)
        {
            GameDebug.LogError("HostJavaBridge is  no enable!");
            return false;
        }
    }

    public void registerFCM()
    {
        try
        {
            Java.Call(JAVA_PUSH_CLASS_NAME, "registerFcm");
        }
        catch (Exception failure)
        {
            GameDebug.LogError(failure.Message);
        }
    }

    /// <summary>Null if the file is missing or empty.</summary>
    public byte[]? loadExternalFileData(string fileName)
    {
        try
        {
            return Java.ReadAsset(fileName);
        }
        catch (Exception failure)
        {
            GameDebug.LogError("loadExternalFileData error path: " + fileName);
            GameDebug.LogError("loadExternalFileData error: " + failure.Message);
            return null;
        }
    }

    public void openKestrelUserAgreement()
    {
        if (!Try(() => Java.Call(JAVA_CLASS_NAME_NEW_BRIDGE, "openKestrelUserAgreement")))
            PolicyWindow.Show(PolicyWindow.Agreement);
    }

    public void openKestrelPrivacy()
    {
        if (!Try(() => Java.Call(JAVA_CLASS_NAME_NEW_BRIDGE, "openKestrelPrivacy")))
            PolicyWindow.Show(PolicyWindow.Privacy);
    }

    public string getManufacturer() => TextOrSilence(JAVA_CLASS_NAME, "getManufacturer");
    public string getServiceMark() => TextOrSilence(JAVA_CLASS_NAME_NEW_BRIDGE, "getServiceMark");

    public bool hasNotch() => Ask(() => Call<bool>("hasNotch"), false);
    public Vector2 getNotchSize() => Ask(() => DBTextResource.ParseVector2(Call<string>("getNotchSize")), Vector2.Zero);
    public int getAPILevel() => Ask(() => Call<int>("getAPILevel"), 0);
    public string getWifiName() => Ask(() => Text("getWifiName"), "");
    public long getStartTimeStamp() => Ask(() => Call<long>("getStartTimeStamp"), 0);
    public void copyTextToClipboard(string text) => Try(() => Java.Call(JAVA_CLIPBOARD_CLASS_NAME, "clipboardCopy", text));
    public string getLocaleLanguage() => Ask(() => AndroidLanguageToSettingLanguage(Text("getLocaleLanguage")), "");
    public void setLocaleLanguage(string lan) => Try(() => Call("setLocaleLanguage", SettingLanguageToAndroidLanguage(lan)));

    public int getAppID() => Ask(() => Call<int>("getAppID"), 0);
    public string getCurrChannel() => Ask(() => Call<int>("getCurrChannel").ToString(CultureInfo.InvariantCulture), "");
    public string getSubChannel() => Ask(() => Call<int>("getSubChannel").ToString(CultureInfo.InvariantCulture), "");
    public string getExtChannel() => Ask(() => Call<string>("getExtChannel"), "");
    public long getSdkID() => Ask(() => Call<long>("getSdkID"), 0);
    public string getSdkUserID() => Ask(() => Call<string>("getSdkUserID"), "");
    public string getOutSdkUserID() => Ask(() => Text("getOutSdkUserID"), "");
    public string getSDKDeviceID() => Ask(() => Text("getSDKDeviceID"), "");
    public string getSDKVersionName() => Ask(() => Text("getSDKVersionName"), "");
    public void brightlineEventWithAction(string msg) => Try(() => Call("brightlineEventWithAction", msg));

    public bool isOpenBindMobileActivity() => Ask(() => Java.Call<bool>(JAVA_CLASS_NAME_NEW_BRIDGE, "isSupportMethod", "bindMobile"), false);
    public bool isBindMobile() => Ask(() => Java.Call<bool>(JAVA_CLASS_NAME_NEW_BRIDGE, "isBindMobile"), false);
    public bool checkRecordAudioPermission() => Ask(() => Java.Call<bool>(JAVA_CLASS_NAME_NEW_BRIDGE, "checkRecordAudioPermission"), false);
    public void requestRecordAudioPermission() => Try(() => Java.Call(JAVA_CLASS_NAME_NEW_BRIDGE, "requestRecordAudioPermission"));

    public string getOperator() => _operator is { Length: > 0 } ? _operator : Ask(() => _operator = Text("getOperator"), "");
    public string getTimeZone() => _timeZone is { Length: > 0 } ? _timeZone : Ask(() => _timeZone = Text("getTimeZone"), "");
    public int isRoot() => _isRoot != RootUnknown ? _isRoot : Ask(() => _isRoot = Call<int>("isRoot"), 0);
    public int getWindowWidth() => _windowWidth != 0 ? _windowWidth : Ask(() => _windowWidth = Call<int>("getWindowWidth"), 0);
    public int getWindowHeigh() => _windowHeight != 0 ? _windowHeight : Ask(() => _windowHeight = Call<int>("getWindowHeigh"), 0);

    public string getXgAccessId() =>
        _xgAccessId is { Length: > 0 } ? _xgAccessId : Ask(() => _xgAccessId = Call<string>("getApplicationMetaData", "XG_V2_ACCESS_ID"), "");

    /// <summary>Gets a text from the Java side; a missing one counts as a failure.</summary>
    private static string Text(string method) => Call<string?>(method) ?? throw new InvalidDataException("there is no answer");

    private static string TextOrSilence(string className, string method)
    {
        try
        {
            return Java.Call<string>(className, method);
        }
        catch (Exception)
        {
            return "";
        }
    }

    private static string SettingLanguageToAndroidLanguage(string name) => name switch
    {
        null => throw new ArgumentNullException(nameof(name)),
        nameof(LanguageType.ASIAN_ENGLISH) => "en",
        nameof(LanguageType.SIMPLE_CHINESE) => "zh_CN",
        nameof(LanguageType.VIETNAMESE) => "vi",
        nameof(LanguageType.THAI) => "th",
        _ => "zh",
    };

    private static string AndroidLanguageToSettingLanguage(string code) => code switch
    {
        ['e', 'n', ..] => nameof(LanguageType.ASIAN_ENGLISH),
        ['v', 'i', ..] => nameof(LanguageType.VIETNAMESE),
        ['t', 'h', ..] => nameof(LanguageType.THAI),
        _ => nameof(LanguageType.SIMPLE_CHINESE),
    };
}
