using Hearth;
using Kiln;
using Kiln.Protocol;

/// <summary>Holds the platform bridge of this edition, and writes crash dumps.</summary>
[ScriptVisible]
public partial class PQOSManager
{
    private static PQOSManager? _instance;

    private readonly IBridge _bridge = KilnSettings.Current.Platform switch
    {
        { Edition: Edition.Java } => HostJavaBridge.getInstance(),
        { Edition: Edition.ObjectC } => HostObjectCBridge.getInstance(),
        { Edition: Edition.PCRelease } => HostPCReleaseBridge.getInstance(),
        { UseSdk: true } => new DesktopBridge(),
        _ => new HostWinBridge(),
    };

    static PQOSManager() => Singletons.Register(() => _instance = null);

    public static PQOSManager getPQOSManager() => _instance ??= new PQOSManager();

    public IBridge getBridge() => _bridge;

    public static IBridge getOSBridge() => getPQOSManager().getBridge();

    /// <summary>Null, as no edition has a recorder of its own.</summary>
    public ISpeechManager? getSpeechManager() => null;

    /// <summary>Whether a payment may go to the SDK: the scripts decide, and no answer means yes.</summary>
    public bool IsCanSDKPay(string payInfo) => LuaScriptMgr.Instance.Ask<bool?>("IsCanSDKPay", payInfo) ?? true;

    public static int uploadRecordFile(string filePath) => 0;

    public static int downLoadRecordFile(string filePath) => 0;

    public static void writeCSDmpToFile(string text) => WriteDump(text, ".sdmp");

    public static void writeLuaDmpToFile(string text) => WriteDump(text, ".ldmp");

    /// <summary>A dump replaces an earlier one of the same kind and second.</summary>
    private static void WriteDump(string text, string ending)
    {
        var folder = getOSBridge().getGameResPath() + "log";
        Directory.CreateDirectory(folder);
        var seconds = zr.CommonTool.GetCurTimeStamp();
        File.WriteAllText($"{folder}/{seconds}{ending}", text);
    }
}
