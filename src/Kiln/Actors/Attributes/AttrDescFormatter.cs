using System.Globalization;
using System.Text.RegularExpressions;
using Hearth;

namespace zr;

/// <summary>Formats numbers and ranges like [10-25] as tenths, where a text uses the format "%".</summary>
[ScriptVisible]
public partial class AttrDescFormatter : IFormatProvider, ICustomFormatter
{
    [GeneratedRegex(@"\[(\d+)\-(\d+)\]")]
    private static partial Regex Range { get; }

    public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : null;

    /// <summary>Returns null for another provider, which leaves the argument to the default formatting.</summary>
    public string Format(string? format, object? arg, IFormatProvider? formatProvider)
    {
        if (formatProvider != this)
            return null!;

        var text = arg?.ToString() ?? "";
        if (format != "%")
            return text;
        if (uint.TryParse(text, out var number))
            return (number / 10f).ToString("0.0", CultureInfo.InvariantCulture);

        var range = Range.Match(text).Groups;
        return uint.TryParse(range[1].Value, out var from) && uint.TryParse(range[2].Value, out var to)
            ? string.Create(CultureInfo.InvariantCulture, $"[{from / 10f}-{to / 10f}]")
            : text;
    }
}
