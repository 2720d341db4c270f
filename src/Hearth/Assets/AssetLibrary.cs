namespace Hearth;

/// <summary>Finds assets in the open bundles and the built-in resources of an application.</summary>
public sealed partial class AssetLibrary
{
    private readonly List<Bundle> _open = [];

    /// <summary>Open bundles by asset path; if several share one, the last one opened.</summary>
    private readonly Dictionary<string, Bundle> _byPath = [];

    internal AssetLibrary(MainThread mainThread, Folders folders)
    {
        Paced = new PacedWork(mainThread);
        _resources = folders.Resources;
    }

    internal PacedWork Paced { get; }

    /// <summary>Finds an asset by "asset path" or "asset path#member" in the open bundles, or by "builtin:path".</summary>
    public EngineObject? Find(string reference, Type type)
    {
        if (reference.StartsWith(BuiltIn, StringComparison.Ordinal))
            return LoadBuiltIn(reference[BuiltIn.Length..], type);
        return Locate(reference, type) is { } slot ? AssetSlot.As(slot.Load(), type) : null;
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

    /// <summary>Finds a scene by file name in the open bundles, then among the built-in scenes.</summary>
    internal SceneSource? FindScene(string name)
    {
        foreach (var bundle in _byPath.Values)
        {
            if (Path.GetFileNameWithoutExtension(bundle.AssetPath) == name && bundle.Find(Bundle.MainMember, typeof(SceneFile)) is { } slot)
                return new BundledScene(slot);
        }
        return ResourceBundle("Scenes/" + name)?.Find(Bundle.MainMember, typeof(SceneFile)) is { } builtIn ? new BundledScene(builtIn) : null;
    }

    /// <summary>The wanted members, then those of open bundles that they need, directly or not; each once.</summary>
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
        var (path, member) = Split(reference);
        return _byPath.GetValueOrDefault(path)?.Find(member, type);
    }

    private static (string Path, string Member) Split(string reference)
    {
        var hash = reference.LastIndexOf('#');
        return hash < 0 ? (reference, Bundle.MainMember) : (reference[..hash], reference[(hash + 1)..]);
    }
}
