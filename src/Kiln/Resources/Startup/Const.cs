namespace zr;

/// <summary>What the client knows before any table is loaded.</summary>
public static partial class Const
{
    public static RegionType Region = RegionType.CHINA;
    public static LanguageType Language = LanguageType.SIMPLE_CHINESE;
    public static bool HAVE_HIGH_GRAPHIC_LEVEL = true;
    public static PCReleaseChannelType PCReleaseChannel = PCReleaseChannelType.NotPCRelease;
    public static bool IsPCRelease;

    private static string? _persistentDataPath;

    /// <summary>Where the client keeps its data; without a separator at the end.</summary>
    public static string persistentDataPath
    {
        get => _persistentDataPath ??= PQOSManager.getOSBridge().getGameDocPath().TrimEnd('/');
        set => _persistentDataPath = value;
    }
}
