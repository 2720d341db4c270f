namespace Hearth;

/// <summary>Compiled shaders: made when they are first needed, or before, one in each frame, so that no fight stutters.</summary>
internal sealed partial class GlDevice
{
    private readonly List<GlProgram?> _programs = [];
    private readonly List<bool> _tried = [];
    private readonly (Shader Shader, ShaderPass Pass, ShaderVariant Variant)[] _all = [.. ListAll()];
    private int _level = new QualitySettings().Level;
    private int _prepared;

    public void Prepare(Shader shader)
    {
        foreach (var pass in shader.Passes)
        {
            foreach (var variant in pass.Variants)
                ProgramFor(shader, pass, variant);
        }
    }

    /// <summary>None for a source that the driver refused.</summary>
    private GlProgram? ProgramFor(Shader? shader, ShaderPass pass, ShaderVariant variant)
    {
        var index = IndexOf(pass, variant);
        while (_programs.Count <= index)
        {
            _programs.Add(null);
            _tried.Add(false);
        }
        if (_tried[index])
            return _programs[index];
        _tried[index] = true;
        _program = null;
        return _programs[index] = GlProgram.Compile(Gl, new ShaderSource(shader, pass, variant, _level));
    }

    private void PrepareNextProgram()
    {
        while (_prepared < _all.Length)
        {
            var (shader, pass, variant) = _all[_prepared++];
            var index = IndexOf(pass, variant);
            if (index < _tried.Count && _tried[index])
                continue;
            ProgramFor(shader, pass, variant);
            return;
        }
    }

    private void ForgetPrograms(int level)
    {
        _level = level;
        _prepared = 0;
        foreach (var program in _programs)
        {
            if (program is not null)
                Gl.DeleteProgram(program.Name);
        }
        _programs.Clear();
        _tried.Clear();
    }

    private static int IndexOf(ShaderPass pass, ShaderVariant variant) => pass.Number * (int)ShaderVariant.Count + (int)variant;

    private static IEnumerable<(Shader Shader, ShaderPass Pass, ShaderVariant Variant)> ListAll() =>
        from shader in ShaderLibrary.All
        from pass in shader.Passes
        from variant in pass.Variants
        select (shader, pass, variant);
}
