namespace Hearth;

/// <summary>A member of an open bundle, and its asset once loaded.</summary>
internal sealed class AssetSlot(Bundle bundle, BundleEntry entry)
{
    private const int LongTextBytes = 64 * 1024;

    private Lazy<object>? _decoded;
    private bool _creating;
    private bool _damaged;

    public BundleEntry Entry => entry;

    public EngineObject? Loaded { get; private set; }

    private bool IsLongText => entry is { Kind: AssetKind.Data or AssetKind.Scene, Length: > LongTextBytes };

    private string Label => $"\"{bundle.AssetPath}\"" + (entry.Name == Bundle.MainMember ? "" : $", member \"{entry.Name}\"");

    /// <summary>Whether the member may load as this class.</summary>
    public bool Fits(Type type)
    {
        var own = AssetFormats.Find(entry.Kind)?.AssetType;
        return own is not null && (type.IsAssignableFrom(own) || own.IsAssignableFrom(type) || IsComponentOf(own, type));
    }

    /// <summary>The object itself if it has this class, or a template's component of this class.</summary>
    public static EngineObject? As(EngineObject? loaded, Type type) =>
        loaded is SceneObject template && IsComponentOf(typeof(SceneObject), type) ? template.GetComponent(type)
        : type.IsInstanceOfType(loaded) ? loaded
        : null;

    /// <summary>Does the slow half of loading on another thread; errors are logged when the asset is requested.</summary>
    public Task Prepare()
    {
        if (Loaded.IsAlive())
            return Task.CompletedTask;
        var decoded = _decoded ??= new Lazy<object>(Decode);

        // The JSON parser leaves its buffers with the thread, so a long text gets a thread that ends afterwards.
        var options = IsLongText ? TaskCreationOptions.LongRunning : TaskCreationOptions.None;
        return Task.Factory.StartNew(() => decoded.Value, CancellationToken.None, options, TaskScheduler.Default);
    }

    /// <summary>The live asset, loaded now if necessary. A damaged one is logged once, then always gives null.</summary>
    public EngineObject? Load()
    {
        if (Loaded.IsAlive())
            return Loaded;
        if (_damaged)
            return null;
        if (_creating)
        {
            Log.Error($"{Label} refers to itself");
            return null;
        }
        _creating = true;
        try
        {
            var decoded = _decoded is null ? Decode() : _decoded.Value;
            return Loaded = AssetFormats.Find(entry.Kind)!.Create(Name(), decoded, new MemberReferences(Application.Assets, Label));
        }
        catch (Exception failure)
        {
            _damaged = true;
            Log.Error($"{Label} cannot be read: {failure.Message}");
            return null;
        }
        finally
        {
            _decoded = null;
            _creating = false;
        }
    }

    private static bool IsComponentOf(Type own, Type type) =>
        own == typeof(SceneObject) && type.IsAssignableTo(typeof(Component));

    private object Decode() => AssetFormats.Find(entry.Kind)!.Decode(bundle.Read(entry));

    /// <summary>The main member's asset is named after the bundle's file.</summary>
    private string Name() =>
        entry.Name == Bundle.MainMember ? Path.GetFileNameWithoutExtension(bundle.AssetPath) : entry.Name;
}
