namespace zr.ui.wui;

/// <summary>The compiled windows and their parts by name; no other class can be created from a window's name.</summary>
internal static class WindowClasses
{
    private static readonly Dictionary<string, Type> _byName = typeof(WindowClasses).Assembly.GetTypes()
        .Where(type => type is { IsAbstract: false, Namespace: "zr.ui.wui" })
        .Where(type => type.IsAssignableTo(typeof(UIBaseWindow)) || type.IsAssignableTo(typeof(IUIBehaviour)))
        .Where(type => type.GetConstructor(Type.EmptyTypes) is not null)
        .ToDictionary(type => type.Name);

    public static bool Has<T>(string name) => _byName.TryGetValue(name, out var type) && type.IsAssignableTo(typeof(T));

    /// <summary>Null if no <typeparamref name="T"/> has the name.</summary>
    public static T? Make<T>(string name) where T : class =>
        Has<T>(name) ? (T)Activator.CreateInstance(_byName[name])! : null;
}
