/*
 * Connects plain images to the greying logic of the base class, which works on Picture and picks
 * the material by Format. OnCreated supplies the picture; without an image it stays null and the
 * base class does nothing.
 */
using Hearth;
using KilnEngine;

/// <summary>Greys the plain or round image on its object.</summary>
[ScriptVisible]
public class GreyMaterialComponent() : GreyPicture(_assets)
{
    /// <summary>
    /// Static, so one loaded material and shader serve all components of this class.
    /// </summary>
    private static readonly GreyAssets _assets = new();

    protected override TextureFormat Format => FormatOf(Picture as Image);

    /// <summary>Null if the image has no sprite.</summary>
    public static string? GetDefaultMatName(Image image) => image.Sprite is null ? null : GetDefaultMatName(FormatOf(image));

    public static string GetDefaultMatPath(Image image) => GetDefaultMatPath(FormatOf(image));

    public static string GetDefaultShaderPath(Image image) => GetDefaultShaderPath(FormatOf(image));

    public static void MatFinishLoad(AssetResource handle, TextureFormat format) => _assets.FinishMaterial(handle, format);

    public static void ShaderFinishLoad(AssetResource handle) => _assets.FinishShader(handle);

    protected override void OnCreated() => Picture = GetComponent<Image>();

    /// <summary>
    /// An image without a sprite counts as Rgba32.
    /// </summary>
    private static TextureFormat FormatOf(Image? image) => image?.Sprite?.Texture.Format ?? TextureFormat.Rgba32;
}
