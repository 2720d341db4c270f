using zr;

/// <summary>Describes a phone to the update service.</summary>
internal static class PhoneUpdateQuery
{
    /// <summary>Uses the values of the current bridge, without escaping them.</summary>
    public static string For(string sdkName)
    {
        var (bridge, config) = (PQOSManager.getOSBridge(), GlobalConfig.Instance);
        return $"platform=ios_{sdkName}&app_v={bridge.getAppVersion()}&mobile={bridge.getPhoneModel()}&lib_v=0.0.0&game_mark={config.GameMark}"
            + $"&cpu=armeabi-v7a&api_ver=1.0&device_mark={config.DeviceMark}&imei={bridge.GetPhoneIDFA()}&res_v=0&res_v=0";
    }
}
