using System.Collections;
using System.Reflection;

namespace Hearth;

/// <summary>The classes that scripts may use: listed ones with their public members, readable ones only with their values.</summary>
/// <remarks>Scripts see no members of any other class.</remarks>
public sealed class ScriptClasses
{
    private readonly Dictionary<Type, string> _names = [];
    private readonly HashSet<Assembly> _readableAssemblies = [];
    private readonly HashSet<Type> _readable = [typeof(KeyValuePair<,>), typeof(ValueTuple<,>), typeof(ValueTuple<,,>)];

    public ScriptClasses()
    {
        foreach (var collection in new[] { typeof(Array), typeof(List<>), typeof(Dictionary<,>), typeof(OrderedDictionary<,>), typeof(ICollection) })
            _names[collection] = "";
    }

    /// <summary>The classes that scripts find by name, each with that name.</summary>
    internal IEnumerable<KeyValuePair<Type, string>> Named => _names.Where(entry => entry.Value != "");

    /// <summary>All listed classes, with or without a name.</summary>
    public IEnumerable<Type> Listed => _names.Keys;

    /// <summary>Lists an assembly's public enumerations and the classes marked as visible, and calls <see cref="AddReadable"/>.</summary>
    public ScriptClasses AddAssembly(Assembly assembly)
    {
        AddReadable(assembly);
        foreach (var type in assembly.GetTypes())
        {
            if (type is { IsEnum: true, IsVisible: true } || type.IsDefined(typeof(ScriptVisibleAttribute), false))
                Add(type);
        }

        return this;
    }

    /// <summary>Lists one class. Without a given name it gets its full name, except that nested and generic classes get none.</summary>
    public ScriptClasses Add(Type type, string? name = null)
    {
        _names[type] = name ?? (type.IsNested || type.IsGenericType ? "" : type.FullName!);
        return this;
    }

    /// <summary>Lets scripts read objects of this assembly's public classes, except delegates and hidden classes.</summary>
    public ScriptClasses AddReadable(Assembly assembly)
    {
        _readableAssemblies.Add(assembly);
        return this;
    }

    public bool Contains(Type type) => _names.ContainsKey(Definition(type));

    public bool IsReadable(Type type) =>
        _readable.Contains(Definition(type))
        || type.IsVisible && _readableAssemblies.Contains(type.Assembly)
            && !type.IsAssignableTo(typeof(Delegate)) && !type.IsDefined(typeof(ScriptHiddenAttribute), true);

    /// <summary>The types through which scripts see an object: its nearest listed class and its listed interfaces.</summary>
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

    private static Type Definition(Type type) => type.IsGenericType ? type.GetGenericTypeDefinition() : type;
}
