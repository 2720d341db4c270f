/*
 * Manages a picture that can be both drawn on and read as a texture. Prepare allocates it, Bind
 * directs drawing to it, and Resolve brings multisampled drawing into the texture. Without
 * multisampling, drawing goes straight to the flat framebuffer and Resolve has nothing to do. A
 * change of size or sample count discards all objects through the trash and makes new ones, so
 * names taken from here must not be kept across Prepare.
 */
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>A surface to draw on: the screen's picture or a render texture, with or without smoothed edges.</summary>
internal sealed class GlSurface(GlDevice device) : GlResource(device)
{
    private uint _flat;
    /// <summary>
    /// 0 without multisampling, which is how Bind, Resolve and Release tell the two cases apart.
    /// </summary>
    private uint _smooth;
    private uint _smoothColor;
    private uint _depth;
    private int _samples;
    private bool _hasMipmaps;
    private GlBackdrop? _backdrop;

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>The finished picture, after <see cref="Resolve"/>.</summary>
    public uint Texture { get; private set; }

    public uint FlatBuffer => _flat;

    /// <summary>A copy of the picture for shaders; takes no memory until used.</summary>
    public GlBackdrop Backdrop => _backdrop ??= new GlBackdrop(this);

    /// <summary>
    /// Leaves one of its framebuffers bound if it allocates but changes nothing on a match, so
    /// callers have to Bind before drawing.
    /// </summary>
    public void Prepare(int width, int height, int samples)
    {
        if (width == Width && height == Height && samples == _samples)
            return;
        Release();
        (Width, Height, _samples, _hasMipmaps) = (width, height, samples, false);
        var gl = Device.Gl;
        Texture = MakeTexture(gl);
        _flat = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _flat);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D, Texture, 0);
        if (samples > 1)
        {
            _smooth = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, _smooth);
            _smoothColor = MakeBuffer(gl, InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        }
        // Attaches to the framebuffer bound last, which is _smooth if there is one and _flat
        // otherwise. So depth always sits where drawing happens.
        _depth = MakeBuffer(gl, InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
    }

    public void Bind() => Device.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _smooth != 0 ? _smooth : _flat);

    /// <summary>Blends the samples of each pixel into the finished picture.</summary>
    public void Resolve()
    {
        if (_smooth == 0)
            return;
        var gl = Device.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _smooth);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _flat);
        // Only color is resolved; depth and stencil stay with the samples. OpenGL demands equal
        // rectangles when it blends samples, so scaling has to wait for a later copy.
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest);
    }

    /// <summary>Updates the mipmaps of the finished picture, or stops using them.</summary>
    public void MakeMipmaps(bool wanted)
    {
        if (!wanted && !_hasMipmaps)
            return;
        // While mipmaps are wanted, each call makes them anew, because drawing changes only the
        // full-size picture. Once unwanted, the plain filter keeps outdated small levels from
        // being read.
        _hasMipmaps = wanted;
        var gl = Device.Gl;
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, Texture);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)(wanted ? GLEnum.LinearMipmapLinear : GLEnum.Linear));
        if (wanted)
            gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    private unsafe uint MakeTexture(GL gl)
    {
        var texture = gl.GenTexture();
        // Unit 0 is not a material slot, so the textures the device remembers as bound stay right.
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        // Null reserves memory without filling it, so the contents are undefined until something
        // clears or draws.
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, null);
        GlTexture.SetClamped(gl, TextureTarget.Texture2D, GLEnum.Linear);
        return texture;
    }

    private uint MakeBuffer(GL gl, InternalFormat format, FramebufferAttachment place)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        // All attachments of a framebuffer need the same sample count, so color and depth both go
        // by _samples.
        if (_samples > 1)
            gl.RenderbufferStorageMultisample(
                RenderbufferTarget.Renderbuffer, (uint)_samples, format, (uint)Width, (uint)Height);
        else
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }

    protected override void Release()
    {
        // _flat is 0 before the first Prepare and after a release, so a repeated call does not
        // queue the same names twice.
        if (_flat == 0)
            return;
        Device.Trash.Add(GlObjectKind.Framebuffer, _flat);
        Device.Trash.Add(GlObjectKind.Texture, Texture);
        Device.Trash.Add(GlObjectKind.Renderbuffer, _depth);
        if (_smooth != 0)
        {
            Device.Trash.Add(GlObjectKind.Framebuffer, _smooth);
            Device.Trash.Add(GlObjectKind.Renderbuffer, _smoothColor);
        }
        _flat = _smooth = 0;
        // The backdrop belongs to the old picture; the Backdrop property makes a new one when next
        // asked.
        _backdrop?.Release();
        _backdrop = null;
    }
}
