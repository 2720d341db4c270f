/*
 * Puts the driver into the state a draw needs: program, pass, masks, textures and geometry. The
 * setters compare their arguments with the fields that hold the last values sent and return early
 * on a match, so code that changes such a state directly must also correct the field. BeginFrame
 * calls ResetState, after which the first program, pass, textures and geometry are sent anew.
 * BindTextures and BindSource also create missing device copies through the CopyOf methods.
 */
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>Remembers the last call's states, so that only changes are sent to the driver.</summary>
internal sealed partial class GlDevice
{
    /// <summary>Replaces a render texture until a camera has drawn into it.</summary>
    private static readonly Texture _undrawn = BuiltInTextures.Find("clear");

    private readonly Texture?[] _boundTextures = new Texture?[Shader.MostTextures];
    private GlProgram? _program;
    private ShaderPass? _pass;
    private bool _mirrored;
    private bool _onCanvas;
    private byte _colorMask;
    private (MaskStep Step, int Depth) _mask;
    private object? _source;
    private GlGeometry? _geometry;

    /// <summary>
    /// Null makes the next setter send its value, while the masks are set at once to the values
    /// remembered for them. Clearing obeys the color and depth masks, so this has to run before
    /// BeginFrame clears.
    /// </summary>
    private void ResetState()
    {
        _program = null;
        _pass = null;
        _geometry = null;
        _colorMask = 15;
        Array.Clear(_boundTextures);
        _mask = (MaskStep.Draw, 0);
        Gl.Disable(EnableCap.StencilTest);
        Gl.ColorMask(true, true, true, true);
        Gl.DepthMask(true);
    }

    private void Use(GlProgram program)
    {
        if (_program == program)
            return;
        _program = program;
        Gl.UseProgram(program.Name);
    }

    private void SetPass(ShaderPass pass, bool mirrored, bool canvas)
    {
        if (_pass == pass && _mirrored == mirrored && _onCanvas == canvas)
            return;
        (_pass, _mirrored, _onCanvas) = (pass, mirrored, canvas);
        // Add leaves the target's alpha as it is. Other blending adds up coverage: alpha 0.5 over
        // 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
        Switch(EnableCap.Blend, pass.Blend != BlendMode.None);
        // Alpha is blended separately, so that a picture with a clear background can be placed over another one.
        if (pass.Blend != BlendMode.None)
            Gl.BlendFuncSeparate(BlendingFactor.SrcAlpha,
                pass.Blend == BlendMode.Add ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha,
                pass.Blend == BlendMode.Add ? BlendingFactor.Zero : BlendingFactor.One,
                pass.Blend == BlendMode.Add ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha);
        Switch(EnableCap.CullFace, pass.Cull != CullMode.None);
        // Mirroring reverses the winding of triangles, so it swaps the culled side: a pass that
        // culls back faces gives false != true when mirrored, and front faces are culled.
        Gl.CullFace(pass.Cull == CullMode.Front != mirrored ? TriangleFace.Front : TriangleFace.Back);
        // Canvases neither test nor write depth, and the near and far planes do not clip them.
        Switch(EnableCap.DepthTest, pass.DepthTest && !canvas);
        Switch(EnableCap.DepthClamp, canvas);
        Gl.DepthFunc(DepthFunction.Lequal);
        Gl.DepthMask(pass.DepthWrite && !canvas);
    }

    /// <summary>
    /// Bits from high to low are red, green, blue and alpha: 15 writes all four, 14 keeps the
    /// target's alpha.
    /// </summary>
    private void SetColorMask(byte mask)
    {
        if (_colorMask == mask)
            return;
        _colorMask = mask;
        Gl.ColorMask((mask & 8) != 0, (mask & 4) != 0, (mask & 2) != 0, (mask & 1) != 0);
    }

