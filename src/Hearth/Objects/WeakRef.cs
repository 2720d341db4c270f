namespace Hearth;

/// <summary>A reference that does not keep its target alive, and gives null once the target is destroyed or collected.</summary>
public sealed class WeakRef<T>(T? target) where T : class
{
    private readonly WeakReference<T>? _target = target is null ? null : new WeakReference<T>(target);

    public T? Target =>
        _target is not null && _target.TryGetTarget(out var target) && target is not EngineObject { Destroyed: true }
            ? target
            : null;
}
