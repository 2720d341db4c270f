/// <summary>Keeps the names of types, so that each is created only once.</summary>
public static class UtilType
{
    private static readonly Dictionary<Type, (string Name, string Lower)> _names = [];

    public static string GetTypeName(Type type) => NamesOf(type).Name;

    public static string GetTypeLowerName(Type type) => NamesOf(type).Lower;

    private static (string Name, string Lower) NamesOf(Type type)
    {
        if (!_names.TryGetValue(type, out var names))
            _names[type] = names = (type.Name, type.Name.ToLowerInvariant());
        return names;
    }
}
