/*
 * Keeps the ids of complete patches in a table that the base class restores from its log; the id
 * is the whole entry, so each record takes five bytes.
 */
namespace zpatch;

/// <summary>A complete patch on this device.</summary>
public sealed record PatchInfo(int PatchId);

/// <summary>Records the complete patches.</summary>
public sealed class DownloadedPatchesInfo() : OperationLog<int, PatchInfo>(E_File_Type.Patches)
{
    public IReadOnlyDictionary<int, PatchInfo> AllDownloadedPatches => Table;

    public PatchInfo? GetPatchInfo(int id) => Table.GetValueOrDefault(id);

    /// <summary>
    /// Adding a known id appends a second record, which makes the next Init rewrite the log.
    /// </summary>
    public bool AddDownloadedPatch(int id) => Put(id, new PatchInfo(id));

    public bool DeleteDownloadedFile(int id) => Remove(id);

    /// <summary>The highest id; 0 if there is none.</summary>
    public int GetDownloadPatchId() => Table.Keys.DefaultIfEmpty().Max();

    protected override int ReadKey(BinaryReader log) => log.ReadInt32();

    protected override PatchInfo ReadValue(BinaryReader log, int key) => new(key);

    protected override void WriteKey(BinaryWriter log, int key) => log.Write(key);

    /// <summary>
    /// Stays empty because ReadValue consumes nothing after the key.
    /// </summary>
    protected override void WriteValue(BinaryWriter log, PatchInfo value)
    {
    }
}
