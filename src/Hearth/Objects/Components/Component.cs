namespace Hearth;

/// <summary>A part of a scene object with callbacks; a class overrides only those that it needs.</summary>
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

    /// <summary>Alive, enabled and active in the hierarchy.</summary>
    public bool IsUsable => !Destroyed && _enabled && SceneObject.ActiveInHierarchy;

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>() where T : class => SceneObject.GetComponentInParent<T>();

    public T[] GetComponentsInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentsInChildren<T>(includeInactive);

    /// <summary>Once, when the component first is active in the hierarchy, whatever its enabled flag.</summary>
    protected internal virtual void OnCreated() { }

    protected internal virtual void OnEnabled() { }

    /// <summary>Once, before the first per-frame or late callback.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Each frame while enabled and active.</summary>
    protected internal virtual void OnUpdate() { }

    /// <summary>After animation; ordered by <see cref="LateOrderAttribute"/>.</summary>
    protected internal virtual void OnLateUpdate() { }

    /// <summary>After all late callbacks: what is drawn here is seen for this one frame, above everything else.</summary>
    protected internal virtual void OnGui(Gui gui) { }

    protected internal virtual void OnDisabled() { }

    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnTriggerEntered(Collider other) { }

    protected internal virtual void OnTriggerStays(Collider other) { }

    protected internal virtual void OnTriggerLeft(Collider other) { }

    /// <summary>The first camera starts to see this object's renderer; comes also while disabled.</summary>
    protected internal virtual void OnBecameVisible() { }

    protected internal virtual void OnBecameInvisible() { }

    /// <summary>A camera is about to draw this object's renderer; whoever renders another picture here gets more such calls.</summary>
    protected internal virtual void OnBeforeDrawn(Camera camera) { }

    protected internal virtual void OnRectResized() { }

    protected internal virtual void OnApplicationFocus(bool focused) { }

    protected internal virtual void OnApplicationPause(bool paused) { }

    protected internal virtual void OnApplicationQuit() { }

    /// <summary>For the engine's own parts: joined its object, which may be inactive or outside the scenes.</summary>
    internal virtual void OnAdded() { }

    /// <summary>For the engine's own parts: the object became active, between the created and enabled callbacks.</summary>
    internal virtual void OnActivated() { }

    /// <summary>For the engine's own parts: the object became inactive or dies.</summary>
    internal virtual void OnDeactivated() { }

    /// <summary>For the engine's own parts: a child came, left, moved among its siblings, or was switched.</summary>
    internal virtual void OnChildrenChanged() { }

    /// <summary>For the engine's own parts: this object or one above it has a new parent.</summary>
    internal virtual void OnAncestorsChanged() { }
}
