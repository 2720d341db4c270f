using System.Reflection;
using System.Runtime.CompilerServices;

namespace Hearth;

/// <summary>Compiles code on a spare core ahead of time, so that no frame has to wait for it.</summary>
public static class CodeWarmer
{
    /// <summary>By then the game is usually open. Compiled earlier, the engine's many methods would slow the start. They would also crowd
    /// the game's methods out of the runtime's start-up profile, which holds 16,384.</summary>
    private static readonly TimeSpan _engineDelay = TimeSpan.FromSeconds(5);

    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>Compiles the copiers of all components, and some seconds later the engine's code, without running it.</summary>
    /// <remarks>Leaves out the game's code, which is so large that the start would take longer.</remarks>
    /// <param name="rehearse">Runs first, on the thread that compiles.</param>
    public static void Start(Assembly game, Action rehearse)
    {
        if (Environment.ProcessorCount > 1)
            new Thread(Warm) { Name = nameof(CodeWarmer), IsBackground = true }.Start();

        void Warm()
        {
            try
            {
                rehearse();
                var engine = typeof(CodeWarmer).Assembly.GetTypes();
                foreach (var type in engine.Concat(game.GetTypes()).Where(IsComponent))
                    ComponentClass.Of(type).Fields.CompileCopier();
                Thread.Sleep(_engineDelay);
                foreach (var method in engine.SelectMany(MethodsOf).Where(HasCode))
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
            catch (Exception failure)
            {
                // The game can run without this, but an exception on any thread would end it.
                Log.Warning($"code is no longer compiled ahead: {failure.Message}");
            }
        }
    }

    private static bool IsComponent(Type type) =>
        type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsSubclassOf(typeof(Component));

    private static IEnumerable<MethodBase> MethodsOf(Type type) => [.. type.GetMethods(Declared), .. type.GetConstructors(Declared)];

    private static bool HasCode(MethodBase method) => !method.ContainsGenericParameters && method.GetMethodBody() is not null;
}
