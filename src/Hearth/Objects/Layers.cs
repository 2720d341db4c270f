namespace Hearth;

/// <summary>The 32 layers of scene objects and their names. Games add their own.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int TransparentFX = 1;
    public const int IgnoreRaycast = 2;
    public const int Water = 4;
    public const int UI = 5;

    /// <summary>Layer of everything that <see cref="Hearth.Gui"/> draws; it has no name.</summary>
    internal const int Gui = 30;

    /// <summary>All layers except <see cref="IgnoreRaycast"/>.</summary>
    public const int RaycastDefault = ~(1 << IgnoreRaycast);

    private static readonly string?[] _names = new string?[32];

    static Layers() => (_names[Default], _names[TransparentFX], _names[IgnoreRaycast], _names[Water], _names[UI]) =
        ("Default", "TransparentFX", "Ignore Raycast", "Water", "UI");

    internal static void Add(LayerNamesAttribute added) => added.Names.CopyTo(_names, added.First);

    /// <summary>The number of a layer; -1 for an unknown or empty name.</summary>
    public static int IndexOf(string name) => string.IsNullOrEmpty(name) ? -1 : Array.IndexOf(_names, name);

    public static string NameOf(int layer) => _names[layer & 31] ?? "";

    /// <summary>The mask of one layer; an unknown layer, -1, gives bit 31, so games leave that one unused.</summary>
    public static int MaskOf(int layer) => 1 << (layer & 31);

    public static int MaskOf(params ReadOnlySpan<int> layers)
    {
        var mask = 0;
        foreach (var layer in layers)
            mask |= MaskOf(layer);
        return mask;
    }

    /// <summary>The mask of several layers. Not for static fields, which may be set before the layers' names are known.</summary>
    public static int MaskOf(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
            mask |= MaskOf(IndexOf(name));
        return mask;
    }
}

/// <summary>Names a game's layers, starting at a number. Data can use the names once
/// <see cref="ClassRegistry"/> knows the assembly.</summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class LayerNamesAttribute(int first, params string[] names) : Attribute
{
    public int First => first;

    public string[] Names => names;
}
