/*
 * Checks the names of a material's values against its shader, and turns the texts among them into
 * colours or references in place. Numbers and other values that are not text stay as they are.
 */
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Materials: a shader and its values.</summary>
public sealed class MaterialKind : JsonKind
{
    protected override string[] Endings => [".mat"];

    private protected override AssetKind Member => AssetKind.Material;

    private protected override JsonObject Resolve(JsonObject json, LinkResolver links)
    {
        if (json["values"] is not JsonObject values)
            return json;
        var material = new Material($"{json["shader"]}");
        foreach (var (name, value) in values.ToArray())
        {
            if (material.Shader is not null && !material.HasProperty(name))
                links.Warn($"the shader {material.Shader.Name} has no value \"{name}\"");
            if (value is not JsonValue plain || !plain.TryGetValue<string>(out var text))
                continue;
            text = links.Paint(text, name);
            // Paint has to come first: "$ember" becomes the colour from the palette, which then
            // parses. Text that is no colour is taken for an asset.
            values[name] = Color.TryParse(text, out _) ? text : links.Refer(text, name);
        }
        return json;
    }
}
