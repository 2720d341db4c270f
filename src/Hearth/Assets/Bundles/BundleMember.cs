namespace Hearth;

/// <summary>An asset to be written into a bundle.</summary>
public sealed record BundleMember(string Name, AssetKind Kind, ReadOnlyMemory<byte> Bytes)
{
    /// <summary>The assets that the member needs, in the form that <see cref="IAssetReferences"/> takes.</summary>
    public IReadOnlyList<string> References { get; init; } = [];
}

/// <summary>One entry of a bundle's table.</summary>
/// <param name="Offset">Counted from the bundle's first byte.</param>
internal sealed record BundleEntry(string Name, AssetKind Kind, long Offset, int Length, string[] References);
