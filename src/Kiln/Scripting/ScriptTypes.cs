using System.Numerics;
using Hearth;

/// <summary>What the game's scripts may reach: the classes marked for them, and values that they can make.</summary>
internal static class ScriptTypes
{
    public static ScriptClasses Classes { get; } = new ScriptClasses()
        .AddAssembly(typeof(Hearth.Application).Assembly)
        .AddAssembly(typeof(ScriptTypes).Assembly)
        .Add(typeof(Vector2), "Hearth.Vector2")
        .Add(typeof(Vector3), "Hearth.Vector3")
        .Add(typeof(Quaternion), "Hearth.Quaternion")
        .Add(typeof(Color))
        .Add(typeof(Color32))
        .Add(typeof(Rect))
        .Add(typeof(DateTime));
}
