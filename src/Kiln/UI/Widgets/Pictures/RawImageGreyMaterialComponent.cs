/*
 * Connects raw images to the greying logic of the base class and holds its updates back until
 * there is a texture, whose format decides which material and shader are loaded.
 */
using Hearth;
using KilnEngine;

/// <summary>Greys the raw image on its object, once it has a texture.</summary>
[ScriptVisible]
public class RawImageGreyMaterialComponent() : GreyPicture(_assets)
{
    /// <summary>
    /// Held apart from the assets of the component for plain images, so each kind loads its own.
    /// </summary>
    private static readonly GreyAssets _assets = new();

    protected override TextureFormat Format => (Picture as RawImage)?.Texture?.Format ?? TextureFormat.Rgba32;

    // These three return null if the image has no texture.
    public static string? RawImageGetDefaultMatName(RawImage image) => image.Texture is { } texture ? GetDefaultMatName(texture.Format) : null;

    public static string? RawImageGetDefaultMatPath(RawImage image) => image.Texture is { } texture ? GetDefaultMatPath(texture.Format) : null;

    public static string? RawImageGetDefaultShaderPath(RawImage image) => image.Texture is { } texture ? GetDefaultShaderPath(texture.Format) : null;

    public static void MatFinishLoad(AssetResource handle, TextureFormat format) => _assets.FinishMaterial(handle, format);

    public static void ShaderFinishLoad(AssetResource handle) => _assets.FinishShader(handle);

    protected override void OnCreated() => Picture = GetComponent<RawImage>();

    protected override void OnUpdate()
    {
        // Without a texture a changed IsGrey stays pending, and the waiting time for a running
        // load stands still.
        if (Picture is RawImage { Texture: not null })
            base.OnUpdate();
    }
}
