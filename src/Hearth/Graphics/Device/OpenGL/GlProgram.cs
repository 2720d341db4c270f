/*
 * Turns a shader source into a linked program and fixes which texture unit each of its samplers
 * reads. Compile builds both stages, links them, sets the samplers once and returns the wrapper,
 * whose constructor looks up the uniforms that change between draws. The unit constants are shared
 * with the code that binds textures, so both sides must keep to them. A failure at any stage is
 * logged and gives null.
 */
using Silk.NET.OpenGL;

namespace Hearth;

/// <summary>One compiled variant of a shader source.</summary>
internal sealed class GlProgram
{
    /// <summary>Texture unit of the data buffer; the material's textures follow it.</summary>
    public const int DataUnit = 0;

    /// <summary>
    /// The units follow one another without gaps: if MostTextures were 8, materials would use 1 to
    /// 8, shadows 9 and the lightmap 13.
    /// </summary>
    public const int ShadowUnit = DataUnit + 1 + Shader.MostTextures;
    public const int LookUpUnit = ShadowUnit + 1;
    public const int BackdropUnit = LookUpUnit + 1;
    public const int BackdropDepthUnit = BackdropUnit + 1;
    public const int LightmapUnit = BackdropDepthUnit + 1;

    private readonly GL _gl;
    private readonly int _firstRecord;

    private GlProgram(GL gl, uint name)
    {
        _gl = gl;
        Name = name;
        // A uniform the program lacks gets location -1, and OpenGL ignores writes to it, so
        // variants need not declare them all.
        _firstRecord = gl.GetUniformLocation(name, "firstRecord");
        Unproject = gl.GetUniformLocation(name, "unproject");
        BackdropArea = gl.GetUniformLocation(name, "backdropArea");
        LightmapPlace = gl.GetUniformLocation(name, "lightmapPlace");
    }

    public uint Name { get; }

    public int Unproject { get; }

    public int BackdropArea { get; }

    public int LightmapPlace { get; }

    /// <summary>Compiles a source; null, with the driver's message logged, if it fails.</summary>
    public static GlProgram? Compile(GL gl, ShaderSource source)
    {
        // Both stages are compiled before the check, so a source with errors in both logs both.
        var vertex = CompileStage(gl, ShaderType.VertexShader, source.Name, source.Vertex);
        var fragment = CompileStage(gl, ShaderType.FragmentShader, source.Name, source.Fragment);
        if (vertex == 0 || fragment == 0)
            return null;
        var name = gl.CreateProgram();
        gl.AttachShader(name, vertex);
        gl.AttachShader(name, fragment);
        gl.LinkProgram(name);
        // OpenGL keeps attached shaders alive until their program is deleted, so only the separate
        // handles end here.
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        if (gl.GetProgram(name, ProgramPropertyARB.LinkStatus) == 0)
        {
            Log.Error($"shader {source.Name} does not link: {gl.GetProgramInfoLog(name)}");
            gl.DeleteProgram(name);
            return null;
        }
        // Uniform1 writes to the program in use, so this must precede the sampler setup. The
        // program stays in use afterwards, which is why ProgramFor forgets the remembered one.
        gl.UseProgram(name);
        gl.Uniform1(gl.GetUniformLocation(name, "data"), DataUnit);
        gl.Uniform1(gl.GetUniformLocation(name, "shadowPicture"), ShadowUnit);
        gl.Uniform1(gl.GetUniformLocation(name, "lookUp"), LookUpUnit);
        gl.Uniform1(gl.GetUniformLocation(name, "backdrop"), BackdropUnit);
        gl.Uniform1(gl.GetUniformLocation(name, "backdropDepth"), BackdropDepthUnit);
        gl.Uniform1(gl.GetUniformLocation(name, "lightmap"), LightmapUnit);
        // Texture i reads unit 1 + i, in the order in which BindTextures fills the slots.
        for (var i = 0; i < source.Textures.Length; i++)
            gl.Uniform1(gl.GetUniformLocation(name, source.Textures[i]), DataUnit + 1 + i);
        var view = gl.GetUniformBlockIndex(name, "View");
        // The largest uint is OpenGL's answer for a block the program does not have.
        if (view != uint.MaxValue)
            gl.UniformBlockBinding(name, view, 0);
        return new GlProgram(gl, name);
    }

    /// <summary>
    /// Goes to whichever program is in use, so this one must have been put into use before.
    /// </summary>
    public void SetFirstRecord(int record) => _gl.Uniform1(_firstRecord, record);

    private static uint CompileStage(GL gl, ShaderType stage, string name, string text)
    {
        var shader = gl.CreateShader(stage);
        gl.ShaderSource(shader, text);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0)
            return shader;
        Log.Error($"{stage} of {name} does not compile: {gl.GetShaderInfoLog(shader)}");
        gl.DeleteShader(shader);
        // OpenGL never gives a shader the name 0, so Compile can take it for failure.
        return 0;
    }
}
