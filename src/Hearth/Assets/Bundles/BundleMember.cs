namespace Hearth;

/// <summary>An asset to be written into a bundle.</summary>
public sealed record BundleMember(string Name, AssetKind Kind, ReadOnlyMemory<byte> Bytes)
{
    /// <summary>Other assets that it needs, to be loaded ahead; written as <see cref="IAssetReferences"/> takes them.</summary>
    public IReadOnlyList<string> References { get; init; } = [];
}

/// <summary>One entry of a bundle's table.</summary>
/// <param name="Offset">Counted from the bundle's first byte.</param>
internal sealed record BundleEntry(string Name, AssetKind Kind, long Offset, int Length, string[] References);
