using System.Globalization;

namespace zr.ui;

/// <summary>Large numbers as short texts, in the units in which the player's language counts.</summary>
/// <remarks>Each of the four has its own limits and its own way with decimals; callers rely on that.</remarks>
public partial class UIWidgetHelp
{
    private const ulong Thousand = 1_000;
    private const ulong Million = 1_000_000;
    private const ulong Billion = 1_000_000_000;
    private const ulong TenThousand = 10_000;
    private const ulong HundredMillion = 100_000_000;

    /// <summary>Short from 10,000 on; no zeros at the end.</summary>
    public static string GetLargeNumberString(ulong number, uint decimalPlaces = 1) =>
        number < 10_000 ? Plain(number) : Short(number, 99_999_999, Pattern('#', decimalPlaces));

    /// <summary>Short from 100,000 on; always that many decimals.</summary>
    public static string GetLargeNumberString2(ulong number, uint decimalPlaces = 1) =>
        number < 100_000 ? Plain(number) : Short(number, 99_999_998, Pattern('0', decimalPlaces));

    /// <summary>Short from 100,000 on; no zeros at the end.</summary>
    public static string GetLargeNumberString3(ulong number, uint decimalPlaces = 1) =>
        number < 100_000 ? Plain(number) : Short(number, 99_999_999, Pattern('#', decimalPlaces));

    /// <summary>Short from 100,000 on; decimals are cut, not rounded.</summary>
    public static string GetLargeNumberString4(ulong number, uint decimalPlaces = 1)
    {
        if (number < 100_000)
            return Plain(number);
        var (value, unit) = Divide(number, 999_999_998);
        return ConvertToDecimal(value.ToString("G15", CultureInfo.InvariantCulture), decimalPlaces) + unit;
    }

    /// <summary>Cuts or fills the decimals of a number; the point stays also without any.</summary>
    public static string ConvertToDecimal(string str, uint decimalPlaces = 1)
    {
        var point = str.IndexOf('.');
        if (point < 0)
            (str, point) = (str + ".", str.Length);
        var length = point + 1 + (int)decimalPlaces;
        return str.Length >= length ? str[..length] : str.PadRight(length, '0');
    }

    private static string Plain(ulong number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>No number has more decimals to show than a byte can count.</summary>
    private static string Pattern(char digit, uint decimalPlaces) => "0." + new string(digit, byte.CreateSaturating(decimalPlaces));

    private static string Short(ulong number, ulong mostInTenThousands, string pattern)
    {
        var (value, unit) = Divide(number, mostInTenThousands);
        // Fifteen digits are exact in decimal, so that halves are rounded up as on paper.
        var exact = decimal.Parse(value.ToString("G15", CultureInfo.InvariantCulture), NumberStyles.Float, CultureInfo.InvariantCulture);
        return exact.ToString(pattern, CultureInfo.InvariantCulture) + unit;
    }

    private static (double Value, string Unit) Divide(ulong number, ulong mostInTenThousands)
    {
        var (size, unit) = Const.Language is LanguageType.SIMPLE_CHINESE or LanguageType.TRADITIONAL_CHINESE or LanguageType.KOREAN
            ? number > mostInTenThousands ? (HundredMillion, "HANG_YI") : (TenThousand, "TEN_THOUSAND")
            : number switch
            {
                >= Billion => (Billion, "NUMBER_BILLIONS"),
                >= Million => (Million, "NUMBER_MILLIONS"),
                _ => (Thousand, "NUMBER_THOUSANDS"),
            };
        return (number / (double)size, TextHelper.GetConstText(unit));
    }
}
