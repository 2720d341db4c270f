using System.Globalization;

/// <summary>Numbers as names of objects, each made once, so that scrolling makes none.</summary>
internal static class CellNames
{
    private static readonly List<string> s_names = [];

    public static string Of(int index)
    {
        Prepare(index + 1);
        return s_names[index];
    }

    public static void Prepare(int count)
    {
        while (s_names.Count < count)
            s_names.Add(s_names.Count.ToString(CultureInfo.InvariantCulture));
    }
}
