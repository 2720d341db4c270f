namespace KilnEngine;

/// <summary>A loaded asset with the bundles that it needs.</summary>
public partial class AssetObject
{
    /// <summary>Its own bundle comes last.</summary>
    public List<BundleObject> get_dependence_bundles_ { get; } = [];
}
