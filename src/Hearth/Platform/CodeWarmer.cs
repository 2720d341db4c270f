using System.Reflection;
using System.Runtime.CompilerServices;

namespace Hearth;

/// <summary>Compiles code on a spare core before it is needed; otherwise the frame that first calls a method waits for it.</summary>
public static class CodeWarmer
{
    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>The engine's code, then the game's. That takes a few seconds, and runs none of it.</summary>
    /// <param name="rehearse">Comes before both, on the same thread.</param>
    public static void Start(Assembly game, Action rehearse)
    {
        if (Environment.ProcessorCount > 1)
            new Thread(Warm) { Name = nameof(CodeWarmer), IsBackground = true }.Start();

        void Warm()
        {
            try
            {
                rehearse();
                Compile(typeof(CodeWarmer).Assembly);
                Compile(game);
            }
            catch (Exception failure)
            {
                // The game does without all this, but a failure on any thread would end it.
                Log.Warning($"code is no longer compiled ahead: {failure.Message}");
            }
        }
    }

    private static void Compile(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsSubclassOf(typeof(Component)))
                StoredFields.Of(type).CompileCopier();
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
            {
                if (HasCode(method))
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }

    private static bool HasCode(MethodBase method) => !method.ContainsGenericParameters && method.GetMethodBody() is not null;
}
