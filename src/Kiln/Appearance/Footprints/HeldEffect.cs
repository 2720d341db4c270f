using Hearth;

namespace zr;

/// <summary>A pooled effect in its own container on a node of a model.</summary>
internal sealed class HeldEffect(string containerName)
{
    private SceneObject? _container;

    public PooledSlot Slot { get; } = new();

    public SceneObject? Container => _container.IsAlive() ? _container : null;

    /// <summary>Puts the effect on the node, and creates the container if there is none.</summary>
    public void Hold(SceneObject effect, Transform node, bool shown)
    {
        _container = Container ?? new SceneObject(containerName);
        _container.SetActive(shown);
        ModelNodes.Pin(_container, node);
        ModelNodes.Pin(effect, _container.Transform);
    }

    public void Remove()
    {
        Slot.Empty();
        EngineObject.DestroyNow(_container);
        _container = null;
    }
}
