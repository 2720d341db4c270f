using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>A copy of a surface's colours and depths, for shaders that read the picture so far.</summary>
internal sealed class GlBackdrop(GlDevice device) : GlResource(device)
{
    private readonly uint _buffer = device.Gl.GenFramebuffer();
    private readonly uint _colors = device.Gl.GenTexture();
    private readonly uint _depths = device.Gl.GenTexture();
    private (int Width, int Height) _size;

    /// <summary>Copies the surface, binds the copies to their units, and leaves the surface bound.</summary>
    public void Take(GlSurface surface, bool withDepth)
    {
        var gl = Device.Gl;
        var isNew = _size != (surface.Width, surface.Height);
        var (width, height) = _size = (surface.Width, surface.Height);
        surface.Bind();
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _buffer);
        Bind(GlProgram.BackdropUnit, _colors);
        if (isNew)
            Attach(_colors, FramebufferAttachment.ColorAttachment0, InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, GLEnum.Linear);
        Bind(GlProgram.BackdropDepthUnit, _depths);
        if (isNew)
            Attach(_depths, FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8,
                PixelFormat.DepthStencil, PixelType.UnsignedInt248, GLEnum.Nearest);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height,
            withDepth ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest);
        surface.Bind();
    }

    protected override void Release()
    {
        Device.Trash.Add(GlObjectKind.Framebuffer, _buffer);
        Device.Trash.Add(GlObjectKind.Texture, _colors);
        Device.Trash.Add(GlObjectKind.Texture, _depths);
    }

    private void Bind(int unit, uint texture)
    {
        Device.Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Device.Gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    private unsafe void Attach(uint texture, FramebufferAttachment place, InternalFormat kept, PixelFormat format, PixelType type, GLEnum filter)
    {
        var gl = Device.Gl;
        gl.TexImage2D(TextureTarget.Texture2D, 0, kept, (uint)_size.Width, (uint)_size.Height, 0, format, type, null);
        GlTexture.SetClamped(gl, TextureTarget.Texture2D, filter);
        gl.FramebufferTexture2D(FramebufferTarget.DrawFramebuffer, place, TextureTarget.Texture2D, texture, 0);
    }
}
