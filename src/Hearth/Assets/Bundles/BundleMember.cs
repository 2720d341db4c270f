namespace Hearth;

/// <summary>What is written into a bundle.</summary>
public sealed record BundleMember(string Name, AssetKind Kind, ReadOnlyMemory<byte> Bytes)
{
    /// <summary>Other assets that it needs, so that they can be read ahead; as <see cref="IAssetReferences"/> takes them.</summary>
    public IReadOnlyList<string> References { get; init; } = [];
}

/// <summary>One line of a bundle's table.</summary>
/// <param name="Offset">From the bundle's first byte.</param>
internal sealed record BundleEntry(string Name, AssetKind Kind, long Offset, int Length, string[] References);
