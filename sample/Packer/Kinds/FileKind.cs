namespace Packer.Kinds;

/// <summary>Base of the kinds that turn each file with a certain ending into one bundle.</summary>
public abstract class FileKind : ContentKind
{
    /// <summary>Optional second ending of sources written as JSON, so that editors recognise them.</summary>
    private const string JsonEnding = ".json";

    protected abstract string[] Endings { get; }

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content) => content
        .FindAssets([.. Endings, .. Endings.Select(ending => ending + JsonEnding)])
        .Select(file => new PackUnit(AssetPathOf(file), [content.FullPath(file)]));

    private static string AssetPathOf(string file) =>
        file.EndsWith(JsonEnding, StringComparison.OrdinalIgnoreCase) ? file[..^JsonEnding.Length] : file;
}
