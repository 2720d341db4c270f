using System.Numerics;
using Hearth;

namespace Tessel;

// The kinds in this file are kept for scripts; compiled code only reads and writes them.

/// <summary>A chain of points with a trigger at the last one.</summary>
[ScriptVisible, TesselNode(typeof(Box))]
public partial class Box : BaseNode<Box>, ICloneableTo
{
    public float TriggerRaidus = 2;
    public List<Vector3>? Points = [];
    public uint PointCount;

    /// <summary>The points are added to the target's own.</summary>
    public object CloneTo(object? target)
    {
        var box = target as Box ?? new Box();
        (box.Position, box.Rotation, box.Scale, box.Id) = (Position, Rotation, Scale, Id);
        (box.TriggerRaidus, box.PointCount) = (TriggerRaidus, PointCount);
        (box.Points ??= []).AddRange(Points ?? []);
        return box;
    }
}

/// <summary>The start of a jump.</summary>
[ScriptVisible, TesselNode(typeof(FlyingPos))]
public class FlyingPos : BaseNode<FlyingPos>
{
    public enum AnimationType
    {
        JUMP_01 = 1,
        JUMP_02 = 2,
        JUMP_03 = 3,
    }

    public Vector3 Destination;
    public float TriggerRaidus;
    public AnimationType Animation;

    /// <summary>Height of the jump over time, from 0 to 1.</summary>
    public Curve? Curve = new();

    public bool ShowEffect;
    public Vector3 EffectPosition;
}

/// <summary>A stone that falls when someone comes near.</summary>
[ScriptVisible, TesselNode(typeof(HugeStone))]
public class HugeStone : BaseNode<HugeStone>
{
    public float TriggerRaidus = 2;
    public Vector3 Destination;
    public float DamageRaidus = 2;
}

[ScriptVisible, TesselNode(typeof(Poison))]
public partial class Poison : BaseNode<Poison>
{
    public NodeTemplateInfo? TemplateInfo = new();
}

[ScriptVisible, TesselNode(typeof(Trap))]
public class Trap : BaseNode<Trap>
{
    public enum ETrapType
    {
        Trap1 = 1,
        Trap2 = 2,
        Trap3 = 3,
    }

    public ETrapType Type = ETrapType.Trap1;
    public uint ExcelId;
}

/// <summary>The switch that triggers a trap.</summary>
[ScriptVisible, TesselNode(typeof(Trap1Switch))]
public class Trap1Switch : BaseNode<Trap1Switch>
{
    public uint TrapId;
}
