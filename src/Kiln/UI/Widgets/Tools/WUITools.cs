using Hearth;

/// <summary>Small helpers for the interface: its objects, cameras and sound, names, chance and the clipboard.</summary>
[ScriptVisible]
public static partial class WUITools
{
    private const string EnginePrefix = "Hearth.";

    /// <summary>A random number, including both limits.</summary>
    public static int RandomRange(int min, int max) => min == max ? min : Application.Random.Range(min, max + 1);

    /// <summary>The names from the root down, separated by backslashes.</summary>
    public static string GetHierarchy(SceneObject? obj)
    {
        var path = "";
        for (var at = obj?.Transform; at is not null; at = at.Parent)
            path = path.Length == 0 ? at.Name : at.Name + "\\" + path;
        return path;
    }

    public static string GetTypeName<T>() => Shorten(typeof(T).FullName!);

    public static string GetTypeName(EngineObject? obj) => obj is null ? "Null" : Shorten(obj.GetType().FullName!);

    /// <summary>Does nothing; kept for design tools, like <see cref="SetDirty"/>.</summary>
    public static void RegisterUndo(EngineObject? obj, string name)
    {
    }

    public static void SetDirty(EngineObject? obj)
    {
    }

    public static string GetFuncName(object? obj, string method)
    {
        if (obj is null)
            return "<null>";
        var type = obj.GetType().ToString();
        type = type[(type.LastIndexOf('/') + 1)..];
        return string.IsNullOrEmpty(method) ? type : $"{type}/{method}";
    }

    /// <summary>Calls a parameterless method by name on all components of one type.</summary>
    [ScriptHidden]
    public static void Execute<T>(SceneObject go, string funcName) where T : Component
    {
        const System.Reflection.BindingFlags any = System.Reflection.BindingFlags.Instance
            | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic;
        foreach (var component in go.Components.OfType<T>().ToArray())
            component.GetType().GetMethod(funcName, any, [])?.Invoke(component, null);
    }

    /// <summary>Calls the method on an object and everything below it.</summary>
    [ScriptHidden]
    public static void ExecuteAll<T>(SceneObject root, string funcName) where T : Component
    {
        Execute<T>(root, funcName);
        for (var i = 0; i < root.Transform.ChildCount; i++)
            ExecuteAll<T>(root.Transform.GetChild(i).SceneObject, funcName);
    }

    public static string clipboard
    {
        get => Application.Device.Clipboard;
        set => Application.Device.Clipboard = value;
    }

    private static string Shorten(string type) =>
        type.StartsWith("UI", StringComparison.Ordinal) ? type[2..]
        : type.StartsWith(EnginePrefix, StringComparison.Ordinal) ? type[EnginePrefix.Length..]
        : type;
}
