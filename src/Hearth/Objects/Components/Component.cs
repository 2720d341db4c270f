namespace Hearth;

/// <summary>A part of a scene object, with callbacks. Classes override only those that they need.</summary>
public abstract partial class Component : SceneMember
{
    public override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    [Stored]
    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            RefreshEnabled();
        }
    }

    /// <summary>Whether the component is alive, enabled and active in the hierarchy.</summary>
    public bool IsUsable => !Destroyed && _enabled && SceneObject.ActiveInHierarchy;

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>() where T : class => SceneObject.GetComponentInParent<T>();

    public T[] GetComponentsInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentsInChildren<T>(includeInactive);

    /// <summary>Called once, when the component is first active in the hierarchy, even if it is disabled.</summary>
    protected internal virtual void OnCreated() { }

    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, before the first per-frame or late callback.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Called each frame while enabled and active.</summary>
    protected internal virtual void OnUpdate() { }

    /// <summary>Called each frame after animation, in the order of <see cref="LateOrderAttribute"/>.</summary>
    protected internal virtual void OnLateUpdate() { }

    /// <summary>Called each frame after all late callbacks. Drawings made here appear above everything else, for this frame only.</summary>
    protected internal virtual void OnGui(Gui gui) { }

    protected internal virtual void OnDisabled() { }

    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnTriggerEntered(Collider other) { }

    protected internal virtual void OnTriggerStays(Collider other) { }

    protected internal virtual void OnTriggerLeft(Collider other) { }

    /// <summary>Called when the first camera starts to see this object's renderer, even while disabled.</summary>
    protected internal virtual void OnBecameVisible() { }

    protected internal virtual void OnBecameInvisible() { }

    /// <summary>Called before a camera draws this object's renderer. Rendering another picture here causes more such calls.</summary>
    protected internal virtual void OnBeforeDrawn(Camera camera) { }

    protected internal virtual void OnRectResized() { }

    protected internal virtual void OnApplicationFocus(bool focused) { }

    protected internal virtual void OnApplicationPause(bool paused) { }

    protected internal virtual void OnApplicationQuit() { }

    /// <summary>For the engine's own components: called when added to an object, which may be inactive or outside the scenes.</summary>
    internal virtual void OnAdded() { }

    /// <summary>For the engine's own components: called when the object becomes active, between the created and enabled callbacks.</summary>
    internal virtual void OnActivated() { }

    /// <summary>For the engine's own components: called when the object becomes inactive, or this component is destroyed.</summary>
    internal virtual void OnDeactivated() { }

    /// <summary>For the engine's own components: called when a child is added, removed, reordered, or switched on or off.</summary>
    internal virtual void OnChildrenChanged() { }

    /// <summary>For the engine's own components: called when this object or an ancestor has a new parent, or gains or loses a canvas.</summary>
    internal virtual void OnAncestorsChanged() { }
}
