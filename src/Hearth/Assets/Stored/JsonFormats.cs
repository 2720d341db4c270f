using System.Text.Json;

namespace Hearth;

/// <summary>Base of the formats that use JSON: parsed in the background, built on the main thread.</summary>
internal abstract class JsonFormat<TAsset> : AssetFormat<TAsset, JsonDocument>
    where TAsset : EngineObject
{
    private static readonly JsonDocumentOptions _options = new()
    {
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
        MaxDepth = 256,
    };

    protected override JsonDocument Decode(ReadOnlyMemory<byte> bytes)
    {
        try
        {
            return JsonDocument.Parse(bytes, _options);
        }
        catch (JsonException failure)
        {
            throw new InvalidDataException(failure.Message, failure);
        }
    }
}

/// <summary>Reads templates: trees of objects, kept outside the scenes to be cloned.</summary>
internal sealed class TemplateFormat : JsonFormat<SceneObject>
{
    public override AssetKind Kind => AssetKind.Template;

    protected override SceneObject Create(JsonDocument decoded, IAssetReferences references)
    {
        using (decoded)
            return TreeReader.Read([decoded.RootElement], references)[0];
    }
}

/// <summary>Reads data assets, whose class is named in the file.</summary>
internal sealed class DataFormat : JsonFormat<DataAsset>
{
    public override AssetKind Kind => AssetKind.Data;

    protected override DataAsset Create(JsonDocument decoded, IAssetReferences references)
    {
        using (decoded)
            return new StoredReader(references, null).ReadDataAsset(decoded.RootElement, null);
    }
}

/// <summary>Reads scenes, whose objects are built only when the scene opens.</summary>
internal sealed class SceneFormat : JsonFormat<SceneFile>
{
    public override AssetKind Kind => AssetKind.Scene;

    protected override SceneFile Create(JsonDocument decoded, IAssetReferences references) => new(decoded, references);
}
