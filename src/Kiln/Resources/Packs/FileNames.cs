namespace zpatch;

/// <summary>Names of files that servers and packs choose.</summary>
internal static class FileNames
{
    private const int Longest = 200;

    /// <summary>Whether it is a name and no path, so that it stays in its folder on every system.</summary>
    public static bool IsPlain(string name) =>
        name.Length is > 0 and <= Longest
        && name.Trim('.', ' ').Length > 0
        && name.IndexOfAny(['/', '\\', ':', '*', '?', '"', '<', '>', '|']) < 0
        && !name.Any(char.IsControl);
}
