/*
 * Builds a material from a JSON object in which only "shader" is required. Create applies the
 * queue if present, then hands each value to Set, which picks the setter by the JSON kind. An
 * unknown shader or kind of value is reported, and reading goes on with the rest.
 */
using System.Text.Json;

namespace Hearth;

/// <summary>Reads materials from bundles: { "shader": name, "queue": 3000, "values": {
/// "_Color": "#C7633B", "_MainTex": reference } }.</summary>
internal sealed class MaterialFormat : JsonFormat<Material>
{
    public override AssetKind Kind => AssetKind.Material;

    protected override Material Create(JsonDocument decoded, IAssetReferences references)
    {
        using (decoded)
        {
            var json = decoded.RootElement;
            var shaderName = json.GetProperty("shader").GetString()!;
            var material = new Material(shaderName);
            // The material is still filled and returned; its values take effect if it is given a
            // shader later.
            if (material.Shader is null)
                references.Report($"there is no shader \"{shaderName}\"");
            // Without an entry, RenderQueue keeps following the shader's own queue.
            if (json.TryGetProperty("queue", out var queue))
                material.RenderQueue = queue.GetInt32();
            if (json.TryGetProperty("values", out var values))
            {
                foreach (var value in values.EnumerateObject())
                    Set(material, value, references);
            }
            return material;
        }
    }

    /// <summary>Sets one value; a text that is not a colour names a texture.</summary>
    private static void Set(Material material, JsonProperty value, IAssetReferences references)
    {
        switch (value.Value.ValueKind)
        {
            case JsonValueKind.Number: material.SetFloat(value.Name, value.Value.GetSingle()); break;
            case JsonValueKind.Array: material.SetVector(value.Name, StoredValues.ReadVector4(value.Value)); break;
            // Must stay ahead of the plain string case: "#C7633B" becomes a colour, and only text
            // that fails to parse is looked up as a texture.
            case JsonValueKind.String when Color.TryParse(value.Value.GetString(), out var color):
                material.SetColor(value.Name, color);
                break;
            case JsonValueKind.String:
                material.SetTexture(value.Name, references.Find<Texture>(value.Value.GetString()!));
                break;
            default: references.Report($"the value of {value.Name} is of no known kind"); break;
        }
    }
}
