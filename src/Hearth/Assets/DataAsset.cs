namespace Hearth;

/// <summary>Base of data assets, which have classes of their own; bundles carry their <see cref="StoredAttribute"/> members.</summary>
public abstract class DataAsset : Asset
{
    /// <summary>Whether the asset belongs to one template. Each clone then gets its own
    /// copy, which may refer to the clone's objects.</summary>
    internal bool Embedded { get; set; }
}
