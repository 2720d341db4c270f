namespace zr;

/// <summary>Chooses the row of a table that fits a window and its parameter.</summary>
internal static class WindowRows
{
    /// <summary>The first row for this very parameter, else the first without a parameter; null if there is neither.</summary>
    public static T? Choose<T>(List<T> rows, string window, string? param, Func<T, string> windowOf, Func<T, string> paramOf)
        where T : class
    {
        T? any = null;
        foreach (var row in rows)
        {
            if (windowOf(row) != window)
                continue;
            if (paramOf(row) == (param ?? ""))
                return row;
            if (paramOf(row).Length == 0)
                any ??= row;
        }
        return any;
    }
}
