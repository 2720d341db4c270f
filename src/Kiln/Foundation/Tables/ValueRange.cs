namespace zr;

/// <summary>A range of numbers that excludes its upper end.</summary>
public class ValueRange(uint min, uint max)
{
    public static readonly ValueRange Default = new(0, 0);

    public uint Min { get; } = min;
    public uint Max { get; } = max;

    public bool IsInRange(uint v) => Min <= v && v < Max;

    /// <summary>Reads two table cells, each of which may say "infinity".</summary>
    public static ValueRange FromString(string minstr, string maxstr) => new(Parse(minstr), Parse(maxstr));

    private static uint Parse(string text) => text == "infinity" ? uint.MaxValue : DBTextResource.ParseUI(text);
}
