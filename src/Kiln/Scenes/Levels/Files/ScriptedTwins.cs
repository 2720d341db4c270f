/*
 * Holds the stored counterparts of point chains, jumps, falling stones, poisoned areas, traps and
 * trap switches. Each twin takes its values from a node in UpdateData and gives them to a new node
 * in CreateOwnNode. Most values pass over unchanged, but a jump's curve is split into keys and two
 * wrap modes and put together again later. The field names, with their spelling and case, become
 * member names in the level file, so they must stay as they are.
 */
using System.Numerics;
using Hearth;

namespace Tessel;

/// <summary>The twin of a chain of points.</summary>
public class BoxSerializeData : SerializeBaseNodeData
{
    public float TriggerRaidus;
    /// <summary>
    /// May be null. UpdateData takes over the node's own list and makes no copy, so points added to
    /// one appear in the other.
    /// </summary>
    public List<Vector3>? Points;
    /// <summary>
    /// Copied from the node as a separate value; nothing here derives it from Points or compares
    /// the two.
    /// </summary>
    public uint PointCount;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not Box own)
            return;
        TriggerRaidus = own.TriggerRaidus;
        Points = own.Points;
        PointCount = own.PointCount;
    }

    protected override BaseGenericNode CreateOwnNode() => new Box
    {
        TriggerRaidus = TriggerRaidus,
        Points = Points,
        PointCount = PointCount,
    };
}

/// <summary>The twin of a jump.</summary>
public class FlyingPosSerializeData : SerializeBaseNodeData
{
    public Vector3 Destination;
    public float TriggerRaidus;
    public FlyingPos.AnimationType Animation;
    /// <summary>
    /// The curve's keys, or null if no curve has been taken over. Each element is stored through
    /// the surrogate for CurveKey.
    /// </summary>
    public CurveKey[]? keys;
    public CurveWrap postWrapMode;
    public CurveWrap preWrapMode;
    public bool ShowEffect;
    public Vector3 EffectPosition;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not FlyingPos own)
            return;
        Destination = own.Destination;
        TriggerRaidus = own.TriggerRaidus;
        Animation = own.Animation;
        ShowEffect = own.ShowEffect;
        EffectPosition = own.EffectPosition;
        // A node without a curve leaves these three fields as they were, so in a new twin keys
        // stays null.
        if (own.Curve is { } curve)
            (keys, postWrapMode, preWrapMode) = (curve.Keys, curve.WrapAfter, curve.WrapBefore);
    }

    /// <summary>
    /// Always gives the node a curve. With keys null the curve has no keys, so a jump whose Curve
    /// was null comes back with an empty Curve instead.
    /// </summary>
    protected override BaseGenericNode CreateOwnNode() => new FlyingPos
    {
        Destination = Destination,
        TriggerRaidus = TriggerRaidus,
        Animation = Animation,
        ShowEffect = ShowEffect,
        EffectPosition = EffectPosition,
        Curve = new Curve(keys ?? []) { WrapAfter = postWrapMode, WrapBefore = preWrapMode },
    };
}

/// <summary>The twin of a falling stone.</summary>
public class HugeStoneSerializeData : SerializeBaseNodeData
{
    /// <summary>
    /// Both radii start at 2 and hold that value until a node or a file supplies another.
    /// </summary>
    public float TriggerRaidus = 2;
    public Vector3 Destination;
    public float DamageRaidus = 2;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not HugeStone own)
            return;
        TriggerRaidus = own.TriggerRaidus;
        Destination = own.Destination;
        DamageRaidus = own.DamageRaidus;
    }

    protected override BaseGenericNode CreateOwnNode() => new HugeStone
    {
        TriggerRaidus = TriggerRaidus,
        Destination = Destination,
        DamageRaidus = DamageRaidus,
    };
}

/// <summary>The twin of a poisoned area.</summary>
public class PoisonSerializeData : SerializeBaseNodeData
{
    public NodeTemplateInfo? TemplateInfo = new();

    /// <summary>
    /// The template is the one value this class adds to the base fields, and it is shared with the
    /// node, not cloned.
    /// </summary>
    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not Poison own)
            return;
        TemplateInfo = own.TemplateInfo;
    }

    protected override BaseGenericNode CreateOwnNode() => new Poison
    {
        TemplateInfo = TemplateInfo,
    };
}

/// <summary>The twin of a trap.</summary>
public class TrapSerializeData : SerializeBaseNodeData
{
    /// <summary>
    /// Starts as Trap1, whatever the enum's zero value is. It is stored as a record that holds the
    /// underlying number.
    /// </summary>
    public Trap.ETrapType Type = Trap.ETrapType.Trap1;
    public uint ExcelId;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not Trap own)
            return;
        Type = own.Type;
        ExcelId = own.ExcelId;
    }

    protected override BaseGenericNode CreateOwnNode() => new Trap
    {
        Type = Type,
        ExcelId = ExcelId,
    };
}

/// <summary>The twin of a trap's switch.</summary>
public class Trap1SwitchSerializeData : SerializeBaseNodeData
{
    public uint TrapId;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not Trap1Switch own)
            return;
        TrapId = own.TrapId;
    }

    protected override BaseGenericNode CreateOwnNode() => new Trap1Switch
    {
        TrapId = TrapId,
    };
}
