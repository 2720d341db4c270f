using System.Reflection;
using System.Runtime.CompilerServices;

namespace Hearth;

/// <summary>Compiles code on a spare core before it is needed; otherwise the frame that first calls a method waits for it.</summary>
public static class CodeWarmer
{
    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>The engine's code, then the game's. That takes a few seconds, and runs none of it.</summary>
    public static void Start(Assembly game)
    {
        if (Environment.ProcessorCount > 1)
            new Thread(() => Compile(typeof(CodeWarmer).Assembly, game)) { Name = nameof(CodeWarmer), IsBackground = true }.Start();
    }

    private static void Compile(params Assembly[] assemblies)
    {
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetTypes()))
        {
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
            {
                if (HasCode(method))
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }

    private static bool HasCode(MethodBase method) => !method.ContainsGenericParameters && method.GetMethodBody() is not null;
}
