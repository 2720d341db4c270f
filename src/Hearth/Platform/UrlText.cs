using System.Text;

namespace Hearth;

/// <summary>Escapes texts for addresses and forms, and unescapes them.</summary>
public static class UrlText
{
    private const string Reserved = "@&;:<>=?\"'/\\!#%+$,{}|^[]`";

    /// <summary>Turns blanks into "+", and control, reserved and non-ASCII bytes into "%" and two lower-case hexadecimal digits.</summary>
    public static string Escape(string text)
    {
        var escaped = new StringBuilder(text.Length + 16);
        foreach (var b in Encoding.UTF8.GetBytes(text))
        {
            if (b == ' ')
                escaped.Append('+');
            else if (b is < 32 or > 126 || Reserved.Contains((char)b))
                escaped.Append('%').Append(b.ToString("x2"));
            else
                escaped.Append((char)b);
        }
        return escaped.ToString();
    }

    /// <summary>Reverses <see cref="Escape"/>; a "%" without two hexadecimal digits stays.</summary>
    public static string Unescape(string text)
    {
        var bytes = new List<byte>(text.Length);
        var source = Encoding.UTF8.GetBytes(text);
        for (var i = 0; i < source.Length; i++)
        {
            if (source[i] == '+')
            {
                bytes.Add((byte)' ');
            }
            else if (source[i] == '%' && i + 2 < source.Length
                && char.IsAsciiHexDigit((char)source[i + 1]) && char.IsAsciiHexDigit((char)source[i + 2]))
            {
                bytes.Add(Convert.ToByte(Encoding.ASCII.GetString(source, i + 1, 2), 16));
                i += 2;
            }
            else
            {
                bytes.Add(source[i]);
            }
        }
        return Encoding.UTF8.GetString(bytes.ToArray());
    }

    /// <summary>Prepares an address for sending: cuts off the fragment and outer blanks, escapes only inner blanks,
    /// control and non-ASCII characters, and keeps the rest byte for byte.</summary>
    internal static Uri ToUri(string address)
    {
        var clean = new StringBuilder(address.Length + 16);
        foreach (var b in Encoding.UTF8.GetBytes(address.Split('#')[0].Trim()))
        {
            if (b is <= 32 or >= 127)
                clean.Append('%').Append(b.ToString("x2"));
            else
                clean.Append((char)b);
        }
        return new Uri(clean.ToString(), new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true });
    }
}
