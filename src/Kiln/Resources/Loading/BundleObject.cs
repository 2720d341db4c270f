using Hearth;

namespace KilnEngine;

/// <summary>An open bundle.</summary>
public partial class BundleObject
{
    public Bundle? get_asset_bundle_ { get; protected set; }
}
