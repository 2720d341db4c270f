using zpatch;

namespace zr;

/// <summary>Unpacks several packs that lie on the device, one after the other, on a thread of its own.</summary>
public sealed class ResCopying
{
    public string SrcFolder = "";
    public string TargetFolder = "";

    /// <summary>File names of the packs.</summary>
    public List<string> UnPackList = [];

    /// <summary>Packs whose files are all written are deleted.</summary>
    public bool DeletePackage;

    private byte[]? _buffer;

    /// <summary>Takes the memory through which all its files are copied.</summary>
    public void CreatBuffer() => _buffer = new byte[PackFile.PieceLength];

    public void ReleaseBuffer() => _buffer = null;

    /// <summary>The thread's work. However it ends, it is counted.</summary>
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

    /// <returns>False for a pack that is not there: the rest is then left alone.</returns>
    private bool Unpack(string pack)
    {
        if (!File.Exists(pack))
        {
            GameDebug.LogError("Init failed:, unpack file is not exist: " + pack);
            return false;
        }
        try
        {
            Directory.CreateDirectory(TargetFolder);
            PackFile.Unpack(pack, TargetFolder, static _ => CopyProgress.AddProgress(), _buffer);
            if (DeletePackage)
                File.Delete(pack);
        }
        catch (Exception failure)
        {
            GameDebug.LogError("UnpackFiles failed: " + failure.Message);
        }
        return true;
    }
}

/// <summary>Counts what all unpacking threads have done.</summary>
public static class CopyProgress
{
    private static int _progress;
    private static int _stage;

    /// <summary>Files written.</summary>
    public static int Progress { get => Volatile.Read(ref _progress); set => Volatile.Write(ref _progress, value); }

    /// <summary>Threads that have ended.</summary>
    public static int Stage { get => Volatile.Read(ref _stage); set => Volatile.Write(ref _stage, value); }

    public static void AddProgress() => Interlocked.Increment(ref _progress);

    public static void AddStage() => Interlocked.Increment(ref _stage);
}
