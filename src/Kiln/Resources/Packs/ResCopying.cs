using zpatch;

namespace zr;

/// <summary>Unpacks several packs on the device, one after another.</summary>
public sealed class ResCopying
{
    public string SrcFolder = "";
    public string TargetFolder = "";

    /// <summary>File names of the packs.</summary>
    public List<string> UnPackList = [];

    /// <summary>Deletes packs whose files have all been written.</summary>
    public bool DeletePackage;

    private byte[]? _buffer;

    /// <summary>Allocates the buffer for copying all files.</summary>
    public void CreatBuffer() => _buffer = new byte[PackFile.PieceLength];

    public void ReleaseBuffer() => _buffer = null;

    /// <summary>The work of a background thread, which counts as ended even if a pack is missing or damaged.</summary>
    public void Start()
    {
        CreatBuffer();
        foreach (var name in UnPackList)
        {
            if (!Unpack($"{SrcFolder}/{name}"))
                break;
        }
        ReleaseBuffer();
        CopyProgress.AddStage();
    }

    /// <returns>False if the pack cannot be opened; the remaining ones are then skipped.</returns>
    private bool Unpack(string path)
    {
        if (!File.Exists(path))
        {
            GameDebug.LogError("Init failed:, unpack file is not exist: " + path);
            return false;
        }
        using var pack = PackFile.Open(path);
        if (pack is null)
            return false;
        try
        {
            Directory.CreateDirectory(TargetFolder);
            PackFile.Unpack(pack, TargetFolder, static _ => CopyProgress.AddProgress(), _buffer);
            if (DeletePackage)
                File.Delete(path);
        }
        catch (Exception failure)
        {
            GameDebug.LogError("UnpackFiles failed: " + failure.Message);
        }
        return true;
    }
}

/// <summary>Counts the work of all <see cref="ResCopying"/> threads.</summary>
public static class CopyProgress
{
    private static int _progress;
    private static int _stage;

    /// <summary>Number of files written.</summary>
    public static int Progress { get => Volatile.Read(ref _progress); set => Volatile.Write(ref _progress, value); }

    /// <summary>Number of threads that have ended.</summary>
    public static int Stage { get => Volatile.Read(ref _stage); set => Volatile.Write(ref _stage, value); }

    public static void AddProgress() => Interlocked.Increment(ref _progress);

    public static void AddStage() => Interlocked.Increment(ref _stage);
}
