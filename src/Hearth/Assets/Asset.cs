namespace Hearth;

/// <summary>Base of what bundles hold besides templates, such as pictures, meshes and sounds.</summary>
/// <remarks>Destroying an asset never breaks its users: they keep using its data or skip it.</remarks>
public abstract class Asset : EngineObject
{
}
