namespace Hearth;

/// <summary>Orders late callbacks between classes: ascending, default 0. Cameras come early, name plates in the world late.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LateOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
