using Hearth;
using zr;

namespace zpatch;

/// <summary>Resources that come with the program.</summary>
public enum ApkType
{
    EMPTY = 0,

    /// <summary>Only the base patch.</summary>
    FIRST = 1,
    FULL = 2,
}

/// <summary>How resources are delivered in the region; tools that create packs use it, too.</summary>
[ScriptVisible]
public static class ZPatchConfig
{
    private const int Megabyte = 1 << 20;

    /// <summary>The base patch comes as packs.</summary>
    public static bool IsFirstBinPatchPlatform() => Const.Region is RegionType.KOREA or RegionType.SEASIA;

    public static bool IsExtendBinPatchPlatform() => true;

    public static ApkType GetApkType() => Const.Region == RegionType.CHINA ? ApkType.FIRST : ApkType.EMPTY;

    public static bool IsGenerateFirstBinPlatform() => Const.Region != RegionType.HKTW;

    public static bool IsGenerateExtendBinPlatform() => true;

    public static int GetBinFileSize() => 100 * Megabyte;

    public static int GetExtendBinFileSize() => 15 * Megabyte;

    /// <summary>Megabytes needed for a download: half as much again for unpacking, but at most 50 more.</summary>
    internal static double SpaceFor(double megabytes) => megabytes + Math.Min(megabytes / 2, 50);

    public static bool IsZipFirstPatchBinFile() => false;

    public static long FirstPatchMaxSize => -Megabyte;
}
