/*
 * Writes pictures and meshes to bytes, reads them back and compares, then reads bytes that are cut
 * short or inconsistent. A picture reports failure through its return value, while the mesh format
 * throws. The picture test also follows a render texture through the pool of temporary ones.
 */
using System.Numerics;

namespace Hearth.Tests.Graphics;

/// <summary>Reading pictures and meshes from intact and damaged bytes.</summary>
public sealed class GraphicAssetTests : EngineTest
{
    [Fact]
    public void Pictures_keep_their_rows_from_the_bottom()
    {
        var picture = new Texture(3, 2);
        // In a picture of 3 by 2, (2, 1) is the top right corner, so a flip in either direction
        // would move the pixel.
        picture.SetPixel(2, 1, new Color32(10, 20, 30, 40));
        var png = picture.EncodePng();
        var read = new Texture(8, 8);
        Assert.True(read.Decode(png));
        Assert.Equal((3, 2, new Color32(10, 20, 30, 40)), (read.Width, read.Height, read.GetPixel(2, 1)));
        Assert.False(read.Decode("no picture"u8));
        // The failed attempt leaves the earlier picture and its size in place.
        Assert.Equal(3, read.Width);

        var member = (Texture)((IAssetFormat)new TextureAssetFormat()).Decode(TextureAssetFormat.Write(png, TextureWrap.Repeat, mipmaps: true));
        Assert.Equal((TextureWrap.Repeat, true, 3), (member.Wrap, member.Mipmaps, member.Width));
        var target = RenderTexture.GetTemporary(64, 32, 16);
        Assert.Equal(64 * 32, target.Pixels.Length);
        RenderTexture.Release(target);
        // A second release must not put the texture into the pool twice, or the two requests below
        // would both receive it.
        RenderTexture.Release(target);
        Assert.Same(target, RenderTexture.GetTemporary(64, 32, 16));
        Assert.NotSame(target, RenderTexture.GetTemporary(64, 32, 16));
        RenderTexture.Release(target);
        // Eight more releases push the first texture out of the pool, which destroys it.
        for (var width = 1; width < 9; width++)
            RenderTexture.Release(new RenderTexture(width, 1));
        Assert.False(target.IsAlive());
    }

    [Fact]
    public void Meshes_come_back_and_damaged_ones_are_refused()
    {
        var mesh = Mesh.Quad();
        mesh.Weights = [.. Enumerable.Repeat(new BoneWeights(0, 1, 0, 0, new Vector4(0.25f, 0.75f, 0, 0)), 4)];
        mesh.BindPoses = [Matrix4x4.Identity, Matrix4x4.CreateTranslation(1, 2, 3)];
        mesh.Parts = [(0, 3), (3, 3)];
        var bytes = MeshFormat.Write(mesh);
        var read = Read(bytes);
        Assert.Equal(mesh.Positions, read.Positions);
        // The bones were given as 0 with 0.25 and 1 with 0.75. They come back with the heaviest
        // first.
        Assert.Equal((mesh.Bounds, (3, 3), 1, 0.75f), (read.Bounds, read.Parts[1], read.Weights[0].Bone0, read.Weights[0].Weights.X));

        // Tries each shorter length from 0 up; a cut anywhere has to end in this one kind of
        // exception.
        for (var length = 0; length < bytes.Length; length++)
            Assert.Throws<InvalidDataException>(() => Read(bytes[..length]));
        // The square has four vertices, so 3 is the last valid index and 4 the first one outside.
        mesh.Triangles[5] = 4;
        Assert.Throws<InvalidDataException>(() => Read(MeshFormat.Write(mesh)));
    }

    private static Mesh Read(byte[] bytes) => (Mesh)((IAssetFormat)new MeshFormat()).Decode(bytes);
}
