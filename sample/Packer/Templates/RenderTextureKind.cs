/*
 * Passes the JSON on unchanged once both sizes are above 0. A missing size is null, which compares
 * as not above 0, so it is refused just like 0.
 */
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Textures that cameras draw into, described only by their size.</summary>
public sealed class RenderTextureKind : JsonKind
{
    protected override string[] Endings => [".target"];

    private protected override AssetKind Member => AssetKind.RenderTexture;

    private protected override JsonObject Resolve(JsonObject json, LinkResolver links) =>
        (int?)json["width"] > 0 && (int?)json["height"] > 0 ? json : throw new PackMistake("a width and a height above 0 are expected");
}
