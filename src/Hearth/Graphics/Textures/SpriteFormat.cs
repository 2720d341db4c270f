/*
 * Builds a sprite from JSON and disposes the document; the texture is resolved first because its
 * size is the default rect, and Read supplies defaults for absent properties.
 */
using System.Numerics;
using System.Text.Json;

namespace Hearth;

/// <summary>Reads sprites from bundles: { "texture": reference, "rect": [x, y, w, h], "pivot", "border", "scale" }.</summary>
internal sealed class SpriteFormat : JsonFormat<Sprite>
{
    public override AssetKind Kind => AssetKind.Sprite;

    protected override Sprite Create(JsonDocument decoded, IAssetReferences references)
    {
        using (decoded)
        {
            var json = decoded.RootElement;
            // The property itself is required, but a reference that finds nothing gives the 1 by 1
            // white texture, whose default rect is (0, 0, 1, 1).
            var texture = references.Find<Texture>(json.GetProperty("texture").GetString()!) ?? BuiltInTextures.Find("white");
            var rect = Read(json, "rect", new Rect(0, 0, texture.Width, texture.Height));
            return new Sprite(texture, rect, Read(json, "pivot", new Vector2(0.5f)), Read(json, "border", Vector4.Zero))
            {
                PixelsPerCanvasUnit = Read(json, "scale", 1f),
            };
        }
    }

    private static T Read<T>(JsonElement json, string name, T otherwise) where T : struct =>
        json.TryGetProperty(name, out var value) ? (T)StoredValues.Read(value, typeof(T)) : otherwise;
}
