using System.Globalization;

namespace zr;

/// <summary>The unit of an attribute's value.</summary>
internal enum AttributeShowType
{
    Whole = 0,
    TenThousandths = 1,

    /// <summary>Hundredths of a percent.</summary>
    Percent = 2,
}

internal static class AttributeShowTypes
{
    /// <summary>The value as shown, with at most two decimals; null for a type that is not shown.</summary>
    public static string? Format(this AttributeShowType type, long value) => type switch
    {
        AttributeShowType.Whole => value.ToString(CultureInfo.InvariantCulture),
        AttributeShowType.TenThousandths => (value / 10000f).ToString("0.##", CultureInfo.InvariantCulture),
        AttributeShowType.Percent => (value / 100f).ToString("0.##", CultureInfo.InvariantCulture) + "%",
        _ => null,
    };
}
