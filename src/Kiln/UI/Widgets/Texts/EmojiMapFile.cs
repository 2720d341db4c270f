using System.Globalization;

/// <summary>Reads the map that gives each tag its part of the emoji picture.</summary>
internal static class EmojiMapFile
{
    /// <summary>Tab-separated fields: number, tag, name, left, bottom, size.</summary>
    private const int FieldCount = 6;

    /// <summary>Skips unreadable lines and the heading in the first line.</summary>
    public static Dictionary<string, EmojiText.EmojiInfo> Read(string text, string fileName)
    {
        var map = new Dictionary<string, EmojiText.EmojiInfo>();
        var damaged = 0;
        foreach (var line in text.Split('\n').Skip(1))
        {
            var fields = line.TrimEnd('\r').Split('\t');
            if (line.Length > 0 && !TryAdd(map, fields))
                damaged++;
        }
        if (damaged > 0)
            GameDebug.LogError($"{fileName}: {damaged} lines are damaged");
        return map;
    }

    private static bool TryAdd(Dictionary<string, EmojiText.EmojiInfo> map, string[] fields) =>
        fields.Length >= FieldCount
        && TryRead(fields[3], out var x) && TryRead(fields[4], out var y) && TryRead(fields[5], out var size)
        && map.TryAdd(fields[1], new EmojiText.EmojiInfo(x, y, size, 0));

    private static bool TryRead(string field, out float number) =>
        float.TryParse(field, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
