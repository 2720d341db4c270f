namespace zr;

/// <summary>Texts that the player reads, by key.</summary>
public static partial class TextHelper
{
    /// <summary>Empty while the table of texts is not loaded.</summary>
    public static string GetConstText(string key) => "";
}
