namespace zr;

/// <summary>What the client must know before any table is loaded.</summary>
public static partial class Const
{
    public static RegionType Region = RegionType.CHINA;
    public static LanguageType Language = LanguageType.SIMPLE_CHINESE;
    public static PCReleaseChannelType PCReleaseChannel = PCReleaseChannelType.NotPCRelease;
    public static bool IsPCRelease;
}
