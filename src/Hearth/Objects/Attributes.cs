namespace Hearth;

/// <summary>Marks a field or property that templates and scenes carry and that cloning copies.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StoredAttribute : Attribute
{
}

/// <summary>Places a class's late callback: ascending, default 0; cameras before, plates in the world after.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LateOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Names under which a component class is known to templates and scripts beside its full name.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ComponentNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
