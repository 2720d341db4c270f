using System.Text.Json.Nodes;
using Packer.Models;

namespace Packer.Templates;

/// <summary>Short names that templates use: sprites by atlas, colours of the palette, other templates.</summary>
internal sealed class ContentNames
{
    private const string PaletteFile = "palette.json";
    private const string TemplateEnding = ".template.json";

    private readonly ContentFolder _content;
    private readonly Dictionary<string, string> _atlases = [];
    private readonly Dictionary<string, string> _colors = [];

    public ContentNames(ContentFolder content)
    {
        _content = content;
        Models = new ModelSources(content);
        foreach (var folder in AtlasFolders(content))
            _atlases[Path.GetFileNameWithoutExtension(folder)] = folder;
        if (content.Files.Contains(PaletteFile))
        {
            foreach (var (name, color) in JsonSource.Read(content.FullPath(PaletteFile)))
                _colors[name] = (string)color!;
        }
        Stamp = string.Join(';', _atlases.Concat(_colors).Select(pair => $"{pair.Key}={pair.Value}"));
    }

    public ModelSources Models { get; }

    /// <summary>Changes when any name means something else.</summary>
    public string Stamp { get; }

    /// <summary>Folders "Name.atlas" whose pictures are packed together.</summary>
    public static IEnumerable<string> AtlasFolders(ContentFolder content) => content.Files
        .Select(file => (File: file, End: file.IndexOf(ContentFolder.AtlasEnding + "/", StringComparison.Ordinal)))
        .Where(found => found.End > 0)
        .Select(found => found.File[..(found.End + ContentFolder.AtlasEnding.Length)])
        .Distinct();

    /// <summary>"Mainwindow@Bg_50green" by the atlas before the first "@"; none when there is no such atlas.</summary>
    public string? FindSprite(string name)
    {
        var at = name.IndexOf('@');
        return at > 0 && _atlases.TryGetValue(name[..at], out var folder) ? $"{PackOutput.ReferenceTo(folder)}#{name}" : null;
    }

    /// <summary>"$ember", or "$ember/50" at half opacity; none when the palette has no such colour.</summary>
    public string? FindColor(string name)
    {
        var slash = name.IndexOf('/');
        if (!_colors.TryGetValue(slash < 0 ? name[1..] : name[1..slash], out var color))
            return null;
        return slash < 0 ? color : color + ((int)MathF.Round(int.Parse(name[(slash + 1)..]) * 2.55f)).ToString("X2");
    }

    /// <summary>What a template may use, by its path below "Assets/Res", or with "Resources/" in front: another template,
    /// without ending, or a model with the ending ".model".</summary>
    public JsonObject ReadTree(string name)
    {
        if (FindModel(name) is { } model)
            return Models.Get(model).Tree();
        return JsonSource.Read(FindTemplate(name) ?? throw new PackMistake($"there is no template \"{name}\" to use"));
    }

    /// <summary>The file behind that; none for what is made by code.</summary>
    public string? FindFile(string name) => FindModel(name) is { } model ? Models.FindFile(model) : FindTemplate(name);

    private string? FindModel(string name) => Candidates(name).FirstOrDefault(Models.Has);

    private string? FindTemplate(string name) =>
        Candidates(name + TemplateEnding).Select(_content.FullPath).FirstOrDefault(File.Exists);

    private static string[] Candidates(string name) => [$"{ContentFolder.Assets}/Res/{name}", name];
}
