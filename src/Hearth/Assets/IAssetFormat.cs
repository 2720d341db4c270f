namespace Hearth;

/// <summary>Turns the bytes of one kind of bundle member into an asset; each module brings those of its own kinds.</summary>
/// <remarks>Classes that implement it are found by themselves. Bad bytes end in an <see cref="InvalidDataException"/>,
/// which the bundle logs with the member's name.</remarks>
public interface IAssetFormat
{
    AssetKind Kind { get; }

    Asset Read(string name, ReadOnlyMemory<byte> bytes, IAssetReferences references);
}

/// <summary>Looks up what a member refers to, in the open bundles and the built-in resources.</summary>
public interface IAssetReferences
{
    /// <param name="reference">"asset path" or "asset path#member"; a leading "builtin:" means a built-in resource.</param>
    T? Find<T>(string reference) where T : Asset;
}
