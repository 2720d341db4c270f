namespace Hearth;

/// <summary>Base of everything that the engine can destroy: scene objects, components and assets.</summary>
public abstract partial class EngineObject
{
    private static int _lastId;

    /// <summary>Number unique in the process, never zero and never reused.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref _lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>Whether the object was destroyed. References to it stay valid; test them with <see cref="Life.IsAlive"/>.</summary>
    internal bool Destroyed { get; set; }

    public override string ToString() => Destroyed ? "null" : Name;
}
