/*
 * Caches by type what reflection tells about a component class: overridden callbacks, late order,
 * stored fields and methods by name. Each component fetches its entry through Of while it is
 * constructed, so later instances reuse the first lookup. Callers test Has before they register or
 * call a component, which skips classes that keep the empty base version.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Hearth;

/// <summary>What the engine knows about one class of components, looked up only once.</summary>
internal sealed class ComponentClass
{
    private const BindingFlags AnyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, ComponentClass> _classes = new();

    private readonly Type _type;
    private readonly Callback _overridden;
    /// <summary>
    /// Keeps null for a name that was not found, so a failed search is not repeated.
    /// </summary>
    private readonly ConcurrentDictionary<string, NamedMethod?> _methods = new();

    private ComponentClass(Type type)
    {
        _type = type;
        Fields = StoredFields.Of(type);
        // The attribute is inherited, so a subclass without its own takes the order of its base
        // class.
        LateOrder = type.GetCustomAttribute<LateOrderAttribute>()?.Order ?? 0;
        // Related methods share a flag: a class that overrides only OnTriggerLeft still gets
        // Triggers.
        _overridden =
            Overridden(type, Callback.Start, nameof(Component.OnStart)) |
            Overridden(type, Callback.Update, nameof(Component.OnUpdate)) |
            Overridden(type, Callback.Late, nameof(Component.OnLateUpdate)) |
            Overridden(type, Callback.Gui, nameof(Component.OnGui), typeof(Gui)) |
            Overridden(type, Callback.Triggers, nameof(Component.OnTriggerEntered), typeof(Collider)) |
            Overridden(type, Callback.Triggers, nameof(Component.OnTriggerStays), typeof(Collider)) |
            Overridden(type, Callback.Triggers, nameof(Component.OnTriggerLeft), typeof(Collider)) |
            Overridden(type, Callback.Visibility, nameof(Component.OnBecameVisible)) |
            Overridden(type, Callback.Visibility, nameof(Component.OnBecameInvisible)) |
            Overridden(type, Callback.BeforeDrawn, nameof(Component.OnBeforeDrawn), typeof(Camera)) |
            Overridden(type, Callback.ChildrenChanged, nameof(Component.OnChildrenChanged)) |
            Overridden(type, Callback.AncestorsChanged, nameof(Component.OnAncestorsChanged));
    }

    public int LateOrder { get; }

    public StoredFields Fields { get; }

    public static ComponentClass Of(Type type) => _classes.GetOrAdd(type, static t => new ComponentClass(t));

    public Component Create() => (Component)Activator.CreateInstance(_type, nonPublic: true)!;

    /// <summary>Whether the class overrides any of these callbacks; known only for those that the constructor checks.</summary>
    public bool Has(Callback callbacks) => (_overridden & callbacks) != 0;

    /// <summary>Finds a method by name; null if the class has none.</summary>
    public NamedMethod? MethodNamed(string name) => _methods.GetOrAdd(name, static (name, type) => NamedMethod.Find(type, name), _type);

    /// <summary>
    /// GetMethod returns the most derived version, so Component as declaring type means that no
    /// subclass overrides it. The parameter types must match the base signature, or the lookup
    /// gives null and the constructor throws.
    /// </summary>
    private static Callback Overridden(Type type, Callback callback, string method, params Type[] parameters) =>
        type.GetMethod(method, AnyInstance, parameters)!.DeclaringType == typeof(Component) ? Callback.None : callback;
}
