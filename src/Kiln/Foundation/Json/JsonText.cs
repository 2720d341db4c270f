using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kiln;

/// <summary>Reads JSON from outside; a damaged text or another kind of value gives null.</summary>
public static class JsonText
{
    /// <summary>Decision trees are deeper than the library's own limit; without any limit, a text could overflow the stack.</summary>
    private const int MostLevels = 1000;

    private static readonly JsonLoadSettings _valuesOnly = new() { LineInfoHandling = LineInfoHandling.Ignore };

    public static JObject? ParseObject(string? text) => Parse(text) as JObject;

    public static JArray? ParseArray(string? text) => Parse(text) as JArray;

    public static JToken? Parse([StringSyntax(StringSyntaxAttribute.Json)] string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;

        try
        {
            // Texts that look like dates stay texts. Unlike the serializer, this reader notices a text that is cut off.
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None, MaxDepth = MostLevels };
            var value = JToken.Load(reader, _valuesOnly);
            while (reader.Read())
            {
                // Throws at anything but a comment.
            }
            return value;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
