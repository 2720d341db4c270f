/*
 * Creates a render texture from JSON in which both sides are required; the constructor clamps them
 * to 1 through LargestSide, and the document is disposed here.
 */
using System.Text.Json;

namespace Hearth;

/// <summary>Reads render textures from bundles: { "width": 512, "height": 512 }.</summary>
internal sealed class RenderTextureFormat : JsonFormat<RenderTexture>
{
    public override AssetKind Kind => AssetKind.RenderTexture;

    protected override RenderTexture Create(JsonDocument decoded, IAssetReferences references)
    {
        using (decoded)
            return new RenderTexture(decoded.RootElement.GetProperty("width").GetInt32(), decoded.RootElement.GetProperty("height").GetInt32());
    }
}
