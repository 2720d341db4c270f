namespace Kiln;

/// <summary>Reads what a hall or a launcher has started the program with.</summary>
internal static class LaunchArguments
{
    /// <summary>Of the texts "name=value"; one with another "=" counts as none.</summary>
    public static IEnumerable<(string Name, string Value)> Pairs(IEnumerable<string> texts) =>
        texts.Select(text => text.Split('=')).Where(parts => parts.Length == 2).Select(parts => (parts[0], parts[1]));
}
