using System.Text;

/// <summary>Writes many files into one, after an index.</summary>
/// <remarks>
/// The head has its length (32 bits) and whether the files are binary (one byte). For each file it has the length of the
/// name (one byte), the name, and the position of the record (32 bits). A record is a size (32 bits) and the content.
/// </remarks>
public sealed class ResCollection(string packPath, bool isBinary) : IDisposable
{
    private const int EntryLength = 1 + sizeof(int);

    private readonly List<(byte[] Name, int Place)> _files = [];
    private readonly string _recordPath = packPath + ".tmp";
    private FileStream? _records;

    public bool Init()
    {
        try
        {
            _records = File.Create(_recordPath);
            return true;
        }
        catch (Exception failure)
        {
            GameDebug.LogError("Init failed: " + failure.Message);
            return false;
        }
    }

    public void AddFile(string name, byte[] data)
    {
        if (_records is null)
        {
            GameDebug.LogError("FileWriter is null");
            return;
        }
        try
        {
            _files.Add((Encoding.UTF8.GetBytes(name), (int)_records.Position));
            _records.Write(BitConverter.GetBytes(data.Length));
            _records.Write(data);
        }
        catch (Exception failure)
        {
            GameDebug.LogError("AddFile failed: " + failure.Message);
        }
    }

    public void Finish()
    {
        if (_records is null)
        {
            GameDebug.LogError("FileWriter is null");
            return;
        }
        try
        {
            using var pack = new BinaryWriter(File.Create(packPath));
            WriteHead(pack);
            _records.Position = 0;
            _records.CopyTo(pack.BaseStream);
        }
        catch (Exception failure)
        {
            GameDebug.LogError("UnpackFiles failed: " + failure.Message);
        }
        Dispose();
    }

    public void Dispose()
    {
        _records?.Dispose();
        _records = null;
        File.Delete(_recordPath);
    }

    private void WriteHead(BinaryWriter pack)
    {
        var index = _files.Sum(static file => file.Name.Length + EntryLength);
        pack.Write(index + 1);
        pack.Write(isBinary);
        foreach (var (name, place) in _files)
        {
            pack.Write(checked((byte)name.Length));
            pack.Write(name);
            pack.Write(index + sizeof(int) + 1 + place);
        }
    }
}
