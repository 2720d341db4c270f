namespace Hearth;

/// <summary>Loads bundle members in the background, with everything they refer to.</summary>
public sealed class AssetLoading : Operation
{
    internal AssetLoading(IReadOnlyList<AssetSlot> wanted, Type type)
    {
        var library = Application.Assets;
        library.Watch(this);
        var needed = library.WithReferences(wanted);
        var left = needed.Count;
        Task.WhenAll(needed.Select(slot => slot.Prepare())).ContinueWith(_ =>
        {
            // The deepest references come last, so they are created first; separate steps let frames pass in between.
            for (var i = needed.Count - 1; i >= 0; i--)
            {
                var slot = needed[i];
                library.Paced.Add(() =>
                {
                    slot.Load();
                    Progress = 1 - --left / (float)needed.Count;
                });
            }
            library.Paced.Add(() =>
            {
                Assets = wanted.Select(slot => AssetSlot.As(slot.Load(), type)).OfType<EngineObject>().ToArray();
                Complete();
            });
        }, TaskScheduler.Default);
    }

    /// <summary>The first loaded asset; null until loading is done, and if nothing could be loaded.</summary>
    public EngineObject? Asset => Assets.Count > 0 ? Assets[0] : null;

    public IReadOnlyList<EngineObject> Assets { get; private set; } = [];
}
