namespace Hearth;

/// <summary>Base of everything that bundles hold: pictures, meshes, materials, templates, sounds, texts and data.</summary>
/// <remarks>Destroying an asset never breaks its users: they keep using its data or skip it.</remarks>
public abstract class Asset : EngineObject
{
}
