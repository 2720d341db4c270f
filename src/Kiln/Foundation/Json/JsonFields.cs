using Newtonsoft.Json.Linq;
using zr;

namespace Kiln;

/// <summary>Fields of objects from outside, which may be missing and write numbers as texts.</summary>
internal static class JsonFields
{
    /// <summary>Empty when missing.</summary>
    public static string Text(this JObject record, string key) => record[key]?.ToString() ?? "";

    /// <summary>0 when missing or no number.</summary>
    public static int Int(this JObject record, string key) => DBTextResource.ParseI(record.Text(key));

    /// <inheritdoc cref="Int"/>
    public static uint Uint(this JObject record, string key) => DBTextResource.ParseUI(record.Text(key));

    /// <inheritdoc cref="Int"/>
    public static long Long(this JObject record, string key) => DBTextResource.ParseL_s(record.Text(key), 0);
}
