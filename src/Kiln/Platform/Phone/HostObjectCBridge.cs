using zr;

/// <summary>The bridge of the phones without Java: it calls nothing on the phone's side, and most of its answers are fixed.</summary>
public sealed class HostObjectCBridge : NeutralBridge
{
    private const string Maker = "APPLE";

    public HostObjectCBridge() => GameDebug.Log("HostObjectCBridge init");

    public static HostObjectCBridge getInstance() => Singleton<HostObjectCBridge>.Instance;

    public override bool isBridgeEnable() => OperatingSystem.IsIOS();

    /// <summary>Not a JSON object, so no login at the control server follows.</summary>
    public override string getLoginMsg() => "AppStoreLogin";

    public override string getPhoneModel() => "iPhone";

    public override string getAppVersion() => "0.0.0";

    public override string getSDKName() => "AppStore";

    public override string getBrand() => Maker;

    public override string getManufacturer() => Maker;

    public override string getUpdateCheckUrl() => $"{GlobalConfig.Instance.CSURLV}updateCheck?{PhoneUpdateQuery.For("appstore")}";
}
