namespace Hearth;

/// <summary>Gives each name of a shader property a number, which stays the same within the process.</summary>
public static class ShaderProperty
{
    private static readonly Dictionary<string, int> _ids = [];
    private static readonly List<string> _names = [];

    public static readonly int MainTexture = Id("_MainTex");
    public static readonly int Color = Id("_Color");

    /// <summary>The number of a name. Any thread may call it.</summary>
    public static int Id(string name)
    {
        lock (_ids)
        {
            if (_ids.TryGetValue(name, out var id))
                return id;
            id = _names.Count;
            _names.Add(name);
            return _ids[name] = id;
        }
    }

    public static string Name(int id)
    {
        lock (_ids)
            return _names[id];
    }
}
