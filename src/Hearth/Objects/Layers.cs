namespace Hearth;

/// <summary>The 32 layers of scene objects and their names.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int TransparentFX = 1;
    public const int IgnoreRaycast = 2;
    public const int Water = 4;
    public const int UI = 5;
    public const int UI2 = 8;
    public const int Hide = 9;
    public const int Collision = 10;
    public const int Ground = 11;
    public const int Wall = 12;
    public const int Player = 13;
    public const int Npc = 14;
    public const int Monster = 15;
    public const int Pet = 16;
    public const int Chest = 17;
    public const int InterObject = 18;
    public const int ZhanHun = 19;
    public const int ShadowCaster = 20;
    public const int UIPreview = 21;
    public const int SplitScene = 23;
    public const int SplitSceneFar = 26;

    /// <summary>The engine's own, for what <see cref="Hearth.Gui"/> draws; it has no name.</summary>
    internal const int Gui = 30;

    /// <summary>Everything but <see cref="IgnoreRaycast"/>.</summary>
    public const int RaycastDefault = ~(1 << IgnoreRaycast);

    private static readonly string?[] _names =
    [
        "Default", "TransparentFX", "Ignore Raycast", null, "Water", "UI", null, null,
        "UI2", "Hide", "Collision", "Ground", "Wall", "Player", "Npc", "Monster",
        "Pet", "Chest", "InterObject", "ZhanHun", "ShadowCaster", "UIPreview", null, "SplitScene",
        null, null, "SplitSceneFar", null, null, null, null, null,
    ];

    /// <summary>-1 for an unknown or empty name.</summary>
    public static int IndexOf(string name) => string.IsNullOrEmpty(name) ? -1 : Array.IndexOf(_names, name);

    public static string NameOf(int layer) => _names[layer & 31] ?? "";

    /// <summary>-1, an unknown layer, selects bit 31, which holds nothing.</summary>
    public static int MaskOf(int layer) => 1 << (layer & 31);

    public static int MaskOf(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
            mask |= MaskOf(IndexOf(name));
        return mask;
    }
}
