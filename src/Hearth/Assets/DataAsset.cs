namespace Hearth;

/// <summary>Base of the game's typed data assets; bundles carry their <see cref="StoredAttribute"/> members.</summary>
public abstract class DataAsset : Asset
{
}
