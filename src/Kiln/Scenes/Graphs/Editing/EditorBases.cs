namespace Loom.Runtime;

// The graph's library offers these two to editors; nothing in the game has them.

/// <summary>Base of an editor's managers: made at their first use, without a lock.</summary>
public class Singleton<T> : zr.Singleton<T> where T : class, new();

/// <summary>Marks what an editor is not to show.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class IngoreAttribute : Attribute;
