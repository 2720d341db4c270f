namespace Hearth;

/// <summary>Whatever the engine owns and can destroy: scene objects, components and assets.</summary>
public abstract partial class EngineObject
{
    private static int _lastId;

    /// <summary>Unique in the process, never zero, never reused.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref _lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>A destroyed object stays a usable reference; <see cref="Life.IsAlive"/> is the test for it.</summary>
    internal bool Destroyed { get; set; }

    public override string ToString() => Destroyed ? "null" : Name;
}
