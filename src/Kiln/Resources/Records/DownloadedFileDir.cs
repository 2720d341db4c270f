using zr;

namespace zpatch;

/// <summary>Kinds of entries in a record of downloads.</summary>
public enum E_File_Type
{
    Files = 1,
    Patches = 2,
}

/// <summary>Origin of a record of downloads.</summary>
public enum E_File_State
{
    /// <summary>The log written by the client.</summary>
    NO_INSTALL = 1,

    /// <summary>The log that came with the program, from which a missing one is created.</summary>
    INSTALL = 2,
}

/// <summary>Paths of the records of downloads.</summary>
public static class DownloadedFileDir
{
    public static string BundleFolder => $"{Const.persistentDataPath}/{Const.BUNDLE_FOLDER_NAME}";

    public static string GetDLFilesFileDir(E_File_Type type, E_File_State state, bool withBundleDir) =>
        (withBundleDir ? BundleFolder : Const.persistentDataPath)
        + (state == E_File_State.INSTALL ? "/install_" : "/")
        + (type == E_File_Type.Files ? "dl_files.data" : "dl_patches.data");

    /// <summary>Path of a log while it is being rewritten.</summary>
    public static string GetDLTEMPFilesFileDir(E_File_Type type) => GetDLFilesFileDir(type, E_File_State.NO_INSTALL, false) + ".tmp";
}
