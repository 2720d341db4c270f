/*
 * Parses nested cell text in two ways. ParseGroups scans character by character and keeps the
 * groups in order, with any number of items; the list, vector and dictionary methods build on it.
 * MatchPairs and ParseRanges instead search for {number,number} with a regular expression, so they
 * ignore the brackets and whatever else surrounds a pair. Methods that need the groups only as an
 * intermediate step borrow pooled lists, copy the values out and then return the lists with
 * FreeDualList.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using KilnEngine;

namespace zr;

/// <remarks>Lists of groups such as [{1,2},{3,4}], and the pairs and points made of them.</remarks>
public partial class DBTextResource
{
    /// <summary>
    /// Takes a span so that numbers are parsed straight from the scan buffer, without a string for
    /// each item. The buffer is reused, so the text is valid only during the call.
    /// </summary>
    private delegate T ItemParser<T>(ReadOnlySpan<char> text);

    public static List<List<string>> ParseArrayStringString(string? str) => ParseArrayStringStringPool(str, false);

    /// <summary>With usePool, the lists are borrowed; return them with <see cref="FreeDualList"/>.</summary>
    public static List<List<string>> ParseArrayStringStringPool(string? str, bool usePool) => ParseTextGroups(str, usePool, inBrackets: true);

    /// <summary>
    /// Call it once the values are copied out; neither the outer list nor its groups may be used
    /// afterwards.
    /// </summary>
    public static void FreeDualList(List<List<string>>? dual_list)
    {
        if (dual_list == null)
            return;

        // The groups go back first, while the outer list still refers to them.
        foreach (var group in dual_list)
            Pool<string>.List.Free(group);
        Pool<List<string>>.List.Free(dual_list);
    }

    public static List<List<uint>> ParseArrayUintUint(string? str)
    {
        var groups = new List<List<uint>>();
        ParseGroups(str, groups, Uint, usePool: false, inBrackets: true);
        return groups;
    }

    /// <summary>Reads whole numbers only; a missing number is 0.</summary>
    public static List<Vector2> ParseArrayVector2(string? arrayString) =>
        ParseVectors(arrayString, v => new Vector2(v.X, v.Y));

    /// <summary>
    /// Items are read as whole numbers, so 1.5 counts as 0; a group {1,2} gives (1,2,0).
    /// </summary>
    public static List<Vector3> ParseArrayVector3(string? arrayString) =>
        ParseVectors(arrayString, v => new Vector3(v.X, v.Y, v.Z));

    public static List<Vector4> ParseArrayVector4(string? arrayString) => ParseVectors(arrayString, v => v);

    /// <summary>The first two numbers of every group that has at least two.</summary>
    public static List<KeyValuePair<uint, uint>> ParseArrayKeyValuePairUintUint(string? str)
    {
        var pairs = new List<KeyValuePair<uint, uint>>();
        var groups = ParseArrayStringStringPool(str, true);
        foreach (var group in groups)
        {
            // Shorter groups are skipped; {1,2,3} gives the pair 1 and 2.
            if (group.Count >= 2)
                pairs.Add(new(ParseUI(group[0]), ParseUI(group[1])));
        }
        FreeDualList(groups);
        return pairs;
    }

    /// <summary>Throws if a key repeats.</summary>
    public static Dictionary<uint, uint> ParseDictionaryUintUint(string? str) =>
        ParseArrayKeyValuePairUintUint(str).ToDictionary(pair => pair.Key, pair => pair.Value);

    /// <summary>
    /// Repeated attributes stay separate entries, in the order of the text.
    /// </summary>
    public static List<DBAttrItem> ParseDBAttrItems(string? raw)
    {
        var items = new List<DBAttrItem>();
        foreach (var pair in ParseArrayKeyValuePairUintUint(raw))
            items.Add(new DBAttrItem { attr_id = pair.Key, attr_num = pair.Value });
        return items;
    }

    /// <summary>Every {goods,number} in the text, ignoring blanks.</summary>
    public static List<DBGoodsItem> ParseDBGoodsItem(string? raw)
    {
        var items = new List<DBGoodsItem>();
        foreach (Match pair in MatchPairs(raw))
            items.Add(new DBGoodsItem { goods_id = ParseUI(pair.Groups[1].Value), goods_num = ParseUI(pair.Groups[2].Value) });
        return items;
    }

    /// <summary>
    /// Only groups of exactly two unsigned numbers count: {1, 2} is read, while {1,2,3} and {-1,2}
    /// are skipped.
    /// </summary>
    public static List<KeyValuePair<uint, uint>> ParseKeyValuePairList(string? str)
    {
        var items = new List<KeyValuePair<uint, uint>>();
        foreach (Match pair in MatchPairs(str))
            items.Add(new(ParseUI(pair.Groups[1].Value), ParseUI(pair.Groups[2].Value)));
        return items;
    }

    /// <summary>Every {smallest,largest} in the text; groups that contain a blank are skipped.</summary>
    internal static List<ValueRange> ParseRanges(string text) =>
        [.. Pair().Matches(text).Select(pair => new ValueRange(ParseUI(pair.Groups[1].Value), ParseUI(pair.Groups[2].Value)))];

    public static List<KeyValuePair<uint, ulong>> ParseKeyUlongValuePairList(string? str)
    {
        var items = new List<KeyValuePair<uint, ulong>>();
        // The pattern admits only digits, but a second number too large for ulong makes ParseUL
        // throw, whereas a key too large for uint becomes 0.
        foreach (Match pair in MatchPairs(str))
            items.Add(new(ParseUI(pair.Groups[1].Value), ParseUL(pair.Groups[2].Value)));
        return items;
    }

    internal static List<List<string>> ParseTextGroups(string? text, bool usePool, bool inBrackets)
    {
        var groups = usePool ? Pool<List<string>>.List.New() : [];
        ParseGroups(text, groups, static item => item.ToString(), usePool, inBrackets);
        return groups;
    }

    /// <summary>A malformed text is logged and gives the groups read up to there.</summary>
    /// <param name="inBrackets">Whether the groups stand in brackets; otherwise, brackets are characters like others.</param>
    private static void ParseGroups<T>(string? text, List<List<T>> groups, ItemParser<T> parse, bool usePool, bool inBrackets)
    {
        if (text == null || text.Length < 2)
            return;

        var name = inBrackets ? "ParseArrayStringString" : "ParseBraceContent";
        // An item can't be longer than the whole text, so the buffer can't overflow. Texts of up
        // to 512 characters use the stack and avoid an allocation.
        var item = text.Length <= 512 ? stackalloc char[512] : new char[text.Length];
        var length = 0;
        // Without brackets there is no opening mark to wait for, so reading may start at once.
        var started = !inBrackets;
        List<T>? group = null;
        foreach (var c in text)
        {
            switch (c)
            {
                case '[' when inBrackets:
                    started = true;
                    break;

                case ']' when inBrackets:
                    // Ends the whole scan: [{1,2}]{3,4} gives only the first group.
                    return;

                case '{':
                    if (group != null)
                    {
                        GameDebug.LogError($"{name} error, duplication brace.");
                        return;
                    }
                    group = usePool ? Pool<T>.List.New() : [];
                    // Added when it opens, so a group cut short by an error or the end of the text
                    // stays in the result with the items read so far.
                    groups.Add(group);
                    length = 0;
                    break;

                case ',':
                    // Commas between groups add nothing, because no group is open there.
                    group?.Add(parse(item[..length]));
                    length = 0;
                    break;

                case '}':
                    if (group == null)
                    {
                        GameDebug.LogError($"{name} error, brace_start state is invalid.");
                        return;
                    }
                    // The last item has no comma after it, so the closing brace adds it. Hence {}
                    // gives one empty item and {1,} gives two items.
                    group.Add(parse(item[..length]));
                    group = null;
                    break;

                default:
                    // Logs each stray character before the opening bracket and carries on;
                    // characters between groups are dropped silently.
                    if (!started)
                        GameDebug.LogError("ParseArrayStringString error, has same char before start.");
                    else if (group != null)
                        item[length++] = c;
                    break;
            }
        }
    }

    private static List<T> ParseVectors<T>(string? text, Func<Vector4, T> convert)
    {
        var vectors = new List<T>();
        var groups = ParseArrayStringStringPool(text, true);
        foreach (var group in groups)
        {
            var vector = Vector4.Zero;
            // Numbers beyond the fourth are ignored, and missing ones keep the 0 set above.
            for (var i = 0; i < Math.Min(group.Count, 4); i++)
                vector[i] = ParseI(group[i]);
            vectors.Add(convert(vector));
        }
        FreeDualList(groups);
        return vectors;
    }

    /// <summary>
    /// Null counts as empty text and gives no matches. Blanks are removed first because the pattern
    /// allows none.
    /// </summary>
    private static MatchCollection MatchPairs(string? text) => Pair().Matches((text ?? "").Replace(" ", ""));

    [GeneratedRegex(@"\{([0-9]+),([0-9]+)\}")]
    private static partial Regex Pair();
}
