namespace Hearth;

/// <summary>Turns the bytes of one kind of bundle member into an asset.</summary>
/// <remarks>The engine registers all formats of its own assembly automatically.</remarks>
public interface IAssetFormat
{
    AssetKind Kind { get; }

    /// <summary>The created asset's class, or a base class of it.</summary>
    Type AssetType { get; }

    object Decode(ReadOnlyMemory<byte> bytes);

    EngineObject Create(string name, object decoded, IAssetReferences references);
}

/// <summary>Reads one kind of member in two steps, so that loading does not stall frames.</summary>
/// <remarks>Invalid bytes throw an <see cref="InvalidDataException"/>, which is logged with the member's name.</remarks>
public abstract class AssetFormat<TAsset, TDecoded> : IAssetFormat
    where TAsset : EngineObject
    where TDecoded : notnull
{
    public abstract AssetKind Kind { get; }

    public Type AssetType => typeof(TAsset);

    /// <summary>The slow step: checks and decodes. Runs on any thread and touches nothing but the bytes.</summary>
    protected abstract TDecoded Decode(ReadOnlyMemory<byte> bytes);

    /// <summary>The quick step on the main thread. The caller sets the asset's name.</summary>
    protected abstract TAsset Create(TDecoded decoded, IAssetReferences references);

    object IAssetFormat.Decode(ReadOnlyMemory<byte> bytes) => Decode(bytes);

    EngineObject IAssetFormat.Create(string name, object decoded, IAssetReferences references)
    {
        var asset = Create((TDecoded)decoded, references);
        asset.Name = name;
        return asset;
    }
}
