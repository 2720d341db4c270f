/*
 * Converts colours from and to text. TryParse passes text after "#" to TryParseHex and compares
 * anything else, case-sensitively, with a fixed list of names. ToHex writes no "#", so its result
 * is read back by TryParseHex.
 */
using System.Globalization;

namespace Hearth;

public partial record struct Color
{
    /// <summary>Reads "#rgb", "#rrggbb", "#rrggbbaa" or a common colour name.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        if (text.Length > 0 && text[0] == '#')
            return TryParseHex(text[1..], out color);
        Color32? named = text switch
        {
            "red" => new(255, 0, 0),
            "green" => new(0, 128, 0),
            "blue" => new(0, 0, 255),
            "yellow" => new(255, 235, 4),
            "orange" => new(255, 165, 0),
            "white" => new(255, 255, 255),
            "black" => new(0, 0, 0),
            "grey" or "gray" => new(128, 128, 128),
            "cyan" => new(0, 255, 255),
            "magenta" => new(255, 0, 255),
            "purple" => new(128, 0, 128),
            "brown" => new(165, 42, 42),
            "silver" => new(192, 192, 192),
            _ => null,
        };
        // An unknown name gives transparent black, because default skips the constructor's alpha
        // of 255.
        color = named ?? default(Color32);
        return named is not null;
    }

    /// <summary>Reads 3, 6 or 8 hexadecimal digits.</summary>
    public static bool TryParseHex(ReadOnlySpan<char> digits, out Color color)
    {
        color = default;
        // The specifier admits no sign, space or "0x", and eight digits just fill the uint.
        if (digits.Length is not (3 or 6 or 8) ||
            !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        // Doubles each digit: f80 becomes ff8800.
        if (digits.Length == 3)
            value = (value >> 8) * 0x110000 | (value >> 4 & 15) * 0x1100 | (value & 15) * 0x11;
        // Without alpha digits, the colour moves up a byte and becomes opaque: ff8800 turns into
        // ff8800ff.
        if (digits.Length != 8)
            value = value << 8 | 255;
        color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    /// <summary>Writes eight hexadecimal digits, red to alpha, without "#".</summary>
    public readonly string ToHex()
    {
        // The conversion clamps and rounds each channel, so 0.5 becomes 128, written "80".
        Color32 c = this;
        return $"{c.R:X2}{c.G:X2}{c.B:X2}{c.A:X2}";
    }
}
