namespace zpatch;

/// <summary>A patch that is complete on this device.</summary>
public sealed record PatchInfo(int PatchId);

/// <summary>Remembers the patches that are complete.</summary>
public sealed class DownloadedPatchesInfo() : OperationLog<int, PatchInfo>(E_File_Type.Patches)
{
    public IReadOnlyDictionary<int, PatchInfo> AllDownloadedPatches => Table;

    public PatchInfo? GetPatchInfo(int id) => Table.GetValueOrDefault(id);

    public bool AddDownloadedPatch(int id) => Put(id, new PatchInfo(id));

    public bool DeleteDownloadedFile(int id) => Remove(id);

    /// <summary>The greatest id; 0 for none.</summary>
    public int GetDownloadPatchId() => Table.Keys.DefaultIfEmpty().Max();

    protected override int ReadKey(BinaryReader log) => log.ReadInt32();

    protected override PatchInfo ReadValue(BinaryReader log, int key) => new(key);

    protected override void WriteKey(BinaryWriter log, int key) => log.Write(key);

    protected override void WriteValue(BinaryWriter log, PatchInfo value)
    {
    }
}
