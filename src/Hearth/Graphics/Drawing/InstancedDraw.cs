using System.Numerics;

namespace Hearth;

/// <summary>One part of a mesh at many poses, without scene objects. It casts and takes no projected shadow.</summary>
/// <param name="Properties">Lie over the material's values; a list among them has one value for each pose.</param>
public readonly record struct InstancedDraw(Mesh Mesh, int Part, Material Material, List<Matrix4x4> Poses, PropertyValues? Properties, int Layer);
