namespace zpatch;

/// <summary>A complete file on this device.</summary>
public sealed record FileInfo(string FileName, string FileMD5);

/// <summary>Records the complete files.</summary>
public class DownloadedFilesInfo() : OperationLog<string, FileInfo>(E_File_Type.Files)
{
    public IReadOnlyDictionary<string, FileInfo> AllDownloadedFiles => Table;

    public bool IsFileInited { get; private set; }

    public override void Init()
    {
        base.Init();
        IsFileInited = FileExists;
    }

    /// <summary>For tools that create the list of a pack's files for clients.</summary>
    public static void WriteRecord(BinaryWriter log, string name, string md5)
    {
        log.Write(Add);
        log.Write(name);
        log.Write(md5);
    }

    public FileInfo? GetFileInfo(string name) => Table.GetValueOrDefault(name);

    public bool AddDownloadedFile(string name, string md5) => Put(name, new FileInfo(name, md5));

    public bool DeleteDownloadedFile(string name) => Remove(name);

    /// <summary>Adds the records of another log of this kind.</summary>
    public bool MergeAdd(byte[] bytes) => Merge(bytes);

    protected override string ReadKey(BinaryReader log) => log.ReadString();

    protected override FileInfo ReadValue(BinaryReader log, string key) => new(key, log.ReadString());

    protected override void WriteKey(BinaryWriter log, string key) => log.Write(key);

    protected override void WriteValue(BinaryWriter log, FileInfo value) => log.Write(value.FileMD5);
}

/// <summary>A snapshot of the record of complete files. Its changes never reach the log.</summary>
public sealed class SDDownloadedFilesInfo : DownloadedFilesInfo
{
    public bool IsFileExists { get; private set; }

    public override void Init()
    {
        TakeInstalledLog();
        IsFileExists = FileExists;
        Replay(out _);
    }

    public new void Destroy() => Table.Clear();
}
