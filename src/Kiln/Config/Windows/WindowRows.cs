namespace zr;

/// <summary>Rows that apply to a window, for one value of its parameter or for any.</summary>
internal static class WindowRows
{
    /// <summary>The first row of that very parameter, else the first without one; null when there is neither.</summary>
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
