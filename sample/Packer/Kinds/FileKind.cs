namespace Packer.Kinds;

/// <summary>Base of the kinds that turn each file with a certain ending into one bundle.</summary>
public abstract class FileKind : ContentKind
{
    /// <summary>Sources that people write as JSON may end in ".json" on top, so that editors know them.</summary>
    private const string JsonEnding = ".json";

    protected abstract string[] Endings { get; }

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content) => content
        .FindAssets([.. Endings, .. Endings.Select(ending => ending + JsonEnding)])
        .Select(file => new PackUnit(AssetPathOf(file), [content.FullPath(file)]));

    private static string AssetPathOf(string file) =>
        file.EndsWith(JsonEnding, StringComparison.OrdinalIgnoreCase) ? file[..^JsonEnding.Length] : file;
}
