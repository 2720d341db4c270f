using System.Text.RegularExpressions;
using Hearth;
using zr;

/// <summary>A pair of numbers from a table cell such as {1,2}.</summary>
[ScriptVisible]
public partial class Couple
{
    public uint ParameterA;
    public uint ParameterB;
    public string RawA = "";
    public string RawB = "";

    public static Couple Make(string rawA, string rawB) =>
        new() { ParameterA = DBTextResource.ParseUI(rawA), ParameterB = DBTextResource.ParseUI(rawB) };

    /// <summary>Reads a text with a bracket at each end.</summary>
    public static Couple Make(string raw)
    {
        if (string.IsNullOrEmpty(raw))
            return new Couple();

        var parts = raw[1..^1].Split(',');
        var couple = Make(parts[0], parts.Length > 1 ? parts[1] : "");
        couple.RawA = parts[0];
        couple.RawB = parts.Length > 1 ? parts[1] : "";
        return couple;
    }

    /// <summary>Reads all pairs of a cell such as {1,2}{3,4}, numbered from 0.</summary>
    public static void ParseCoupleMapFromDB(string raw, ref Dictionary<int, Couple>? result)
    {
        result ??= [];
        var number = 0;
        foreach (Match match in Pair().Matches(raw))
            result.Add(number++, Make(match.Groups[1].Value, match.Groups[2].Value));
    }

    public static void ParseCoupleMapFromDB(string raw, ref List<Couple>? result)
    {
        result ??= [];
        foreach (Match match in Pair().Matches(raw))
            result.Add(Make(match.Groups[1].Value, match.Groups[2].Value));
    }

    [GeneratedRegex(@"\{([0-9]+)[,\s]*([0-9]+)\}")]
    private static partial Regex Pair();
}
