namespace Hearth;

/// <summary>Marks a field or property that is stored in templates and scenes, and copied by cloning.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StoredAttribute : Attribute
{
}
