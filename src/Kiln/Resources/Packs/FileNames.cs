namespace zpatch;

/// <summary>Names of files that servers and packs choose.</summary>
internal static class FileNames
{
    private const int Longest = 200;

    /// <summary>Windows takes these for devices in every folder, also with an ending.</summary>
    private static readonly HashSet<string> _devices = new(
        [
            "CON", "PRN", "AUX", "NUL", "CONIN$", "CONOUT$",
            .. "0123456789¹²³".SelectMany(static digit => (string[])[$"COM{digit}", $"LPT{digit}"]),
        ],
        StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether it is a name and no path, so that it stays in its folder on every system.</summary>
    public static bool IsPlain(string name) =>
        name.Length is > 0 and <= Longest
        && name.Trim('.', ' ').Length > 0
        && name.IndexOfAny(['/', '\\', ':', '*', '?', '"', '<', '>', '|']) < 0
        && !name.Any(char.IsControl)
        && !_devices.Contains(name.Split('.')[0].TrimEnd());
}
