/*
 * Holds a framebuffer with one colour and one depth texture, so that shaders can sample what a
 * surface shows while drawing on it continues. The constructor allocates both textures at the
 * surface's size at that time, and Take copies the surface into them as often as needed. Release
 * passes the GL objects to the device's trash and must be called by the owner, as nothing here
 * does so.
 */
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>A copy of a surface's colours and depths, for shaders that read the picture so far. The surface frees it.</summary>
internal sealed class GlBackdrop
{
    private readonly GlSurface _surface;
    private readonly uint _buffer;
    private readonly uint _colors;
    private readonly uint _depths;

    public GlBackdrop(GlSurface surface)
    {
        _surface = surface;
        var gl = surface.Device.Gl;
        (_buffer, _colors, _depths) = (gl.GenFramebuffer(), gl.GenTexture(), gl.GenTexture());
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _buffer);
        Attach(_colors, FramebufferAttachment.ColorAttachment0, InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, GLEnum.Linear);
        // GL copies depth only between equal formats, so this one must match the surface's.
        Attach(_depths, FramebufferAttachment.DepthStencilAttachment,
            InternalFormat.Depth24Stencil8, PixelFormat.DepthStencil, PixelType.UnsignedInt248, GLEnum.Nearest);
    }

    /// <summary>Copies the surface, binds the copies to their units, and leaves the surface bound.</summary>
    public void Take(bool withDepth)
    {
        var (gl, width, height) = (_surface.Device.Gl, _surface.Width, _surface.Height);
        // Makes the surface the source of the copy; the next line then redirects only the drawing
        // side.
        _surface.Bind();
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _buffer);
        // GL allows only nearest filtering when depth is copied. Without depth, the texture keeps
        // its earlier depths but is still bound below.
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height,
            withDepth ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest);
        _surface.Bind();
        Bind(GlProgram.BackdropUnit, _colors);
        Bind(GlProgram.BackdropDepthUnit, _depths);
    }

    public void Release()
    {
        var trash = _surface.Device.Trash;
        trash.Add(GlObjectKind.Framebuffer, _buffer);
        trash.Add(GlObjectKind.Texture, _colors);
        trash.Add(GlObjectKind.Texture, _depths);
    }

    private void Bind(int unit, uint texture)
    {
        _surface.Device.Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        _surface.Device.Gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    private unsafe void Attach(uint texture, FramebufferAttachment place, InternalFormat kept, PixelFormat format, PixelType type, GLEnum filter)
    {
        var gl = _surface.Device.Gl;
        Bind(GlProgram.BackdropUnit, texture);
        // The null pointer reserves storage without filling it; Take supplies the contents.
        gl.TexImage2D(TextureTarget.Texture2D, 0, kept, (uint)_surface.Width, (uint)_surface.Height, 0, format, type, null);
        GlTexture.SetClamped(gl, TextureTarget.Texture2D, filter);
        gl.FramebufferTexture2D(FramebufferTarget.DrawFramebuffer, place, TextureTarget.Texture2D, texture, 0);
    }
}
