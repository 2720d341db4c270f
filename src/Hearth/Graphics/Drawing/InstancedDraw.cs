using System.Numerics;

namespace Hearth;

/// <summary>One part of a mesh at many poses, without scene objects. It neither casts nor receives projected shadows.</summary>
/// <param name="Properties">Override the material's values; lists have one value for each pose.</param>
public readonly record struct InstancedDraw(Mesh Mesh, int Part, Material Material, List<Matrix4x4> Poses, PropertyValues? Properties, int Layer);
