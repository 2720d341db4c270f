using Hearth;

/// <summary>Notifies listeners when its scene object is switched on or off.</summary>
[ScriptVisible]
public class SceneObjectOnEnable : Behaviour
{
    private Action<bool>? _action;

    public void AddEnableEvent(Action<bool>? listener) => _action += listener;

    public void RemoveAllEnableEvent() => _action = null;

    protected override void OnEnabled() => _action?.Invoke(true);

    protected override void OnDisabled() => _action?.Invoke(false);

    protected override void OnDestroyed() => RemoveAllEnableEvent();
}