    /// <summary>The stencil counts for each pixel the shape masks that let it through.</summary>
    private void SetMask(MaskStep step, int depth)
    {
        if (_mask == (step, depth))
            return;
        _mask = (step, depth);
        Switch(EnableCap.StencilTest, step != MaskStep.Draw || depth > 0);
        // Entering a mask at depth 1 raises pixels that hold 1 to 2, its content is drawn at depth
        // 2 where the stencil equals 2, and leaving at depth 1 lowers 2 to 1 again. Drawing at
        // depth 0 needs no test.
        Gl.StencilFunc(StencilFunction.Equal, step == MaskStep.Leave ? depth + 1 : depth, 255);
        Gl.StencilOp(StencilOp.Keep, StencilOp.Keep, step switch
        {
            MaskStep.Enter => StencilOp.Incr,
            MaskStep.Leave => StencilOp.Decr,
            _ => StencilOp.Keep,
        });
    }

    private void BindTextures(in DrawCall call)
    {
        var defaults = call.Shader.TextureDefaults;
        for (var i = 0; i < defaults.Length; i++)
        {
            // An empty slot or a Texture3D gets the shader's default, since these units are bound
            // as 2D textures.
            var texture = call.Textures[i] is { } own and not Texture3D ? own : BuiltInTextures.Find(defaults[i]);
            // This also skips the version check in GlTexture.Bind, which runs when a slot changes
            // or after ResetState has emptied the slots.
            if (_boundTextures[i] == texture)
                continue;
            _boundTextures[i] = texture;
            // Slot 0 is unit 1, the same numbering that GlProgram.Compile gives to the samplers.
            Gl.ActiveTexture(TextureUnit.Texture0 + GlProgram.DataUnit + 1 + i);
            if (texture is not RenderTexture)
                CopyOf(texture).Bind(texture);
            else if (texture.DeviceCopy is GlSurface surface && surface.Device == this)
                Gl.BindTexture(TextureTarget.Texture2D, surface.Texture);
            else
                CopyOf(_undrawn).Bind(_undrawn);
        }
    }

    /// <summary>
    /// Only makes the copy; GlTexture.Bind uploads the pixels. A copy that belongs to another
    /// device is replaced, because its name means nothing here.
    /// </summary>
    private GlTexture CopyOf(Texture texture)
    {
        if (texture.DeviceCopy is GlTexture copy && copy.Device == this)
            return copy;
        copy = new GlTexture(this);
        texture.DeviceCopy = copy;
        return copy;
    }

    private GlGeometry BindSource(object? source)
    {
        // _source may rightly be null, which selects _shapes, so only _geometry tells whether
        // anything is bound.
        if (_geometry is not null && _source == source)
            return _geometry;
        _source = source;
        _geometry = source switch
        {
            Mesh mesh => CopyOf(mesh),
            CanvasEntry canvas => CopyOf(canvas),
            _ => _shapes,
        };
        _geometry.Bind();
        return _geometry;
    }

    private GlGeometry CopyOf(Mesh mesh)
    {
        var skinned = mesh.Weights.Length > 0;
        // Whether there is a skin buffer is fixed when the geometry is created, so a mesh that
        // gains or loses its weights needs a new one. That starts at version -1 and is filled
        // below.
        if (mesh.DeviceCopy is not GlGeometry geometry || geometry.Device != this || geometry.IsSkinned != skinned)
            mesh.DeviceCopy = geometry = new GlGeometry(this, skinned);
        if (geometry.Version != mesh.Version)
        {
            geometry.Version = mesh.Version;
            geometry.FillMesh(MeshPacking.Vertices(mesh), MeshPacking.SoundTriangles(mesh), BufferUsageARB.StaticDraw);
            if (skinned)
                geometry.FillSkin(MeshPacking.Skin(mesh));
            if (mesh.HasLightUv)
                geometry.FillLightUv(mesh.LightUv);
        }
        return geometry;
    }

    private GlGeometry CopyOf(CanvasEntry canvas)
    {
        var drawing = canvas.Drawing;
        // The copy hangs on the canvas entry, but its version follows the drawing, so a changed
        // drawing refills the same buffers.
        if (canvas.DeviceCopy is not GlGeometry geometry || geometry.Device != this)
            canvas.DeviceCopy = geometry = new GlGeometry(this);
        if (geometry.Version != drawing.Version)
        {
            geometry.Version = drawing.Version;
            geometry.FillCanvas(drawing.Vertices, drawing.Indices);
        }
        return geometry;
    }

    private void Switch(EnableCap state, bool on)
    {
        if (on)
            Gl.Enable(state);
        else
            Gl.Disable(state);
    }
}
