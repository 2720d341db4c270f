/*
 * Decides whether the text of a cell fits its column type, and words the expectation for an error
 * message if not. Mistake picks the check by type; list types share IsList, which takes the check
 * for one item, while groups have their own scans because their commas also stand inside braces.
 */
using System.Globalization;

namespace Packer.Tables;

/// <summary>Checks a cell against the type of its column.</summary>
public static class CellCheck
{
    /// <returns>Null for a good cell, otherwise what the cell should have been.</returns>
    public static string? Mistake(ColumnType type, string cell)
    {
        // Empty cells pass for every type.
        if (cell.Length == 0)
            return null;

        return type switch
        {
            ColumnType.Int when !IsInt(cell) => "a whole number of 32 bits",
            ColumnType.Long when !long.TryParse(cell, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _) => "a whole number",
            ColumnType.Float when !IsFloat(cell) => "a decimal number",
            ColumnType.Flag when cell is not ("0" or "1") => "0 or 1",
            ColumnType.List when !IsList(cell, IsInt) => "a list of whole numbers such as [1,2,3]",
            ColumnType.Texts when !IsList(cell, item => item.Length > 0) => "a list of texts such as [a,b]",
            ColumnType.Floats when !IsList(cell, IsFloat) => "decimal numbers such as [1.5,0,-2]",
            ColumnType.Group when !IsGroup(cell) => "a group such as {1,2}",
            ColumnType.Groups when !IsGroups(cell) => "a list of groups such as [{1,2},{3,4}]",
            _ => null,
        };
    }

    /// <summary>
    /// Accepts signed and unsigned values, from -2147483648 to 4294967295; parsing as long first
    /// makes room for both.
    /// </summary>
    private static bool IsInt(string text) =>
        long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
        && value is >= int.MinValue and <= uint.MaxValue;

    private static bool IsFloat(string text) =>
        float.TryParse(text, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out _);

    private static bool IsList(string cell, Func<string, bool> isItem)
    {
        if (cell is not ['[', .. var inner, ']'])
            return false;
        // "[]" is a good list, but "[1,,2]" is not: the split yields an empty item, which the item
        // checks refuse.
        return inner.Length == 0 || inner.Split(',').All(isItem);
    }

    /// <summary>
    /// Just the outer braces may occur; what stands between them is not checked further.
    /// </summary>
    private static bool IsGroup(string cell) => cell is ['{', .. var inner, '}'] && !inner.AsSpan().ContainsAny('{', '}');

    /// <summary>Only groups and commas may stand between the brackets: a lost brace shifts every value after it.</summary>
    private static bool IsGroups(string cell)
    {
        if (cell is not ['[', .. var inner, ']'])
            return false;

        // True where a group must start, false where a comma must follow. For "[{1,2},{3,4}]" it
        // goes false after "2}", true at the comma and false again at the end.
        var expectGroup = true;
        for (var at = 0; at < inner.Length; at++)
        {
            if (!expectGroup && inner[at] == ',')
            {
                expectGroup = true;
                continue;
            }
            if (!expectGroup || inner[at] != '{')
                return false;

            var end = inner.IndexOf('}', at);
            // A second opening brace before the closing one means that a brace was lost, as in
            // "{1,{2}".
            if (end < 0 || inner.IndexOf('{', at + 1, end - at - 1) >= 0)
                return false;
            at = end;
            expectGroup = false;
        }
        // A trailing comma, as in "[{1,2},]", leaves a group expected and fails.
        return inner.Length == 0 || !expectGroup;
    }
}
