using System.Globalization;

namespace zr;

/// <summary>Reads the id that an event carries; scripts send it as any kind of number or as text.</summary>
internal static class EventIds
{
    /// <summary>0 if the event carries no id.</summary>
    public static uint AsId(this CEventBaseArgs? args) =>
        uint.TryParse(Convert.ToString(args?.arg, CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var id) ? id : 0;
}
