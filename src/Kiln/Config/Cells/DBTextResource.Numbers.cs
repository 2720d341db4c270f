/*
 * Converts single cell texts to numbers and booleans, and serves as the base for the list and
 * group parsers. Numbers are parsed with the invariant culture, so a table reads the same on a
 * machine whose locale writes decimals with a comma. Choose a form by how bad data should surface:
 * as a default value or as an exception.
 */
using System.Globalization;

namespace zr;

/// <remarks>
/// Numbers. The forms that end in "_s" (and ParseUI, ParseI) give a default for empty or malformed text,
/// the others give 0 for empty text and fail for malformed text.
/// </remarks>
public partial class DBTextResource
{
    public static uint ParseUI(string? text) => ParseUI_s(text, 0);

    /// <summary>
    /// Out-of-range text counts as malformed too: -1 or 4294967296 gives uiDefault.
    /// </summary>
    public static uint ParseUI_s(string? text, uint uiDefault) =>
        uint.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : uiDefault;

    public static int ParseI(string? text) => ParseI_s(text, 0);

    /// <summary>
    /// Spaces around the number and a leading sign are accepted, but a decimal point isn't: 1.5
    /// gives iDefault.
    /// </summary>
    public static int ParseI_s(string? text, int iDefault) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : iDefault;

    /// <summary>
    /// Null and empty text give 0, but a text of blanks throws, as does a number out of range.
    /// </summary>
    public static ulong ParseUL(string? text) =>
        string.IsNullOrEmpty(text) ? 0 : ulong.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static ulong ParseUL_s(string? text, ulong iDefault) =>
        ulong.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : iDefault;

    public static long ParseL(string? text) =>
        string.IsNullOrEmpty(text) ? 0 : long.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static long ParseL_s(string? text, long iDefault) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : iDefault;

    /// <summary>
    /// Accepts exponents such as 1e3 but no group separators, so 1,5 throws.
    /// </summary>
    public static float ParseF(string? text) =>
        string.IsNullOrEmpty(text) ? 0 : float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>
    /// The default replaces the 0 that TryParseF leaves in value on failure.
    /// </summary>
    public static float ParseF_s(string? text, float fDefault) => TryParseF(text, out var value) ? value : fDefault;

    /// <summary>
    /// Takes 0 to 255; 256 throws an OverflowException.
    /// </summary>
    public static byte ParseBT(string? text) =>
        string.IsNullOrEmpty(text) ? (byte)0 : byte.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>
    /// Here 256 gives btDefault instead of being cut to 0.
    /// </summary>
    public static byte ParseBT_s(string? text, byte btDefault) =>
        byte.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : btDefault;

    /// <summary>
    /// Takes -128 to 127 and throws outside that range.
    /// </summary>
    public static sbyte ParseSBT(string? text) =>
        string.IsNullOrEmpty(text) ? (sbyte)0 : sbyte.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static ushort ParseUS(string? text) =>
        string.IsNullOrEmpty(text) ? (ushort)0 : ushort.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static ushort ParseUS_s(string? text, ushort usDefault) =>
        ushort.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : usDefault;

    public static short ParseS(string? text) =>
        string.IsNullOrEmpty(text) ? (short)0 : short.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static short ParseS_s(string? text, short sDefault) =>
        short.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : sDefault;

    /// <summary>
    /// Accepts only true and false, in any letter case; 1 throws a FormatException.
    /// </summary>
    public static bool ParseB(string? text) => !string.IsNullOrEmpty(text) && bool.Parse(text);

    /// <summary>
    /// Text such as 1 or 0 isn't a boolean here and gives bDefault.
    /// </summary>
    public static bool ParseB_s(string? text, bool bDefault) => bool.TryParse(text, out var value) ? value : bDefault;

    /// <summary>Gives 0 for a text that is not a number.</summary>
    internal static bool TryParseF(string? text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
