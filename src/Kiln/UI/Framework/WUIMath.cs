using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Where things of the interface are.</summary>
public static partial class WUIMath
{
    /// <summary>The topmost interface object under a point of the screen.</summary>
    public static SceneObject? GetRaycastObj(Vector2 pos, PointerEvent eventData, List<SceneObject>? exclude, int flag) => null;
}
