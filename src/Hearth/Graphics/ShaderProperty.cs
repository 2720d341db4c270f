namespace Hearth;

/// <summary>Numbers for the names of shader properties, stable for the process.</summary>
public static class ShaderProperty
{
    private static readonly Dictionary<string, int> s_ids = [];
    private static readonly List<string> s_names = [];

    public static int Id(string name)
    {
        if (s_ids.TryGetValue(name, out var id))
            return id;
        id = s_names.Count;
        s_names.Add(name);
        return s_ids[name] = id;
    }

    public static string Name(int id) => s_names[id];
}
