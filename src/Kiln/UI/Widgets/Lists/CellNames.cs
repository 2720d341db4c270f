using System.Globalization;

/// <summary>Numbers as names of objects, each made once, so that scrolling makes none.</summary>
internal static class CellNames
{
    private static readonly List<string> _names = [];

    public static string Of(int index)
    {
        if (index < 0)
            return index.ToString(CultureInfo.InvariantCulture);
        Prepare(index + 1);
        return _names[index];
    }

    public static void Prepare(int count)
    {
        while (_names.Count < count)
            _names.Add(_names.Count.ToString(CultureInfo.InvariantCulture));
    }
}
