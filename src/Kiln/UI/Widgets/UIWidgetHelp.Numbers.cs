using System.Globalization;

namespace zr.ui;

/// <summary>Writes large numbers as short texts, in the units of the player's language.</summary>
/// <remarks>The four GetLargeNumberString methods differ in their limits and decimals; callers rely on that.</remarks>
public partial class UIWidgetHelp
{
    private const ulong Thousand = 1_000;
    private const ulong Million = 1_000_000;
    private const ulong Billion = 1_000_000_000;
    private const ulong TenThousand = 10_000;
    private const ulong HundredMillion = 100_000_000;

    /// <summary>Shortens from 10,000 on; no trailing zeros.</summary>
    public static string GetLargeNumberString(ulong number, uint decimalPlaces = 1) =>
        number < 10_000 ? Plain(number) : Short(number, 99_999_999, Pattern('#', decimalPlaces));

    /// <summary>Shortens from 100,000 on; keeps trailing zeros.</summary>
    public static string GetLargeNumberString2(ulong number, uint decimalPlaces = 1) =>
        number < 100_000 ? Plain(number) : Short(number, 99_999_998, Pattern('0', decimalPlaces));

    /// <summary>Shortens from 100,000 on; no trailing zeros.</summary>
    public static string GetLargeNumberString3(ulong number, uint decimalPlaces = 1) =>
        number < 100_000 ? Plain(number) : Short(number, 99_999_999, Pattern('#', decimalPlaces));

    /// <summary>Shortens from 100,000 on; cuts decimals without rounding.</summary>
    public static string GetLargeNumberString4(ulong number, uint decimalPlaces = 1)
    {
        if (number < 100_000)
            return Plain(number);
        var (value, unit) = Divide(number, 999_999_998);
        return ConvertToDecimal(value.ToString("G15", CultureInfo.InvariantCulture), decimalPlaces) + unit;
    }

    /// <summary>Cuts a number's decimals or adds zeros; the point stays even if there are none.</summary>
    public static string ConvertToDecimal(string str, uint decimalPlaces = 1)
    {
        var point = str.IndexOf('.');
        if (point < 0)
            (str, point) = (str + ".", str.Length);
        var length = point + 1 + (int)decimalPlaces;
        return str.Length >= length ? str[..length] : str.PadRight(length, '0');
    }

    /// <summary>Whether numbers have units of ten thousand: in some languages, and where the other unit has no text.</summary>
    /// <param name="unless">Key of the other unit's text.</param>
    internal static bool CountsInTenThousands(string unless) =>
        Const.Language is LanguageType.SIMPLE_CHINESE or LanguageType.TRADITIONAL_CHINESE or LanguageType.KOREAN || !DBConstText.HasText(unless);

    private static string Plain(ulong number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Limits the decimals to 255, more than any number has.</summary>
    private static string Pattern(char digit, uint decimalPlaces) => "0." + new string(digit, byte.CreateSaturating(decimalPlaces));

    private static string Short(ulong number, ulong mostInTenThousands, string pattern)
    {
        var (value, unit) = Divide(number, mostInTenThousands);
        // Converts fifteen exact digits to decimal, so that halves are rounded up as on paper.
        var exact = decimal.Parse(value.ToString("G15", CultureInfo.InvariantCulture), NumberStyles.Float, CultureInfo.InvariantCulture);
        return exact.ToString(pattern, CultureInfo.InvariantCulture) + unit;
    }

    private static (double Value, string Unit) Divide(ulong number, ulong mostInTenThousands)
    {
        var (size, unit) = number switch
        {
            >= Billion => (Billion, "NUMBER_BILLIONS"),
            >= Million => (Million, "NUMBER_MILLIONS"),
            _ => (Thousand, "NUMBER_THOUSANDS"),
        };
        if (CountsInTenThousands(unless: unit))
            (size, unit) = number > mostInTenThousands ? (HundredMillion, "HANG_YI") : (TenThousand, "TEN_THOUSAND");
        return (number / (double)size, TextHelper.GetConstText(unit));
    }
}
