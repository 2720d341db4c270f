using Hearth;

namespace zr;

/// <summary>Folders and addresses of the resources.</summary>
public static partial class Const
{
    private const string UserFolder = "files";

    /// <summary>Subfolder for bundles, with a leading slash; empty for none.</summary>
    public static string BUNDLE_FOLDER { get; [ScriptHidden] set; } = "";

    private static string? _persistentDataPath;

    /// <summary>Folder for the client's data: beside the engine's folder "files", or else the engine's own.</summary>
    public static string persistentDataPath => _persistentDataPath ??= FindDataPath();

    /// <summary>Folder for downloaded bundles.</summary>
    public static string BUNDLE_FILE_FOLDER_DISK_FOR_WRITE => persistentDataPath;

    /// <summary>Address of the folder for downloaded bundles.</summary>
    public static string BUNDLE_FILE_FOLDER_DISK { get => field ?? "file://" + persistentDataPath; [ScriptHidden] set; }

    /// <summary>Address of the bundles that came with the program; the start-up gets it from the platform.</summary>
    public static string BUNDLE_FILE_FOLDER_PACKAGE { get => field ?? Application.Folders.Packaged; [ScriptHidden] set; }

    public static string PROJECT_DIR { get => field ?? Application.Folders.Data[..^"Hearth".Length]; set; }

    public static string PLATFORM_BUNDLE { get; set; } = DIR_BUNDLE_ANDROID;

    public static string PLATFORM_BUNDLE_DIR => $"{PROJECT_DIR}{DIR_BUNDLE}/{DIR_BUNDLE_ANDROID}";
    public static string PLATFORM_BUNDLE_PATCH_DIR => $"{PROJECT_DIR}{DIR_BUNDLE_PATCH}/{DIR_BUNDLE_ANDROID}";
    public static string PLATFORM_BUNDLE_BIRD_DIR => $"{PROJECT_DIR}{DIR_BUNDLE_BIRD}/{DIR_BUNDLE_ANDROID}";
    public static string PLATFORM_BUNDLE_BIRD_TMP => $"{PROJECT_DIR}{DIR_BUNDLE_PATCH}/{DIR_BUNDLE_ANDROID}/{DIR_BUNDLE_BIRD_TMP}";

    private static string FindDataPath()
    {
        var path = Application.Folders.Persistent;
        var at = path.LastIndexOf(UserFolder, StringComparison.Ordinal);
        if (at > 0)
            return path[..at] + "Resource";

        Log.Warning("persistentDataPath path not contain files folder: " + path);
        return path;
    }

    private static void ResetFolders()
    {
        BUNDLE_FOLDER = "";
        _persistentDataPath = null;
        BUNDLE_FILE_FOLDER_DISK = BUNDLE_FILE_FOLDER_PACKAGE = PROJECT_DIR = null!;
        PLATFORM_BUNDLE = DIR_BUNDLE_ANDROID;
    }
}
