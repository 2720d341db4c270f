/*
 * Rewrites JSON as Lua by a chain of regular expressions, without parsing it, so the input must be
 * laid out with one member or bracket per line. IndentedJSonString2Lua runs the passes, and each
 * relies on the text that the earlier ones leave. Json2LuaModified wraps the result in a chunk
 * that declares the shared tables.
 */
using System.Text.RegularExpressions;

namespace JsonEx;

/// <summary>Turns indented JSON into the source of a Lua table.</summary>
[Hearth.ScriptVisible]
public static partial class JSon2Lua
{
    public const string LuaSuffix = ".lua";

    /// <summary>A whole Lua chunk; empty tables and the two common vectors are shared.</summary>
    public static string Json2LuaModified(string json) =>
        "local empty = {}\nlocal one = { 1.0, 1.0, 1.0 }\nlocal zero = { 0.0, 0.0, 0.0 }\r\nreturn\r\n"
        + IndentedJSonString2Lua(json, "empty")
            .Replace("{ 0.0, 0.0, 0.0 }", "zero")
            .Replace("{ 1.0, 1.0, 1.0 }", "one")
            .TrimEnd()
            .TrimEnd(',');

    /// <param name="json">JSON with one member or bracket per line.</param>
    /// <param name="emptyTable">Name of the variable that replaces empty tables and null. Without a name, they stay as they are.</param>
    public static string IndentedJSonString2Lua(string json, string emptyTable)
    {
        // The order matters. Type names go first, so that an object with nothing else becomes
        // empty and a vector holds only numbers. Arrays keep their JSON keys for the member pass,
        // whose equals signs the last two passes look for.
        var text = TypeNameLine().Replace(json, "");
        text = ArrayLine().Replace(text, ArrayFormatReplace);
        text = MemberLine().Replace(text, PairFormatReplace);
        text = Vector().Replace(text, VectorFormatReplace);
        return string.IsNullOrEmpty(emptyTable) ? text : EmptyTable().Replace(text, match => EmptyTableReplace(match, emptyTable));
    }

    /// <summary>
    /// Turns brackets into braces but leaves the quoted key and colon: "a": [ becomes "a": {, and
    /// PairFormatReplace then makes it a = {. A comma is added after each closed table, even the
    /// last, which Lua allows.
    /// </summary>
    public static string ArrayFormatReplace(Match match)
    {
        var indent = match.Groups["indent"].Value;
        var key = match.Groups["key"].Value;
        if (match.Groups["empty"].Success)
            return key.Length > 0 ? $"{indent}{key}: {{}}," : $"{indent}{{}},";
        if (match.Groups["start"].Success)
            return key.Length > 0 ? $"{indent}{key}: {{" : $"{indent}{{";
        if (match.Groups["end"].Success)
            return $"{indent}}},";
        throw new FormatException("不认识的匹配！" + match.Value);
    }

    public static string PairFormatReplace(Match match)
    {
        // Digits become a numeric key and other names that are no identifiers a quoted one: "12":
        // 5 gives [ 12 ] = 5, and "my-key": 5 gives [ "my-key" ] = 5.
        var key = match.Groups["key"].Value;
        if (key.All(char.IsAsciiDigit))
            key = $"[ {key} ]";
        else if (!Name().IsMatch(key))
            key = $"[ \"{key}\" ]";
        return $"{match.Groups["indent"].Value}{key} = {match.Groups["value"].Value}{match.Groups["comma"].Value}";
    }

    /// <summary>
    /// Keeps the numbers in the order of the text and drops their letters: x = 1.0, y = 2.0 becomes
    /// { 1.0, 2.0 }. Json2LuaModified searches for this exact spacing.
    /// </summary>
    public static string VectorFormatReplace(Match match) =>
        "{ " + string.Join(", ", match.Groups["number"].Captures.Select(number => number.Value)) + " }";

    public static string EmptyTableReplace(Match match, string emptyTable) => $"{match.Groups["prefix"].Value}{emptyTable},";

    /// <summary>
    /// Takes the line break along, so no blank line remains.
    /// </summary>
    [GeneratedRegex("""^[ \t]*"\$type"[ \t]*:[ \t]*"(\\.|[^"\\\r\n])*"[ \t]*,?[ \t]*(\r?\n|\z)""", RegexOptions.Multiline | RegexOptions.IgnoreCase)]
    private static partial Regex TypeNameLine();

    [GeneratedRegex(
        """^(?<indent>[ \t]*)((?<key>"(\\.|[^"\\\r\n])*")[ \t]*:[ \t]*)?((?<empty>\[[ \t]*\],?)|(?<start>\[)|(?<end>\],?))[ \t]*(?=\r?$)""",
        RegexOptions.Multiline | RegexOptions.ExplicitCapture)]
    private static partial Regex ArrayLine();

    /// <summary>
    /// The value is matched lazily, so a trailing comma lands in its own group while commas inside
    /// the value stay there.
    /// </summary>
    [GeneratedRegex("""^(?<indent>[ \t]*)"(?<key>(\\.|[^"\\\r\n])*)"[ \t]*:[ \t]*(?<value>[^\r\n]*?)[ \t]*(?<comma>,?)[ \t]*(?=\r?$)""",
        RegexOptions.Multiline | RegexOptions.ExplicitCapture)]
    private static partial Regex MemberLine();

    [GeneratedRegex(@"^[A-Za-z_\u0080-\uFFFF]\w*\z")]
    private static partial Regex Name();

    /// <summary>
    /// Matches across lines. A table with any other member, or a number with an exponent, keeps its
    /// keys.
    /// </summary>
    [GeneratedRegex(@"\{\s*([xyzwargb]\s*=\s*(?<number>[+-]?\d+(\.\d+)?)\s*,?\s*)+\}", RegexOptions.ExplicitCapture)]
    private static partial Regex Vector();

    [GeneratedRegex(@"^(?<prefix>[ \t]*((\[[^\]\r\n]*\]|[A-Za-z_\u0080-\uFFFF]\w*)[ \t]*=[ \t]*)?)(\{\s*\}|\[\s*\]|null),?",
        RegexOptions.Multiline | RegexOptions.ExplicitCapture)]
    private static partial Regex EmptyTable();
}
