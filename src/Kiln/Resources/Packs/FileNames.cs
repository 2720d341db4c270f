using System.Text;

namespace zpatch;

/// <summary>Checks file names chosen by servers and packs.</summary>
internal static class FileNames
{
    /// <summary>Windows treats these names as devices in every folder, even with an extension.</summary>
    private static readonly HashSet<string> _devices = new(
        [
            "CON", "PRN", "AUX", "NUL", "CONIN$", "CONOUT$",
            .. "0123456789¹²³".SelectMany(static digit => (string[])[$"COM{digit}", $"LPT{digit}"]),
        ],
        StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether the text is a name and not a path, so that the file stays in its folder on every system.</summary>
    public static bool IsPlain(string name) =>
        Encoding.UTF8.GetByteCount(name) <= Kiln.SafeFile.LongestName
        && name.Trim('.', ' ').Length > 0
        && name.IndexOfAny(['/', '\\', ':', '*', '?', '"', '<', '>', '|']) < 0
        && !name.Any(char.IsControl)
        && !_devices.Contains(name.Split('.')[0].TrimEnd());
}
