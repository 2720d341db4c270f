namespace Hearth;

public sealed partial class AssetLibrary
{
    /// <summary>Prefix of references to built-in resources.</summary>
    public const string BuiltIn = "builtin:";

    private readonly string _resources;
    private readonly Dictionary<string, TextAsset> _texts = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Bundle> _resourceBundles = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Loads a resource that ships with the program, by its path below "Resources" without extension, in any letter case.</summary>
    /// <remarks>Texts are ".txt" files, everything else is a bundle in a ".pak" file.</remarks>
    public EngineObject? LoadBuiltIn(string path, Type type)
    {
        var (file, member) = Split(path);
        if (type.IsAssignableFrom(typeof(TextAsset)) && LoadText(file) is { } text)
            return text;
        return ResourceBundle(file)?.Load(member, type);
    }

    public T? LoadBuiltIn<T>(string path) where T : EngineObject => (T?)LoadBuiltIn(path, typeof(T));

    /// <summary>Loads all assets of a class in one resource, such as the sprites of an atlas.</summary>
    public List<T> LoadAllBuiltIn<T>(string path) where T : EngineObject => ResourceBundle(path)?.LoadAll<T>() ?? [];

    private TextAsset? LoadText(string path)
    {
        if (_texts.TryGetValue(path, out var loaded) && loaded.IsAlive())
            return loaded;
        if (Folders.Find(_resources, path + ".txt") is not { } file)
            return null;
        return _texts[path] = new TextAsset(File.ReadAllBytes(file)) { Name = Path.GetFileNameWithoutExtension(file) };
    }

    private Bundle? ResourceBundle(string path)
    {
        if (_resourceBundles.TryGetValue(path, out var open))
            return open;
        if (Folders.Find(_resources, path + ".pak") is not { } file || Bundle.OpenFile(file) is not { } bundle)
            return null;
        return _resourceBundles[path] = bundle;
    }
}
