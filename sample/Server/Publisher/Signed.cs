using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kiln.Sample.Server;

/// <summary>Reads what clients send to the publisher, and checks their signatures.</summary>
internal static class Signed
{
    public static string Digest(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Without a secret, nothing counts as signed.</summary>
    public static bool IsSigned(this HttpRequest request, string text, string secret) => secret.Length > 0
        && CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(request.Query["sign"].ToString()), Encoding.UTF8.GetBytes(Digest(text + secret)));

    public static async Task<string> ReadText(this HttpRequest request)
    {
        using var reader = new StreamReader(request.Body);
        return await reader.ReadToEndAsync();
    }

    /// <summary>Null if the text is not JSON.</summary>
    public static JToken? Parse(string json)
    {
        try
        {
            return JToken.Parse(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Empty if the member is missing, or the record is not an object.</summary>
    public static string Text(this JToken? record, string name) => (record as JObject)?[name]?.ToString() ?? "";
}
