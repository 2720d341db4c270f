namespace Kiln;

/// <summary>Reads the arguments with which a hall or a launcher has started the program.</summary>
internal static class LaunchArguments
{
    /// <summary>Splits texts of the form "name=value"; others are skipped, including those with a second "=".</summary>
    public static IEnumerable<(string Name, string Value)> Pairs(IEnumerable<string> texts) =>
        texts.Select(text => text.Split('=')).Where(parts => parts.Length == 2).Select(parts => (parts[0], parts[1]));
}
