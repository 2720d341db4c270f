namespace zr;

/// <summary>Enters the game, and holds its root object.</summary>
public static partial class MainGame
{
    /// <summary>Runs routines that belong to no scene.</summary>
    public static Hearth.Component? GetGlobalComp() => null;

    /// <summary>Tells the crash reporter which version runs.</summary>
    public static void SetCrashReportSdkVersion(string version)
    {
    }
}
