/*
 * Forwards start, enable, disable and destroy to one optional callback each; an event that comes
 * before its callback is assigned is lost, not repeated.
 */
using Hearth;

/// <summary>Notifies scripts of the events in its object's life.</summary>
[ScriptVisible]
public class LuaUICompBehaviour : Behaviour
{
    public Action? CbOnStart;
    public Action? CbOnEnable;
    public Action? CbOnDisable;
    public Action? CbOnDestroy;

    protected override void OnStart() => CbOnStart?.Invoke();

    protected override void OnEnabled() => CbOnEnable?.Invoke();

    protected override void OnDisabled() => CbOnDisable?.Invoke();

    protected override void OnDestroyed() => CbOnDestroy?.Invoke();
}
