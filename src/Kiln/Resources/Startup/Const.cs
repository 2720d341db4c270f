using Hearth;
using Kiln;

namespace zr;

/// <summary>What the client knows before any table is loaded.</summary>
[ScriptVisible]
public static partial class Const
{
    private const string UserFolder = "files";

    public static RegionType Region = RegionType.CHINA;
    public static LanguageType Language = LanguageType.SIMPLE_CHINESE;
    public static bool HAVE_HIGH_GRAPHIC_LEVEL = true;
    public static PCReleaseChannelType PCReleaseChannel = PCReleaseChannelType.NotPCRelease;
    public static bool IsPCRelease;

    private static string? _persistentDataPath;

    static Const() => Singletons.Register(() => _persistentDataPath = null);

    /// <summary>Where the client keeps its data: beside the folder that the engine offers.</summary>
    public static string persistentDataPath => _persistentDataPath ??= FindDataPath();

    private static string FindDataPath()
    {
        var path = Application.Folders.Persistent;
        var at = path.LastIndexOf(UserFolder, StringComparison.Ordinal);
        if (at > 0)
            return path[..at] + "Resource";

        Log.Warning("persistentDataPath path not contain files folder: " + path);
        return path;
    }
}
