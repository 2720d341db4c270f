using Hearth;
using zr;

namespace zpatch;

/// <summary>What a program comes with.</summary>
public enum ApkType
{
    EMPTY = 0,

    /// <summary>The base patch.</summary>
    FIRST = 1,
    FULL = 2,
}

/// <summary>How resources are delivered in the region; tools that make packs read it, too.</summary>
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

    /// <summary>The megabytes that a download needs: half as much again for unpacking, at most 50 more.</summary>
    internal static double SpaceFor(double megabytes) => megabytes + Math.Min(megabytes / 2, 50);

    public static bool IsZipFirstPatchBinFile() => false;

    public static long FirstPatchMaxSize => -Megabyte;
}
