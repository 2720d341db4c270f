namespace Hearth;

/// <summary>Numbers for the names of shader properties, stable for the process.</summary>
public static class ShaderProperty
{
    private static readonly Dictionary<string, int> s_ids = [];
    private static readonly List<string> s_names = [];

    public static readonly int MainTexture = Id("_MainTex");
    public static readonly int Color = Id("_Color");

    /// <summary>Callable from any thread, since materials are also read in the background.</summary>
    public static int Id(string name)
    {
        lock (s_ids)
        {
            if (s_ids.TryGetValue(name, out var id))
                return id;
            id = s_names.Count;
            s_names.Add(name);
            return s_ids[name] = id;
        }
    }

    public static string Name(int id)
    {
        lock (s_ids)
            return s_names[id];
    }
}
