/*
 * Turns a data asset into JSON by walking its stored fields, as the counterpart of StoredReader.
 * Write puts the class name around the fields, ToJson collects the fields of one object, and
 * ToNode converts each value, calling ToJson again for nested records.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;

namespace Hearth;

/// <summary>Writes data assets as the JSON that bundles carry, for tools.</summary>
public static class StoredWriter
{
    /// <summary>Writes { "Class": { fields } }, without empty fields.</summary>
    public static byte[] Write(DataAsset asset) =>
        System.Text.Encoding.UTF8.GetBytes(new JsonObject { [asset.GetType().FullName!] = ToJson(asset) }.ToJsonString());

    private static JsonObject ToJson(object owner)
    {
        var json = new JsonObject();
        foreach (var field in StoredFields.Of(owner.GetType()).All)
        {
            // Null, empty texts and empty lists are left out; zero and false are written.
            if (field.Get(owner) is { } value and not "" and not IList { Count: 0 })
                json[field.Name] = ToNode(value);
        }
        return json;
    }

    /// <summary>
    /// The order of cases matters: without the EngineObject case, the last one would write a
    /// referenced asset as a record. Numbers use the invariant culture, because JSON allows no
    /// decimal comma.
    /// </summary>
    private static JsonNode? ToNode(object? value) => value switch
    {
        null => null,
        bool flag => flag,
        string text => text,
        Enum name => name.ToString(),
        IList list => new JsonArray([.. list.Cast<object?>().Select(ToNode)]),
        Vector2 v => new JsonArray(v.X, v.Y),
        Vector3 v => new JsonArray(v.X, v.Y, v.Z),
        Vector4 v => new JsonArray(v.X, v.Y, v.Z, v.W),
        Quaternion q => new JsonArray(q.X, q.Y, q.Z, q.W),
        Color c => new JsonArray(c.R, c.G, c.B, c.A),
        IFormattable number when value.GetType().IsPrimitive => JsonNode.Parse(number.ToString(null, CultureInfo.InvariantCulture)),
        EngineObject => throw new NotSupportedException("a tool names other assets by their path"),
        _ => ToJson(value),
    };
}
