using System.Text;
using System.Text.RegularExpressions;

namespace Hearth;

/// <summary>The source text of one shader variant: its features and property names, the common part, and the source file.</summary>
internal sealed partial class ShaderSource
{
    private static readonly Dictionary<string, string> _files = [];

    /// <param name="shader">Declares the properties; null for the engine's own passes.</param>
    public ShaderSource(Shader? shader, ShaderPass pass, ShaderVariant variant, int level)
    {
        Name = $"{shader?.Name ?? pass.Source} ({string.Join(' ', pass.Features)}, {variant})";
        Textures = shader?.Parameters.Where(p => p.Kind == ShaderParameterKind.Texture).Select(p => p.Symbol).ToArray() ?? [];
        var head = Head(shader, pass, variant, level);
        var body = File("Common.glsl") + "\n" + File(pass.Source + ".glsl");
        Vertex = "#version 330 core\n#define VERTEX\n" + head + body;
        Fragment = "#version 330 core\n" + head + body;
    }

    public string Name { get; }

    public string Vertex { get; }

    public string Fragment { get; }

    /// <summary>Names of the textures, in the order of their units.</summary>
    public string[] Textures { get; }

    private string Head(Shader? shader, ShaderPass pass, ShaderVariant variant, int level)
    {
        var head = new StringBuilder();
        head.Append($"#define LEVEL {level}\n#define REGISTERS {shader?.Defaults.Length ?? 0}\n");
        foreach (var feature in pass.Features)
            head.Append($"#define {feature}\n");
        foreach (var part in Enum.GetValues<ShaderVariant>().Where(part => (variant & part) != 0))
            head.Append($"#define {part.ToString().ToUpperInvariant()}\n");
        foreach (var texture in Textures)
            head.Append($"uniform sampler2D {texture};\n");
        foreach (var parameter in shader?.Parameters ?? [])
        {
            if (parameter.Kind != ShaderParameterKind.Texture)
                head.Append($"#define {parameter.Symbol} {shader!.SymbolOf(parameter.Id)}\n");
            head.Append($"#define HAS_{parameter.Symbol.TrimStart('_')}\n");
        }
        return head.ToString();
    }

    /// <summary>Reads a source file; each line that includes another file is replaced by that file.</summary>
    private static string File(string name)
    {
        if (!_files.TryGetValue(name, out var text))
            _files[name] = text = IncludeLine().Replace(ShaderLibrary.ReadText(name), line => File(line.Groups[1].Value));
        return text;
    }

    [GeneratedRegex("""^#include "(.+)"$""", RegexOptions.Multiline)]
    private static partial Regex IncludeLine();
}
