namespace Hearth;

/// <summary>Names of the sorting layers. A camera draws "Default" below "UI".</summary>
public static class SortingLayers
{
    public const string Default = "Default";
    public const string UI = "UI";

    /// <summary>Position of a layer; an unknown name counts as the lowest.</summary>
    internal static int IndexOf(string name) => name == UI ? 1 : 0;
}
