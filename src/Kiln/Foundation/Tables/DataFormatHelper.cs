namespace Utils;

/// <summary>Reads id lists such as [1,2,3] or {4,5} from table cells.</summary>
public static class DataFormatHelper
{
    /// <summary>Appends the ids of a list in either kind of bracket; 0 and anything that is not a number is skipped.</summary>
    public static void DBRawStringReplaceBracketToIds(string? rawString, List<uint>? ids) => AddIds(rawString, "[]{}", ids);

    /// <summary>Appends the ids of a list in braces.</summary>
    public static void DBRawStringReplaceBraceToIds(string? rawString, List<uint>? ids) => AddIds(rawString, "{}", ids);

    private static void AddIds(string? raw, string brackets, List<uint>? ids)
    {
        if (ids == null || string.IsNullOrEmpty(raw))
            return;

        foreach (var part in string.Concat(raw.Where(c => !brackets.Contains(c))).Split(','))
        {
            if (zr.DBTextResource.TryUint(part, out var id) && id != 0)
                ids.Add(id);
        }
    }
}
