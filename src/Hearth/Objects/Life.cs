using System.Diagnostics.CodeAnalysis;

namespace Hearth;

/// <summary>The one test for engine objects: null and destroyed ones are both gone.</summary>
public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? target) => target is { Destroyed: false };
}
