/*
 * Keeps one OpenGL texture in step with a Texture or Texture3D. Bind compares versions, uploads
 * all pixels or only the changed rows, renews mipmaps and sends sampling settings that differ from
 * the last ones. BindLayers does the simpler work for layered textures. Both act on the active
 * texture unit, which the caller selects first.
 */
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>The device's copy of a texture.</summary>
internal sealed class GlTexture(GlDevice device) : GlResource(device)
{
    /// <summary>
    /// The first bind fixes whether the name is a 2D or a 3D texture, so one object must serve
    /// either Bind or BindLayers, not both.
    /// </summary>
    private readonly uint _name = device.Gl.GenTexture();
    /// <summary>
    /// Version of the uploaded pixels; 0 means none yet.
    /// </summary>
    private int _version;
    private (TextureWrap, TextureFilter, bool Mipmaps, bool)? _sampling;

    /// <summary>Binds the texture to the active unit, with its current pixels and settings.</summary>
    public void Bind(Texture texture)
    {
        var gl = Device.Gl;
        gl.BindTexture(TextureTarget.Texture2D, _name);
        var isNew = _version != texture.Version;
        if (isNew)
        {
            var (first, count) = texture.AppliedRows;
            // The rows cover only the step to the newest version. A copy at 4 can take them to
            // reach 5, but a copy at 3 has missed a change and needs everything.
            if (_version > 0 && _version == texture.Version - 1 && count < texture.Height)
                UploadRows(gl, texture, first, count);
            else
                Upload(gl, texture);
            _version = texture.Version;
        }
        // Uploads change only the full-size level, so the smaller ones are made again after each,
        // and also when mipmaps were just turned on. This reads the previous _sampling, so it must
        // come before the update below.
        if (texture.Mipmaps && (isNew || _sampling is not { Mipmaps: true }))
            gl.GenerateMipmap(TextureTarget.Texture2D);
        // The device's setting is included so that a new quality level resends the filters even if
        // the texture itself is unchanged.
        var sampling = (texture.Wrap, texture.Filter, texture.Mipmaps, Device.MixesMipmaps);
        if (_sampling != sampling)
        {
            _sampling = sampling;
            SetSampling(gl, texture);
        }
    }

    /// <summary>Binds a texture with layers; its pixels are uploaded once, since they never change.</summary>
    public void BindLayers(Texture3D texture)
    {
        var gl = Device.Gl;
        gl.BindTexture(TextureTarget.Texture3D, _name);
        if (_version > 0)
            return;
        _version = texture.Version;
        gl.TexImage3D(TextureTarget.Texture3D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, (uint)texture.Depth,
            0, PixelFormat.Rgba, PixelType.UnsignedByte, texture.Layers);
        SetClamped(gl, TextureTarget.Texture3D, GLEnum.Linear);
    }

    /// <summary>Sets up the bound texture without mipmaps, repeating its edge pixels outwards.</summary>
    public static void SetClamped(GL gl, TextureTarget target, GLEnum filter)
    {
        // OpenGL's default filter for shrinking expects mipmaps, and a texture without them would
        // be incomplete and read as black.
        gl.TexParameter(target, TextureParameterName.TextureMinFilter, (int)filter);
        gl.TexParameter(target, TextureParameterName.TextureMagFilter, (int)filter);
        gl.TexParameter(target, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(target, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        // Matters only for 3D textures; 2D ones have no third direction.
        gl.TexParameter(target, TextureParameterName.TextureWrapR, (int)GLEnum.ClampToEdge);
    }

    protected override void Release() => Device.Trash.Add(GlObjectKind.Texture, _name);

    private static unsafe void Upload(GL gl, Texture texture)
    {
        fixed (Color32* pixels = texture.Unpack())
        {
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height,
                0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }
        // TexImage2D has copied the pixels by the time it returns, so the unpacked ones are no
        // longer needed for it.
        texture.ForgetUnpacked();
    }

    private static void UploadRows(GL gl, Texture texture, int first, int count)
    {
        // With a width of 64, first 2 and count 3 give 192 pixels from index 128 on. The texture
        // must already have its full size on the device, since only part of it is replaced.
        ReadOnlySpan<Color32> rows = texture.Unpack().AsSpan(first * texture.Width, count * texture.Width);
        gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, first, (uint)texture.Width, (uint)count,
            PixelFormat.Rgba, PixelType.UnsignedByte, rows);
    }

    private void SetSampling(GL gl, Texture texture)
    {
        var wrap = (int)(texture.Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        var large = (int)(texture.Filter == TextureFilter.Point ? GLEnum.Nearest : GLEnum.Linear);
        // With mipmaps, shrinking is smoothed even under the point filter, which then affects only
        // enlarging; without them, both directions use the same filter.
        var small = texture.Mipmaps ? (int)(Device.MixesMipmaps ? GLEnum.LinearMipmapLinear : GLEnum.LinearMipmapNearest) : large;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, small);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, large);
    }
}
