namespace Hearth;

/// <summary>Lends render textures and takes them back, so that previews that come and go share a few.</summary>
internal sealed class RenderTexturePool
{
    /// <summary>With more free textures than this, the oldest is destroyed.</summary>
    private const int MostFree = 4;

    private readonly List<RenderTexture> _free = [];

    public RenderTexture Get(int width, int height, int depthBits)
    {
        var index = _free.FindIndex(t => t.Width == width && t.Height == height && t.DepthBits == depthBits);
        if (index < 0)
            return new RenderTexture(width, height, depthBits);
        var texture = _free[index];
        _free.RemoveAt(index);
        (texture.Name, texture.Mipmaps) = ("", false);
        return texture;
    }

    /// <summary>Ignores a texture that is free already or destroyed.</summary>
    public void GiveBack(RenderTexture? texture)
    {
        if (!texture.IsAlive() || _free.Contains(texture))
            return;
        _free.Add(texture);
        if (_free.Count <= MostFree)
            return;
        EngineObject.DestroyNow(_free[0]);
        _free.RemoveAt(0);
    }
}
