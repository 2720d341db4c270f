namespace Hearth;

/// <summary>Lets scripts reach a class by its full name, with all its public members.</summary>
/// <remarks>
/// Scripts come over the network. A member that takes a path, an address or a statement checks it, or is hidden.
/// </remarks>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Interface, Inherited = false)]
public sealed class ScriptVisibleAttribute : Attribute
{
}

/// <summary>Keeps one public member of a script-visible class away from scripts, or one way to use a property.</summary>
/// <remarks>On a class: scripts cannot even read its objects.</remarks>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Constructor | AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class ScriptHiddenAttribute : Attribute
{
}
