namespace Hearth;

/// <summary>Base of what bundles hold: pictures, meshes, materials, templates, sounds, texts and data.</summary>
/// <remarks>A destroyed asset never breaks its users: they go on with its data or skip it.</remarks>
public abstract class Asset : EngineObject
{
}
