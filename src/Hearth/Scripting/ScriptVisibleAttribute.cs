namespace Hearth;

/// <summary>Lets scripts use a class by its full name, with its public members.</summary>
/// <remarks>Scripts come over the network. Members that take a path, an address or a statement must check it, or be hidden.</remarks>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Interface, Inherited = false)]
public sealed class ScriptVisibleAttribute : Attribute
{
}

/// <summary>Hides a public member of a script-visible class, or one accessor of a property, from scripts.</summary>
/// <remarks>Scripts cannot even read objects of a hidden class.</remarks>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Constructor | AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class ScriptHiddenAttribute : Attribute
{
}
