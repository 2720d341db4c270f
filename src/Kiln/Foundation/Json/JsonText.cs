using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kiln;

/// <summary>Reads JSON that comes from outside: what is damaged or of another kind gives none.</summary>
public static class JsonText
{
    /// <summary>Texts that look like dates stay texts.</summary>
    private static readonly JsonSerializerSettings _asWritten = new() { DateParseHandling = DateParseHandling.None };

    public static JObject? ParseObject(string? text) => Parse(text) as JObject;

    public static JArray? ParseArray(string? text) => Parse(text) as JArray;

    public static JToken? Parse([StringSyntax(StringSyntaxAttribute.Json)] string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;

        try
        {
            return JsonConvert.DeserializeObject<JToken>(text, _asWritten);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
