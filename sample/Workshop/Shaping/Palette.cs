/*
 * Reads named colours from the JSON embedded in the assembly and keeps them as parsed values.
 * First use loads the table, then each property parses its entry through Read, so one missing or
 * unreadable colour makes the whole class fail.
 */
using System.Text.Json;
using Hearth;

namespace Workshop;

/// <summary>The world's colours, from the same file that templates use.</summary>
public static class Palette
{
    /// <summary>
    /// Stays above the properties: static initializers run from top to bottom, and Read needs the
    /// table.
    /// </summary>
    private static readonly Dictionary<string, string> _colors =
        JsonSerializer.Deserialize<Dictionary<string, string>>(typeof(Palette).Assembly.GetManifestResourceStream("palette.json")!)!;

    public static Color32 Cream { get; } = Read("cream");

    public static Color32 Terracotta { get; } = Read("terracotta");

    public static Color32 Ember { get; } = Read("ember");

    public static Color32 Celadon { get; } = Read("celadon");

    public static Color32 Cobalt { get; } = Read("cobalt");

    public static Color32 Ink { get; } = Read("ink");

    public static Color32 Ash { get; } = Read("ash");

    public static Color32 Plum { get; } = Read("plum");

    private static Color32 Read(string name) =>
        Color.TryParse(_colors[name], out var color) ? (Color32)color : throw new InvalidDataException($"the palette lacks {name}");
}
