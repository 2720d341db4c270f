using Hearth;
using zpatch;

/// <summary>Unpacks one pack, usually on another thread, and reports the result on the main thread.</summary>
public sealed class ResUnPacker(string filePath, string unPackPath)
{
    private volatile bool _isFinished;
    private Stream? _pack;

    /// <summary>Raised when unpacking has ended; receives the complete files.</summary>
    public event Action<ResUnPacker, List<string>>? onAllFilesUnPacked;

    public string FilePath => filePath;

    /// <summary>The complete files. Their digests are calculated here, so that no frame has to wait for them.</summary>
    public List<(string Path, string Md5)> Files { get; } = [];

    /// <summary>All files of the pack were written.</summary>
    public bool HasSucceeded { get; private set; }

    /// <summary>Unpacking failed because the disk is full.</summary>
    public bool LacksSpace { get; private set; }

    public bool IsFinished => _isFinished;

    /// <summary>Opens the pack.</summary>
    public bool Init()
    {
        _isFinished = HasSucceeded = LacksSpace = false;
        if (!File.Exists(filePath))
            GameDebug.LogError("Init failed:, unpack file is not exist: " + filePath);
        else if (!Directory.Exists(unPackPath))
            GameDebug.LogError("Init failed:, unpack dir is not exist: " + unPackPath);
        else
            _pack = PackFile.Open(filePath);
        return _pack is not null;
    }

    public void UnpackFiles()
    {
        Files.Clear();
        try
        {
            PackFile.Unpack(_pack!, unPackPath, file => Files.Add((file, HashHelper.ComputeMD5(file))));
            HasSucceeded = true;
        }
        catch (Exception failure)
        {
            LacksSpace = FullDisk.Caused(failure);
            GameDebug.LogError("UnpackFiles failed: " + failure.Message);
        }
    }

    /// <summary>Last step on the unpacking thread.</summary>
    public void Finish()
    {
        _pack?.Dispose();
        _pack = null;
        _isFinished = true;
    }

    /// <summary>Called every frame: reports once that unpacking has ended.</summary>
    public void Update()
    {
        if (!_isFinished)
            return;
        _isFinished = false;
        onAllFilesUnPacked?.Invoke(this, Files.ConvertAll(static file => file.Path));
    }
}

/// <summary>Runs one unpacker in the background.</summary>
public sealed class ResUnPackerThread(ResUnPacker unPacker)
{
    public ResUnPacker ResUnPacker => unPacker;

    public void Start() => new Thread(Run) { IsBackground = true, Name = "Unpacking" }.Start();

    private void Run()
    {
        if (unPacker.Init())
            unPacker.UnpackFiles();
        unPacker.Finish();
    }
}

/// <summary>Updates its unpacker every frame.</summary>
public class ResUnPackerBehaviour : Behaviour
{
    public ResUnPacker? ResUnPacker { get; set; }

    protected override void OnUpdate() => ResUnPacker?.Update();
}
