namespace Hearth;

/// <summary>Notifies components when their renderer comes into view or leaves it, and before a camera draws it.</summary>
public sealed partial class RenderSystem
{
    private readonly List<Component> _watchers = [];

    /// <summary>Adds a component that is notified before its object is drawn.</summary>
    internal void AddWatcher(Component component) => _watchers.Add(component);

    internal void RemoveWatcher(Component component) => _watchers.Remove(component);

    private void TellBeforeDrawn(Camera camera)
    {
        if (_watchers.Count == 0)
            return;
        var culling = new CameraCulling(camera);
        using var watchers = new Snapshot<Component>();
        watchers.Items.AddRange(_watchers);
        foreach (var watcher in watchers.Items)
        {
            if (watcher.IsCreated && watcher.GetComponent<Renderer>() is { IsRunning: true } renderer
                && culling.Includes(renderer.Bounds, renderer.LayerBit) && renderer.IsInReachOf(camera))
                Guard.Run(static pair => pair.watcher.OnBeforeDrawn(pair.camera), (watcher, camera));
        }
    }

    private void TellVisibility()
    {
        using var gone = new Snapshot<Renderer>();
        using var come = new Snapshot<Renderer>();
        _renderers.TakeChanges(gone.Items, come.Items);
        foreach (var renderer in gone.Items)
            Tell(renderer, false);
        foreach (var renderer in come.Items)
            Tell(renderer, true);
    }

    private static void Tell(Renderer renderer, bool visible)
    {
        renderer.IsVisible = visible;
        if (!renderer.IsAlive())
            return;
        using var components = new Snapshot<Component>();
        foreach (var component in renderer.SceneObject.Components)
        {
            if (component.IsCreated && component.Class.Has(Callback.Visibility))
                components.Items.Add(component);
        }
        foreach (var component in components.Items)
        {
            if (visible)
                Guard.Run(static seen => seen.OnBecameVisible(), component);
            else
                Guard.Run(static unseen => unseen.OnBecameInvisible(), component);
        }
    }
}
