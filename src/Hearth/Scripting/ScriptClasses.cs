using System.Collections;
using System.Reflection;

namespace Hearth;

/// <summary>The classes that scripts may reach; whatever is not listed here has no members for them.</summary>
public sealed class ScriptClasses
{
    private readonly Dictionary<Type, string> _names = [];

    public ScriptClasses()
    {
        foreach (var collection in new[] { typeof(Array), typeof(List<>), typeof(Dictionary<,>), typeof(OrderedDictionary<,>), typeof(ICollection) })
            _names[collection] = "";
    }

    /// <summary>Full names and classes of what scripts find by name: no nested and no generic classes.</summary>
    internal IEnumerable<KeyValuePair<Type, string>> Named => _names.Where(entry => entry.Value != "");

    /// <summary>Adds the classes of an assembly that are marked as visible to scripts.</summary>
    public ScriptClasses AddAssembly(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsDefined(typeof(ScriptVisibleAttribute), false))
                Add(type);
        }

        return this;
    }

    /// <summary>Adds one class, under its full name or another one.</summary>
    public ScriptClasses Add(Type type, string? name = null)
    {
        _names[type] = name ?? (type.IsNested || type.IsGenericType ? "" : type.FullName!);
        return this;
    }

    internal bool Contains(Type type) => _names.ContainsKey(type.IsGenericType ? type.GetGenericTypeDefinition() : type);

    /// <summary>What scripts see of an object: its nearest listed class and its listed interfaces.</summary>
    internal Type[] FacesOf(Type type)
    {
        var faces = type.GetInterfaces().Where(Contains).ToList();
        var nearest = type;
        while (nearest != null && !Contains(nearest))
            nearest = nearest.BaseType;
        if (nearest != null)
            faces.Insert(0, nearest);
        return faces.ToArray();
    }
}
