using System.Globalization;

namespace zr;

/// <summary>Reads the id that an event carries; scripts send it as any kind of number or as text.</summary>
internal static class EventIds
{
    /// <summary>The id that an event carries; 0 if it carries none.</summary>
    public static uint AsId(this CEventBaseArgs? args) =>
        uint.TryParse(Convert.ToString(args?.arg, CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var id) ? id : 0;
}
