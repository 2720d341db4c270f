using zr;

namespace zpatch;

/// <summary>What a record of downloads lists.</summary>
public enum E_File_Type
{
    Files = 1,
    Patches = 2,
}

/// <summary>Who has written a record of downloads.</summary>
public enum E_File_State
{
    /// <summary>The log that the client writes.</summary>
    NO_INSTALL = 1,

    /// <summary>The one that came with the program, from which a missing log is made.</summary>
    INSTALL = 2,
}

/// <summary>Where the records of downloads lie.</summary>
public static class DownloadedFileDir
{
    public static string BundleFolder => $"{Const.persistentDataPath}/{Const.BUNDLE_FOLDER_NAME}";

    public static string GetDLFilesFileDir(E_File_Type type, E_File_State state, bool withBundleDir) =>
        (withBundleDir ? BundleFolder : Const.persistentDataPath)
        + (state == E_File_State.INSTALL ? "/install_" : "/")
        + (type == E_File_Type.Files ? "dl_files.data" : "dl_patches.data");

    /// <summary>Takes a log while it is rewritten.</summary>
    public static string GetDLTEMPFilesFileDir(E_File_Type type) => GetDLFilesFileDir(type, E_File_State.NO_INSTALL, false) + ".tmp";
}
