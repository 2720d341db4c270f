namespace Hearth;

/// <summary>Opens a bundle in the background.</summary>
public sealed class BundleOpening : Operation
{
    internal BundleOpening(AssetLibrary library, string label, Func<BundleSource> source)
    {
        var mainThread = Application.MainThread;
        library.Watch(this);
        Task.Run(() =>
        {
            var bundle = AssetLibrary.TryOpen(label, source);
            mainThread.Post(() =>
            {
                if (bundle is not null)
                    library.Add(bundle);
                Bundle = bundle;
                Complete();
            });
        });
    }

    /// <summary>Null until opening is done, and if the bundle is missing or damaged.</summary>
    public Bundle? Bundle { get; private set; }
}
