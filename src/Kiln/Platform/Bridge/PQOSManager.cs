using Kiln;

/// <summary>Holds the platform bridge of this edition, and writes crash dumps.</summary>
public partial class PQOSManager
{
    private static PQOSManager? _instance;

    private readonly IBridge _bridge = new HostWinBridge();

    static PQOSManager() => Singletons.Register(() => _instance = null);

    /// <summary>Version texts of the resources that came with the program; "0" before the crash reporter is set up.</summary>
    public string Res1Version { get; private set; } = "0";
    public string Res2Version { get; private set; } = "0";

    public static PQOSManager getPQOSManager() => _instance ??= new PQOSManager();

    public IBridge getBridge() => _bridge;

    public static IBridge getOSBridge() => getPQOSManager().getBridge();

    public static void writeCSDmpToFile(string text) => WriteDump(text, ".sdmp");

    public static void writeLuaDmpToFile(string text) => WriteDump(text, ".ldmp");

    /// <summary>Two dumps of the same second replace each other.</summary>
    private static void WriteDump(string text, string ending)
    {
        var folder = getOSBridge().getGameResPath() + "log";
        Directory.CreateDirectory(folder);
        var seconds = (long)Math.Round((DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds);
        File.WriteAllText($"{folder}/{seconds}{ending}", text);
    }
}
