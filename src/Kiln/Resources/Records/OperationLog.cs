using Hearth;

namespace zpatch;

/// <summary>A table stored as the log of its changes: each is appended at once, and replaying them restores the table.</summary>
/// <remarks>
/// A record is one byte, 1 for Add or 2 for Delete, then the key, and for Add the value. Texts are UTF-8 after their length in
/// groups of 7 bits. A log with outdated records is rewritten when it is read.
/// </remarks>
public abstract class OperationLog<TKey, TValue>(E_File_Type type) : IDisposable where TKey : notnull
{
    protected const byte Add = 1;
    private const byte Delete = 2;

    private readonly string _path = DownloadedFileDir.GetDLFilesFileDir(type, E_File_State.NO_INSTALL, false);
    private BinaryWriter? _writer;
    private bool _isDirty;

    protected Dictionary<TKey, TValue> Table { get; } = [];

    protected bool FileExists => File.Exists(_path);

    /// <summary>Reads the log and opens it for further records.</summary>
    public virtual void Init()
    {
        try
        {
            Directory.CreateDirectory(DownloadedFileDir.BundleFolder);
            TakeInstalledLog();
            if (Replay(out var isCut) || isCut)
                Rewrite();
            // Part of a cut log is lost, so this run appends nothing to it: further changes reach only the table.
            if (!isCut)
                _writer = new BinaryWriter(new FileStream(_path, FileMode.Append, FileAccess.Write, FileShare.Read));
        }
        catch (Exception failure)
        {
            GameDebug.LogError(failure.Message);
        }
    }

    /// <summary>Passes appended records to the system; called every frame.</summary>
    public void Flush()
    {
        if (!_isDirty)
            return;
        _isDirty = false;
        Try(() => _writer?.Flush());
    }

    public void Destroy()
    {
        Flush();
        Try(() => _writer?.Dispose());
        _writer = null;
    }

    public void Dispose() => Destroy();

    protected abstract TKey ReadKey(BinaryReader log);

    protected abstract TValue ReadValue(BinaryReader log, TKey key);

    protected abstract void WriteKey(BinaryWriter log, TKey key);

    protected abstract void WriteValue(BinaryWriter log, TValue value);

    /// <returns>Whether the record is in the log, too.</returns>
    protected bool Put(TKey key, TValue value)
    {
        Table[key] = value;
        return Append(log => WriteAdd(log, key, value));
    }

    protected bool Remove(TKey key) => Table.Remove(key) && Append(log =>
    {
        log.Write(Delete);
        WriteKey(log, key);
    });

    /// <summary>Appends the records of another log, and reads the whole log again.</summary>
    protected bool Merge(byte[] records)
    {
        if (_writer is null || !Append(log =>
        {
            log.Write(records);
            log.Flush();
        }))
            return false;
        Destroy();
        Init();
        return true;
    }

    protected void TakeInstalledLog()
    {
        var installed = DownloadedFileDir.GetDLFilesFileDir(type, E_File_State.INSTALL, false);
        if (!File.Exists(_path) && File.Exists(installed))
            File.Copy(installed, _path);
    }

    /// <param name="isCut">The log breaks off or is damaged; the records before that place count.</param>
    /// <returns>Whether the log has records that no longer count.</returns>
    protected bool Replay(out bool isCut)
    {
        Table.Clear();
        isCut = false;
        var isLong = false;
        if (!File.Exists(_path))
            return false;
        using var log = new BinaryReader(new MemoryStream(File.ReadAllBytes(_path)));
        try
        {
            while (log.BaseStream.Position < log.BaseStream.Length)
                isLong |= Apply(log);
        }
        catch (Exception failure) when (failure is IOException or FormatException or ArgumentException)
        {
            isCut = true;
            Log.Warning("File has invalid data!");
            Log.Warning(failure.Message);
        }
        return isLong;
    }

    private bool Apply(BinaryReader log)
    {
        var operation = log.ReadByte();
        if (operation is not (Add or Delete))
        {
            GameDebug.LogError("Invalid Op = " + (operation == 0 ? "Invalid" : operation.ToString()));
            return true;
        }
        var key = ReadKey(log);
        if (operation == Delete)
        {
            Table.Remove(key);
            return true;
        }
        var value = ReadValue(log, key);
        var isKnown = Table.ContainsKey(key);
        Table[key] = value;
        return isKnown;
    }

    /// <summary>Writes one record for each entry. The old log stays if that fails.</summary>
    private void Rewrite() => Try(() =>
    {
        var fresh = DownloadedFileDir.GetDLTEMPFilesFileDir(type);
        using (var log = new BinaryWriter(File.Create(fresh)))
        {
            foreach (var (key, value) in Table)
                WriteAdd(log, key, value);
        }
        File.Move(fresh, _path, overwrite: true);
    });

    private void WriteAdd(BinaryWriter log, TKey key, TValue value)
    {
        log.Write(Add);
        WriteKey(log, key);
        WriteValue(log, value);
    }

    private bool Append(Action<BinaryWriter> write)
    {
        if (_writer is null)
            return false;
        _isDirty = true;
        return Try(() => write(_writer));
    }

    private static bool Try(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception failure)
        {
            GameDebug.LogError(failure.Message);
            return false;
        }
    }
}
