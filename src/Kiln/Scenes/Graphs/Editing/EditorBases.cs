namespace Loom.Runtime;

// The graph's library offers these two to editors; the game does not use them.

/// <summary>Base of an editor's managers: created on first use, without a lock.</summary>
public class Singleton<T> : zr.Singleton<T> where T : class, new();

/// <summary>Marks fields that an editor hides.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class IngoreAttribute : Attribute;
