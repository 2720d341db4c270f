using System.Globalization;

/// <summary>Object names for numbers. Those from 0 on are created only once, so that scrolling allocates none.</summary>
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
