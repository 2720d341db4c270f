namespace Hearth;

/// <summary>The open bundles of an application; what refers to an asset finds it here.</summary>
public sealed class AssetLibrary : IAssetReferences
{
    private readonly List<Bundle> _open = [];
    private readonly Dictionary<string, Bundle> _byPath = [];

    internal AssetLibrary(MainThread mainThread) => Paced = new PacedWork(mainThread);

    internal PacedWork Paced { get; }

    public EngineObject? Find(string reference, Type type)
    {
        var asset = Locate(reference, type) is { } slot ? AssetSlot.As(slot.Load(), type) : null;
        if (asset is null)
            Log.Error($"there is no {type.Name} \"{reference}\" in the open bundles");
        return asset;
    }

    internal static Bundle? TryOpen(string label, Func<BundleSource> open)
    {
        BundleSource? source = null;
        try
        {
            source = open();
            return new Bundle(source);
        }
        catch (Exception failure)
        {
            source?.Dispose();
            Log.Error($"bundle {label} cannot be opened: {failure.Message}");
            return null;
        }
    }

    internal Bundle? Open(string label, Func<BundleSource> source)
    {
        var bundle = TryOpen(label, source);
        if (bundle is not null)
            Add(bundle);
        return bundle;
    }

    internal void Add(Bundle bundle)
    {
        _open.Add(bundle);
        _byPath[bundle.AssetPath] = bundle;
    }

    internal void Remove(Bundle bundle)
    {
        _open.Remove(bundle);
        if (_byPath.GetValueOrDefault(bundle.AssetPath) != bundle)
            return;
        if (_open.FindLast(other => other.AssetPath == bundle.AssetPath) is { } other)
            _byPath[bundle.AssetPath] = other;
        else
            _byPath.Remove(bundle.AssetPath);
    }

    /// <summary>These members and, behind them, all that they refer to, each once.</summary>
    internal List<AssetSlot> WithReferences(IReadOnlyList<AssetSlot> wanted)
    {
        var all = new List<AssetSlot>(wanted);
        var seen = new HashSet<AssetSlot>(wanted);
        for (var i = 0; i < all.Count; i++)
        {
            foreach (var reference in all[i].Entry.References)
            {
                if (Locate(reference, typeof(EngineObject)) is { } slot && seen.Add(slot))
                    all.Add(slot);
            }
        }
        return all;
    }

    private AssetSlot? Locate(string reference, Type type)
    {
        var hash = reference.LastIndexOf('#');
        var path = hash < 0 ? reference : reference[..hash];
        return _byPath.GetValueOrDefault(path)?.Find(hash < 0 ? Bundle.MainMember : reference[(hash + 1)..], type);
    }
}
