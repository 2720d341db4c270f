using System.Text;

namespace Utils;

/// <summary>Measures a name by its UTF-8 characters, and decodes the bytes of text files.</summary>
public class Utf8Parse(string str)
{
    private static readonly OneByteParse _oneByte = new();
    private static readonly TwoByteParse _twoBytes = new();
    private static readonly ThreeByteParse _threeBytes = new();
    private static readonly FourByteParse _fourBytes = new();

    private readonly Context _context = new(Encoding.UTF8.GetBytes(str));

    /// <summary>Counts 0.7 for an ASCII character and 1 for any other. Works only once: a second call gives 0.</summary>
    public float GetWordLenByRule()
    {
        var length = 0f;
        while (_context.Rest is [var first, ..] && ParserOf(first) is { } parser)
        {
            length += parser == _oneByte ? 0.7f : 1f;
            parser.Interprete(_context);
        }

        return length;
    }

    /// <summary>A leading byte-order mark is skipped.</summary>
    public static string BinToUtf8(byte[] total) => zr.CommonTool.BytesToUtf8(total);

    private static ParseBase? ParserOf(byte first) => first switch
    {
        < 0x80 => _oneByte,
        < 0xC0 => null,
        < 0xE0 => _twoBytes,
        < 0xF0 => _threeBytes,
        _ => _fourBytes,
    };
}

/// <summary>A cursor over the bytes of a text.</summary>
public class Context(byte[] sentence)
{
    public int ParseIndex { get; private set; }

    public ReadOnlySpan<byte> Rest => sentence.AsSpan(ParseIndex);

    public void Advance(int bytes) => ParseIndex = Math.Min(ParseIndex + bytes, sentence.Length);
}

/// <summary>Steps over one character of a certain number of bytes.</summary>
public class ParseBase
{
    public virtual int GetByteNum() => 0;

    public void Interprete(Context c) => c.Advance(GetByteNum());
}

/// <summary>Steps over a character of ASCII.</summary>
public class OneByteParse : ParseBase
{
    public override int GetByteNum() => 1;
}

/// <summary>Steps over a character such as an accented, Greek or Cyrillic letter.</summary>
public class TwoByteParse : ParseBase
{
    public override int GetByteNum() => 2;
}

/// <summary>Steps over a character such as a Chinese or Korean one.</summary>
public class ThreeByteParse : ParseBase
{
    public override int GetByteNum() => 3;
}

/// <summary>Steps over a character beyond the basic plane, as most emoji are.</summary>
public class FourByteParse : ParseBase
{
    public override int GetByteNum() => 4;
}
