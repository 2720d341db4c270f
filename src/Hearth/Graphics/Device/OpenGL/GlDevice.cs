/*
 * Owns the OpenGL context's entry points and frames each picture. BeginFrame frees discarded
 * objects, adapts to the quality settings and clears _screen; cameras then draw, and EndFrame
 * resolves _screen, copies it to the window and presents it. Drawing goes to _screen instead of
 * the window, so its size and sample count can differ from the window's. Read copies the finished
 * pixels of _screen or a render texture back to memory.
 */
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>What the OpenGL device needs from its window.</summary>
internal interface IGlWindow
{
    nint FindFunction(string name);

    /// <summary>Size in physical pixels.</summary>
    (int Width, int Height) PixelSize { get; }

    void Present();
}

/// <summary>Draws with OpenGL 3.3.</summary>
internal sealed partial class GlDevice : IGraphicsDevice
{
    private readonly IGlWindow _window;
    private readonly GlSurface _screen;
    private readonly int _mostSamples;
    private QualitySettings _quality = new();

    public GlDevice(IGlWindow window)
    {
        _window = window;
        // The steps below depend on this order: ReadFacts asks Gl, and the software check reads
        // Facts.
        Gl = GL.GetApi(window.FindFunction);
        Facts = ReadFacts();
        if (IsSoftware(Facts.Name))
            NativeHeap.KeepFreedMemory();
        _mostSamples = Gl.GetInteger(GLEnum.MaxSamples);
        _screen = new GlSurface(this);
        PrepareBuffers();
    }

    public GL Gl { get; }

    /// <summary>
    /// Emptied only in BeginFrame and Dispose, so discarded objects live on until then.
    /// </summary>
    public GlTrash Trash { get; } = new();

    public GraphicsFacts Facts { get; }

    /// <summary>Whether each pixel blends two mipmaps; the cheapest level reads only one.</summary>
    public bool MixesMipmaps => _level > 1;

    /// <summary>
    /// Clearing obeys the scissor area and the write masks, so both are reset first; otherwise
    /// parts of the last picture would remain.
    /// </summary>
    public void BeginFrame(int width, int height, QualitySettings quality)
    {
        Trash.Empty(Gl);
        if (_level != quality.Level)
            ForgetPrograms(quality.Level);
        _quality = quality;
        _screen.Prepare(width, height, SamplesFor(quality));
        _screen.Bind();
        ResetState();
        Gl.Disable(EnableCap.ScissorTest);
        Gl.ClearColor(0, 0, 0, 1);
        Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
    }

    public void EndFrame()
    {
        // The last camera's scissor area would also crop the copies.
        Gl.Disable(EnableCap.ScissorTest);
        _screen.Resolve();
        var (width, height) = _window.PixelSize;
        // With equal sizes each pixel is copied exactly; otherwise the picture is stretched to the
        // window and filtered.
        var same = width == _screen.Width && height == _screen.Height;
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _screen.FlatBuffer);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        Gl.BlitFramebuffer(0, 0, _screen.Width, _screen.Height, 0, 0, width, height, ClearBufferMask.ColorBufferBit,
            same ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
        _window.Present();
        // Compiling after the picture is presented keeps its cost from delaying this frame.
        PrepareNextProgram();
    }

    /// <summary>
    /// Reads the resolved picture, so a multisampled surface must have been resolved first, as
    /// EndFrame does for the screen. Rows arrive bottom first, as OpenGL counts them.
    /// </summary>
    public unsafe void Read(RenderTexture? source, int width, int height, Color32[] pixels)
    {
        // The driver writes through a bare pointer and would run past a short array; 4 by 3 pixels
        // need 12 entries.
        ArgumentOutOfRangeException.ThrowIfLessThan(pixels.Length, width * height);
        var surface = source is null ? _screen : SurfaceOf(source, null);
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, surface.FlatBuffer);
        fixed (Color32* start = pixels)
        {
            Gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        }
    }

    public void Dispose()
    {
        // Deleting names needs the OpenGL functions, so it comes before they are disposed.
        Trash.Empty(Gl);
        Gl.Dispose();
    }

    private static bool IsSoftware(string name) => name.Contains("llvmpipe", StringComparison.Ordinal);

    /// <summary>
    /// A wish for 8 samples on a device that offers 4 gives 4.
    /// </summary>
    private int SamplesFor(QualitySettings quality) => Math.Min(quality.EffectiveSamples, _mostSamples);

    /// <param name="drawer">If null, an existing picture is kept.</param>
    private GlSurface SurfaceOf(RenderTexture texture, Camera? drawer)
    {
        if (texture.DeviceCopy is not GlSurface surface || surface.Device != this)
            texture.DeviceCopy = surface = new GlSurface(this);
        // Without a drawer the sample count would be 1, and preparing a 4-sample surface with it
        // would discard the picture. So only a surface that was never prepared, with width 0, is
        // set up then.
        if (drawer is not null || surface.Width == 0)
            surface.Prepare(texture.Width, texture.Height, drawer is { AllowMultisampling: true } ? SamplesFor(_quality) : 1);
        return surface;
    }

    /// <summary>Drivers that do not report their memory count as 2048 MB, software drawing as 128 MB.</summary>
    private GraphicsFacts ReadFacts()
    {
        // Queried only if the extension is present. It answers in kilobytes, so 8388608 becomes
        // 8192 MB.
        const GLEnum dedicatedMemory = (GLEnum)0x9047;
        var name = Gl.GetStringS(StringName.Renderer);

        // Software drawing has no graphics memory, whatever it reports; games rate a device by this number.
        var memory = IsSoftware(name) ? 128
            : Gl.IsExtensionPresent("GL_NVX_gpu_memory_info") ? Gl.GetInteger(dedicatedMemory) / 1024
            : 2048;
        return new GraphicsFacts(
            name, "OpenGL", Gl.GetStringS(StringName.Vendor), Gl.GetStringS(StringName.Version),
            ShaderLevel: 35, MemoryMegabytes: memory);
    }
}
