using System.Diagnostics.CodeAnalysis;

namespace Hearth;

/// <summary>Tests whether an engine object is neither null nor destroyed.</summary>
public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? target) => target is { Destroyed: false };
}
