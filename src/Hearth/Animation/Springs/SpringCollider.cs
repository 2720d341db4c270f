using System.Numerics;

namespace Hearth;

/// <summary>What spring bones are kept away from.</summary>
public abstract class SpringColliderBase : Component
{
    /// <summary>The axis along which it lies: 0 x, 1 y, 2 z.</summary>
    [Stored] public int Direction { get; set; } = 1;

    [Stored] public Vector3 Center { get; set; }

    /// <summary>0 keeps bones outside, 1 inside.</summary>
    [Stored] public int Bound { get; set; }
}

/// <summary>A sphere, or a capsule when its height is larger than its width.</summary>
public sealed class SpringCollider : SpringColliderBase
{
    [Stored] public float Radius { get; set; } = 0.5f;

    [Stored] public float Height { get; set; }
}

/// <summary>An endless plane.</summary>
public sealed class SpringPlane : SpringColliderBase
{
}
