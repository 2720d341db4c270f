/*
 * Reads the camera's culling settings once, at construction, then tests boxes against the layer
 * mask, the frustum and the layer's distance limit, stopping at the first failure.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Decides what a camera sees: by layer, frustum, and the greatest distance of each layer.</summary>
internal readonly struct CameraCulling(Camera camera)
{
    private readonly Frustum _frustum = new(camera.CullingMatrix);
    private readonly int _layers = camera.CullingMask;
    private readonly float[]? _distances = camera.CullDistances;
    private readonly bool _isSpherical = camera.SphericalCulling;
    private readonly Vector3 _eye = camera.Transform.Position;
    private readonly Vector3 _forward = camera.Transform.Forward;

    public bool Includes(in Bounds box, int layerBit) =>
        (_layers & layerBit) != 0 && _frustum.Touches(box) && IsNearEnough(box, BitOperations.TrailingZeroCount(layerBit));

    private bool IsNearEnough(in Bounds box, int layer)
    {
        if (_distances is null || layer >= _distances.Length || _distances[layer] <= 0)
            return true;
        var away = box.Center - _eye;
        var distance = _isSpherical ? away.Length() : Vector3.Dot(away, _forward);
        // Measures to the near side of the box's bounding sphere: with a limit of 100 and a half
        // diagonal of 5, a centre at 104 still passes.
        return distance - box.Extents.Length() <= _distances[layer];
    }
}
