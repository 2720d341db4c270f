using Kiln.Protocol;

namespace Corvid;

/// <summary>The settings file of the publisher's own channel, which adds nothing to the common settings.</summary>
public class KestrelCorvidSDKConfig(string filePath, string key) : SDKConfig(filePath, key);

/// <summary>The player and the pages of the publisher's own channel.</summary>
public static class CorvidConfig
{
    public static string UId = "";

    static CorvidConfig() => Kiln.Singletons.Register(() => UId = "");

    public static string LoginHost => Pages + "/330625?gameBundle=tbra";

    public static string RealNameHost => Pages + "/certificationPage";

    public static string PayHost => Pages + "/pay";

    private static string Pages => KilnSettings.Current.Pc.PublisherPages;
}

/// <summary>The publisher's own channel: its players log in and pay on its pages, not through this layer.</summary>
public class KestrelCorvidSDK : SDKInterface;
