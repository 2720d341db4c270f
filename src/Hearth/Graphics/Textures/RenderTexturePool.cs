namespace Hearth;

/// <summary>Lends render textures and takes them back, so that short-lived previews share a few.</summary>
internal sealed class RenderTexturePool
{
    /// <summary>Most free textures to keep; beyond this, the oldest is destroyed.</summary>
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

    /// <summary>Takes a texture back; ignores one that is already free or destroyed.</summary>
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
