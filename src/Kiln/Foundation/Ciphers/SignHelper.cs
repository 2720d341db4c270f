/*
 * Turns a query into a digest that does not depend on the order of its parameters. The sign method
 * splits the query into a map, joins the pairs again in key order without the excluded ones,
 * appends the key and takes the MD5. Values are used as they stand in the query, with no URL
 * decoding.
 */
using System.Text;

namespace zr;

/// <summary>Signs the query of a request with a shared key.</summary>
public static class SignHelper
{
    public static string sign(string urlParam, string sign, IReadOnlyCollection<string>? paramExcluded)
    {
        // Empty and "0" values stay in the signed text; only the keys in paramExcluded and empty
        // keys drop out.
        var sorted = GenerateSortedParamString(GetParameterMap(urlParam), "=", "&", paramExcluded, false, false);
        return CommonTool.GetMD5(sorted + "&" + sign);
    }

    /// <summary>Throws on a pair without "=" and on a repeated key.</summary>
    public static Dictionary<string, string?> GetParameterMap(string request)
    {
        var map = new Dictionary<string, string?>();
        foreach (var pair in request.Split('&'))
        {
            // Only the first "=" separates: a Base64 value may end with some.
            var at = pair.IndexOf('=');
            // An empty request also ends here, because Split returns one empty string for it.
            if (at < 0)
                throw new FormatException("a query parameter has no value");
            map.Add(pair[..at], pair[(at + 1)..]);
        }

        return map;
    }

    public static string GenerateSortedParamString(
        IReadOnlyDictionary<string, string?>? param,
        string? keyValConnectChar,
        string? paramSplitChar,
        IReadOnlyCollection<string>? paramExcluded,
        bool emptyExcluded,
        bool zeroExcluded)
    {
        var text = new StringBuilder();
        // Ordinal order is the same under every culture: "B" sorts before "a".
        foreach (var (key, value) in (param ?? new Dictionary<string, string?>()).OrderBy(p => p.Key, StringComparer.Ordinal))
        {
            if (key.Length == 0 || paramExcluded?.Contains(key) == true)
                continue;
            if (emptyExcluded && string.IsNullOrEmpty(value) || zeroExcluded && value == "0")
                continue;

            // Tests the text, not the position, so that skipped pairs leave no stray separator.
            if (text.Length > 0)
                text.Append(paramSplitChar);
            text.Append(key).Append(keyValConnectChar).Append(value);
        }

        return text.ToString();
    }
}
