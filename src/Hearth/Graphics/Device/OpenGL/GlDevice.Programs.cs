/*
 * Keeps one compiled program per pass and variant for the current quality level. Prepare and
 * PrepareNextProgram both go through ProgramFor, which compiles only what _programs lacks.
 * EndFrame has at most one more listed program compiled per call, and BeginFrame drops them all
 * when the quality level changes.
 */
namespace Hearth;

/// <summary>Compiles shaders on first use, or ahead of it, one per frame, so that the game does not stutter.</summary>
internal sealed partial class GlDevice
{
    private readonly Dictionary<int, GlProgram?> _programs = [];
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

    /// <summary>Null if the driver refused the source.</summary>
    private GlProgram? ProgramFor(Shader? shader, ShaderPass pass, ShaderVariant variant)
    {
        var key = KeyOf(pass, variant);
        // A stored null also counts as known, so a refused source is not compiled again until
        // ForgetPrograms clears the table.
        if (_programs.TryGetValue(key, out var known))
            return known;
        // A successful Compile puts its own program into use, so the remembered one no longer
        // holds.
        _program = null;
        return _programs[key] = GlProgram.Compile(Gl, new ShaderSource(shader, pass, variant, _level));
    }

    private void PrepareNextProgram()
    {
        while (_prepared < _all.Length)
        {
            var (shader, pass, variant) = _all[_prepared++];
            if (_programs.ContainsKey(KeyOf(pass, variant)))
                continue;
            ProgramFor(shader, pass, variant);
            return;
        }
    }

    /// <summary>
    /// _prepared restarts at 0, so EndFrame works through the whole list again for the new level.
    /// </summary>
    private void ForgetPrograms(int level)
    {
        _level = level;
        _prepared = 0;
        foreach (var program in _programs.Values)
        {
            if (program is not null)
                Gl.DeleteProgram(program.Name);
        }
        _programs.Clear();
    }

    /// <summary>
    /// Pass 5 of variant 2 gives 131077; pass numbers below 65536 cannot run into the variant's
    /// bits.
    /// </summary>
    private static int KeyOf(ShaderPass pass, ShaderVariant variant) => ((int)variant << 16) + pass.Number;

    private static IEnumerable<(Shader Shader, ShaderPass Pass, ShaderVariant Variant)> ListAll() =>
        from shader in ShaderLibrary.All
        from pass in shader.Passes
        from variant in pass.Variants
        select (shader, pass, variant);
}
