using zpatch;

/// <summary>Writes a pack.</summary>
public sealed class ResPacker(string packPath) : IDisposable
{
    private BinaryWriter? _pack;

    public long Position => _pack?.BaseStream.Position ?? 0;

    public bool Init()
    {
        try
        {
            _pack = new BinaryWriter(File.Create(packPath));
            return true;
        }
        catch (Exception failure)
        {
            GameDebug.LogError("Init failed: " + failure.Message);
            return false;
        }
    }

    /// <returns>Position of the content in the pack; 0 after a failure.</returns>
    public long AddFile(string name, byte[] data)
    {
        try
        {
            PackFile.Append(_pack!, name, data);
            return Position - data.Length;
        }
        catch (Exception failure)
        {
            GameDebug.LogError("AddFile failed: " + failure.Message);
            return 0;
        }
    }

    public void Finish()
    {
        _pack?.Dispose();
        _pack = null;
    }

    public void Dispose() => Finish();
}
