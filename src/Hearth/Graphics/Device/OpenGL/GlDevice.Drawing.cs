/*
 * Turns a draw list into GL calls for one camera. Draw picks the screen or the surface of the
 * camera's texture, uploads the data that the calls share, clears, and then issues the calls in
 * list order, with the sky placed after the leading solid ones. PrepareBuffers must run first,
 * because uploading and drawing use the objects it creates. GL state carries over from call to
 * call, so each call sets its program, pass, masks and textures before it draws.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>Executes the calls of a draw list.</summary>
internal sealed partial class GlDevice
{
    private const int AllColors = 15;

    private static readonly ShaderPass _skyPass = new("Sky", [], BlendMode.None, CullMode.None, true, false);

    private uint _viewBuffer;
    private uint _dataBuffer;
    private uint _dataTexture;
    private GlGeometry _shapes = null!;

    public void Draw(DrawList list)
    {
        var target = list.Camera.Target;
        var surface = target is null ? _screen : SurfaceOf(target, list.Camera);
        surface.Bind();
        var pixels = list.Pixels;
        Gl.Viewport((int)pixels.X, (int)pixels.Y, (uint)pixels.Width, (uint)pixels.Height);
        // Clearing ignores the viewport but obeys the scissor, so a camera that covers half the
        // target leaves the other half alone.
        Gl.Enable(EnableCap.ScissorTest);
        Gl.Scissor((int)pixels.X, (int)pixels.Y, (uint)pixels.Width, (uint)pixels.Height);
        Upload(list);
        ResetState();
        Clear(list);
        // The sky comes after solid things, which hide most of it.
        var calls = list.Calls;
        // Only the unbroken run of solid calls at the start precedes the sky. Of solid, solid,
        // blended, solid, the first two come before it and the last two after, which keeps the
        // list's order.
        var next = 0;
        while (next < calls.Length
            && calls[next] is { Pass: { Blend: BlendMode.None, DepthWrite: true, DepthTest: true }, ClearsDepth: false, Source: not CanvasEntry })
            Draw(calls[next++], list, surface);
        if (list.Camera.Clear == CameraClear.Sky)
            DrawSky(list);
        foreach (ref readonly var call in calls[next..])
            Draw(call, list, surface);
        if (target is null)
            return;
        // Both steps work from the finished picture, so they must follow the last call.
        surface.Resolve();
        surface.MakeMipmaps(target.Mipmaps);
    }

    private void PrepareBuffers()
    {
        _viewBuffer = Gl.GenBuffer();
        _dataBuffer = Gl.GenBuffer();
        _dataTexture = Gl.GenTexture();
        _shapes = new GlGeometry(this);
        // GL takes counterclockwise triangles as front faces by default; here the clockwise ones
        // are.
        Gl.FrontFace(FrontFaceDirection.CW);
    }

    private void Upload(DrawList list)
    {
        Gl.BindBuffer(BufferTargetARB.UniformBuffer, _viewBuffer);
        // Replaces the whole buffer, so no values of the previous list remain.
        Gl.BufferData(BufferTargetARB.UniformBuffer, new ReadOnlySpan<ViewValues>(in list.View), BufferUsageARB.StreamDraw);
        Gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, _viewBuffer);
        if (list.Data.Length > 0)
        {
            Gl.BindBuffer(BufferTargetARB.TextureBuffer, _dataBuffer);
            Gl.BufferData(BufferTargetARB.TextureBuffer, list.Data, BufferUsageARB.StreamDraw);
        }
        Gl.ActiveTexture(TextureUnit.Texture0 + GlProgram.DataUnit);
        Gl.BindTexture(TextureTarget.TextureBuffer, _dataTexture);
        // Shaders read the data as texels of four floats, 16 bytes each.
        Gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, _dataBuffer);
        Gl.ActiveTexture(TextureUnit.Texture0 + GlProgram.ShadowUnit);
        // Binding 0 when there is no usable shadow picture keeps the previous list's shadows out
        // of this one.
        Gl.BindTexture(TextureTarget.Texture2D, list.ShadowPicture?.DeviceCopy is GlSurface shadow ? shadow.Texture : 0);
        if (list.LookUp is { } lookUp)
        {
            Gl.ActiveTexture(TextureUnit.Texture0 + GlProgram.LookUpUnit);
            CopyOf(lookUp).BindLayers(lookUp);
        }
        if (list.ShapeIndices.Length > 0)
            _shapes.FillMesh(list.ShapeVertices, list.ShapeIndices, BufferUsageARB.StreamDraw);
    }

    private void Clear(DrawList list)
    {
        var camera = list.Camera;
        if (camera.Clear == CameraClear.Nothing)
            return;
        var color = camera.Background;
        Gl.ClearColor(color.R, color.G, color.B, color.A);
        var depth = ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        // For Sky and DepthOnly the old colours stay; with Sky, DrawSky paints over them later.
        Gl.Clear(camera.Clear == CameraClear.Color ? depth | ClearBufferMask.ColorBufferBit : depth);
    }

    private void DrawSky(DrawList list)
    {
        if (ProgramFor(null, _skyPass, ShaderVariant.Plain) is not { } program)
            return;
        Use(program);
        SetPass(_skyPass, mirrored: false, canvas: false);
        SetColorMask(AllColors);
        SetUnproject(program, list);
        BindSource(null);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    private unsafe void SetUnproject(GlProgram program, DrawList list)
    {
        // Without an inverse, the uniform keeps its value instead of receiving NaN. No transposing
        // is needed, because GL reads the rows of a System.Numerics matrix as columns.
        if (Matrix4x4.Invert(list.View.ViewProjection, out var back))
            Gl.UniformMatrix4(program.Unproject, 1, false, (float*)Unsafe.AsPointer(ref back));
    }

    /// <summary>Gives the program a copy of the picture so far, since it cannot read the surface that it draws on.</summary>
    private void SetBackdrop(GlProgram program, DrawList list, GlSurface surface, bool withDepth)
    {
        surface.Backdrop.Take(withDepth);
        SetUnproject(program, list);
        var pixels = list.Pixels;
        // The area is given as fractions of the surface: pixels from 480 with width 480 on a
        // surface 960 wide give 0.5 and 0.5.
        Gl.Uniform4(program.BackdropArea, pixels.X / surface.Width, pixels.Y / surface.Height,
            pixels.Width / surface.Width, pixels.Height / surface.Height);
    }

    private unsafe void Draw(in DrawCall call, DrawList list, GlSurface surface)
    {
        if (ProgramFor(call.Shader, call.Pass, call.Variant) is not { } program)
            return;
        if (call.ClearsDepth)
        {
            // GL skips a depth clear while depth writing is off. This changes state outside
            // SetPass, so _pass is forgotten and the pass is applied anew below.
            Gl.DepthMask(true);
            Gl.Clear(ClearBufferMask.DepthBufferBit);
            _pass = null;
        }
        // Must precede the uniforms below, which GL writes to the program in use.
        Use(program);
        // Each such call takes a fresh copy, so an effect sees the result of the one before it.
        // Effects get colours only, soft edges also depths.
        if (call.Pass.IsEffect || (call.Variant & ShaderVariant.SoftEdges) != 0)
            SetBackdrop(program, list, surface, withDepth: !call.Pass.IsEffect);
        SetPass(call.Pass, call.Mirrored, call.Source is CanvasEntry);
        SetColorMask(call.ColorMask);
        SetMask(call.MaskStep, call.MaskDepth);
        BindTextures(call);
        if (call.Lightmap is { } lightmap)
        {
            Gl.ActiveTexture(TextureUnit.Texture0 + GlProgram.LightmapUnit);
            CopyOf(lightmap).Bind(lightmap);
            Gl.Uniform4(program.LightmapPlace, call.LightmapPlace);
        }
        // Drops calls that reach past the bound geometry: first index 30 and count 12 need 42
        // indices, so a source with 36 is not drawn.
        if (call.FirstIndex + call.IndexCount > BindSource(call.Source).IndexCount)
            return;
        program.SetFirstRecord(call.FirstRecord);
        // GL expects the start as a byte offset, so first index 6 becomes 24.
        Gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)call.IndexCount, DrawElementsType.UnsignedInt,
            (void*)(call.FirstIndex * sizeof(int)), (uint)call.Instances);
    }
}
