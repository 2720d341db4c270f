using Hearth;
using Packer.Kinds;

namespace Packer.Pictures;

/// <summary>Pictures: a texture, and a sprite over all of it; both are the asset's main member.</summary>
public sealed class PictureKind : FileKind
{
    protected override string[] Endings => [".png", ".jpg"];

    public override void Build(PackUnit unit, PackOutput output) =>
        output.AddBundle(unit.Name, [.. Members(unit.Name, File.ReadAllBytes(unit.Sources[0]), 1)]);

    /// <remarks>Interface and built-in pictures neither repeat nor have mipmaps. Others have mipmaps, and repeat by default.</remarks>
    /// <param name="scale">Pixels per interface unit.</param>
    internal static IEnumerable<BundleMember> Members(string assetPath, byte[] picture, float scale, TextureWrap worldWrap = TextureWrap.Repeat)
    {
        var world = !assetPath.Contains("/L_UI/", StringComparison.Ordinal)
            && !assetPath.StartsWith(ContentFolder.Resources + "/", StringComparison.Ordinal);
        yield return new BundleMember(
            Bundle.MainMember, AssetKind.Texture,
            TextureAssetFormat.Write(picture, world ? worldWrap : TextureWrap.Clamp, mipmaps: world));
        yield return SpriteMember.Make(Bundle.MainMember, PackOutput.ReferenceTo(assetPath), scale: scale);
    }
}
