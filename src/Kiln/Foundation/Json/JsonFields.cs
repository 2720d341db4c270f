using Newtonsoft.Json.Linq;
using zr;

namespace Kiln;

/// <summary>Reads fields of objects from outside, which may be missing or hold numbers as texts.</summary>
internal static class JsonFields
{
    /// <summary>Empty if missing.</summary>
    public static string Text(this JObject record, string key) => record[key]?.ToString() ?? "";

    /// <summary>0 if missing or not a number.</summary>
    public static int Int(this JObject record, string key) => DBTextResource.ParseI(record.Text(key));

    /// <inheritdoc cref="Int"/>
    public static uint Uint(this JObject record, string key) => DBTextResource.ParseUI(record.Text(key));

    /// <inheritdoc cref="Int"/>
    public static long Long(this JObject record, string key) => DBTextResource.ParseL_s(record.Text(key), 0);
}
