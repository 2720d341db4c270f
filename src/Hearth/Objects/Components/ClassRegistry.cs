using System.Collections.Concurrent;
using System.Reflection;

namespace Hearth;

/// <summary>The known classes that data and scripts may name; nothing else is ever created from a text.</summary>
/// <remarks>A class is found by its full name ("zr.ui.UIJoystick"); Hearth's own also without the namespace ("Image").</remarks>
public static class ClassRegistry
{
    private static readonly ConcurrentDictionary<string, Type> _byName = new();
    private static readonly ConcurrentDictionary<Assembly, bool> _assemblies = new();

    static ClassRegistry() => AddAssembly(typeof(ClassRegistry).Assembly);

    /// <summary>Makes all components, data assets and layers of an assembly known. Harmless when repeated.</summary>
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

    /// <summary>None for an unknown name, without an error.</summary>
    public static Type? Find(string className) => _byName.GetValueOrDefault(className);

    /// <summary>The same for components only.</summary>
    public static Type? FindComponent(string className) =>
        Find(className) is { } type && type.IsAssignableTo(typeof(Component)) ? type : null;
}
