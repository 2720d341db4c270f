using System.Collections.Concurrent;
using System.Reflection;

namespace Hearth;

/// <summary>The classes of engine objects that data and scripts may name.</summary>
/// <remarks>Classes are found by full name ("zr.ui.UIJoystick"), Hearth's own even without the namespace ("Image").</remarks>
public static class ClassRegistry
{
    private static readonly ConcurrentDictionary<string, Type> _byName = new();
    private static readonly ConcurrentDictionary<Assembly, bool> _assemblies = new();

    static ClassRegistry() => AddAssembly(typeof(ClassRegistry).Assembly);

    /// <summary>Registers an assembly's classes of engine objects, and its layers. Repeated calls do nothing.</summary>
    public static void AddAssembly(Assembly assembly)
    {
        if (!_assemblies.TryAdd(assembly, true))
            return;
        foreach (var layers in assembly.GetCustomAttributes<LayerNamesAttribute>())
            Layers.Add(layers);
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.IsGenericTypeDefinition || !type.IsAssignableTo(typeof(EngineObject)))
                continue;
            _byName[type.FullName!] = type;
            if (type.Namespace == nameof(Hearth))
                _byName[type.Name] = type;
        }
    }

    /// <summary>Finds a class; null for an unknown name, without an error.</summary>
    public static Type? Find(string className) => _byName.GetValueOrDefault(className);

    /// <summary>Finds a component class; null for any other name.</summary>
    public static Type? FindComponent(string className) =>
        Find(className) is { } type && type.IsAssignableTo(typeof(Component)) ? type : null;
}
