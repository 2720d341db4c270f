namespace Hearth;

/// <summary>Finds what one member refers to, and logs faults with the member's name.</summary>
internal sealed class MemberReferences(AssetLibrary library, string label) : IAssetReferences
{
    public EngineObject? Find(string reference, Type type)
    {
        var asset = library.Find(reference, type);
        if (asset is null)
            Report($"there is no {type.Name} \"{reference}\" in the open bundles");
        return asset;
    }

    public void Report(string fault) => Log.Error($"{label}: {fault}");
}
