namespace Hearth;

/// <summary>Marks a field or property that templates and scenes store and cloning copies.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StoredAttribute : Attribute
{
}
