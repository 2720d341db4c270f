using System.Text.Json.Nodes;
using Packer.Models;
using Packer.Pictures;

namespace Packer.Templates;

/// <summary>Finds what the short names in templates mean: sprites, colours of the palette, and the templates and models that they use.</summary>
internal sealed class ContentNames
{
    private const string PaletteFile = "palette.json";
    private const string BareEnding = ".bare";
    private const string TemplateEnding = ".template.json";

    private readonly ContentFolder _content;
    private readonly Dictionary<string, AtlasFolder> _atlases;
    private readonly Dictionary<string, string> _colors = [];

    public ContentNames(ContentFolder content)
    {
        _content = content;
        Models = new ModelSources(content);
        _atlases = AtlasFolder.FindAll(content).ToDictionary(atlas => atlas.Name);
        if (content.Files.Contains(PaletteFile))
        {
            foreach (var (name, color) in JsonSource.Read(content.FullPath(PaletteFile)))
                _colors[name] = (string)color!;
        }
        Stamp = string.Join(
            ';', _colors.Select(color => $"{color.Key}={color.Value}").Concat(_atlases.Values.SelectMany(atlas => atlas.Pieces.Values)));
    }

    public ModelSources Models { get; }

    /// <summary>Changes with the palette, and when a sprite is added or removed.</summary>
    public string Stamp { get; }

    /// <summary>Finds a sprite such as "Mainwindow@Bg_50green" of the atlas "Mainwindow"; null if it does not exist.</summary>
    public string? FindSprite(string name) =>
        AtlasOf(name) is { } atlas && atlas.Pieces.ContainsKey(name) ? $"{PackOutput.ReferenceTo(atlas.Path)}#{name}" : null;

    /// <summary>Finds all sprites of an atlas for "Mainwindow@*", or those of a folder in it for "Mainwindow@Icons@*".</summary>
    public string[] FindSprites(string pattern) => AtlasOf(pattern) is not { } atlas || !pattern.EndsWith("@*", StringComparison.Ordinal)
        ? []
        : [.. atlas.Pieces.Keys.Where(name => name.StartsWith(pattern[..^1], StringComparison.Ordinal))];

    /// <summary>Finds "$ember", or "$ember/50" at half opacity; null if the palette has no such colour.</summary>
    public string? FindColor(string name)
    {
        var slash = name.IndexOf('/');
        if (!_colors.TryGetValue(slash < 0 ? name[1..] : name[1..slash], out var color))
            return null;
        if (slash < 0)
            return color;
        return int.TryParse(name[(slash + 1)..], out var percent) ? color + ((int)MathF.Round(percent * 2.55f)).ToString("X2") : null;
    }

    /// <summary>Reads what a template may use, by its path below "Assets/Res", or with "Resources/" in front: another template,
    /// without ending, or a model with the ending ".model" or ".bare".</summary>
    public JsonObject ReadTree(string name)
    {
        if (FindModel(name) is { } model)
            return Models.Get(model).Tree(bare: name.EndsWith(BareEnding, StringComparison.Ordinal));
        return JsonSource.Read(FindTemplate(name) ?? throw new PackMistake($"there is no template \"{name}\" to use"));
    }

    /// <summary>The source of what <see cref="ReadTree"/> finds by a name, to list among a unit's sources.</summary>
    public string? FindSource(string name) => FindModel(name) is { } model ? Models.SourceOf(model) : FindTemplate(name);

    private AtlasFolder? AtlasOf(string sprite) => _atlases.GetValueOrDefault(sprite.Split('@')[0]);

    private string? FindModel(string name) => Candidates(name.Replace(BareEnding, ModelSources.Ending)).FirstOrDefault(Models.Has);

    private string? FindTemplate(string name) =>
        Candidates(name + TemplateEnding).Select(_content.FullPath).FirstOrDefault(File.Exists);

    private static string[] Candidates(string name) => [$"{ContentFolder.Assets}/Res/{name}", name];
}
