namespace Hearth;

/// <summary>The coarse order in which a camera draws: names, lowest first.</summary>
public static class SortingLayers
{
    public const string Default = "Default";
    public const string UI = "UI";

    /// <summary>An unknown name counts as the lowest.</summary>
    internal static int IndexOf(string name) => name == UI ? 1 : 0;
}
