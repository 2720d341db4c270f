namespace Hearth;

/// <summary>An open bundle. It loads each member once, and again only if the asset was destroyed.</summary>
public sealed partial class Bundle
{
    private readonly BundleSource _source;

    /// <summary>Empty once the bundle is closed.</summary>
    private AssetSlot[] _slots;

    /// <exception cref="InvalidDataException">The source holds no complete bundle.</exception>
    internal Bundle(BundleSource source)
    {
        _source = source;
        (AssetPath, var entries) = BundleFormat.ReadTable(source);
        _slots = Array.ConvertAll(entries, entry => new AssetSlot(this, entry));
    }

    /// <summary>The path that references use to name the bundle.</summary>
    public string AssetPath { get; }

    public bool IsOpen { get; private set; } = true;

    /// <summary>Opens a bundle in memory; null if it is damaged.</summary>
    public static Bundle? Open(ReadOnlyMemory<byte> bytes) =>
        Application.Assets.Open("in memory", () => new MemoryBundleSource(bytes));

    /// <summary>Opens a bundle in a file; null if it is missing or damaged.</summary>
    /// <param name="path">A plain path or a "file://" address.</param>
    /// <param name="offset">Where the bundle begins inside a larger file.</param>
    public static Bundle? OpenFile(string path, long offset = 0) =>
        Application.Assets.Open(path, () => new FileBundleSource(LocalFile.PathOf(path), offset));

    public static BundleOpening OpenFileAsync(string path, long offset = 0) =>
        new(Application.Assets, path, () => new FileBundleSource(LocalFile.PathOf(path), offset));

    /// <summary>Closes the bundle. Loaded assets stay alive unless <paramref name="destroyAssets"/> is set.</summary>
    public void Close(bool destroyAssets = false)
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        Application.Assets.Remove(this);
        _source.Dispose();
        foreach (var slot in destroyAssets ? _slots : [])
            EngineObject.DestroyNow(slot.Loaded);
        _slots = [];
    }

    internal ReadOnlyMemory<byte> Read(BundleEntry entry) => _source.Read(entry.Offset, entry.Length);
}
