namespace Hearth;

/// <summary>Places a class's late callback: ascending, default 0; cameras before, plates in the world after.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LateOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
