using System.Numerics;
using Hearth;
using Tessel.External;

namespace Tessel;

/// <summary>The common part of the twins of monsters and monster groups. On its own it stands for a plain node.</summary>
public class MonsterBaseSerializeData : SerializeBaseNodeData
{
    public BindPathInfo? Path;
    public DummyAI? AI;
    public bool SpawnDirectly = true;
    public string? SpawnAnimationName = "born";
    public uint ExcelId;
}

/// <summary>The twin of a single monster.</summary>
public class MonsterSerializeData : MonsterBaseSerializeData
{
    protected override BaseGenericNode NewNode() => new Monster();
}

/// <summary>The twin of a monster group. Files hold two members ExcelId for it; the inherited fields are written with their defaults.</summary>
public class MonsterGroupSerializeData : MonsterBaseSerializeData
{
    public new uint ExcelId;
    public float SpawnRadius = 5;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        (Path, AI, SpawnDirectly, SpawnAnimationName, base.ExcelId) = (null, null, true, "born", 0);
    }

    protected override BaseGenericNode NewNode() => new MonsterGroup();
}

/// <summary>The twin of a person.</summary>
public class NPCSerializeData : SerializeBaseNodeData
{
    public Relationship Relationship;
    public uint ExcelId;
    public int Mark;
    public uint State = 1;
    public BindPathInfo? Path;
    public DummyAI? AI;
    public bool spawnDirectly = true;

    protected override BaseGenericNode NewNode() => new NPC();
}

/// <summary>The twin of a named position.</summary>
public class TagSerializeData : SerializeBaseNodeData
{
    public string? Type = Tag.BornPos;
    public float SphereRadius;
    public NodeTemplateInfo? TemplateInfo = new();

    protected override BaseGenericNode NewNode() => new Tag();
}

/// <summary>The twin of a gatherable thing.</summary>
public class CollectionSerializeData : SerializeBaseNodeData
{
    public uint ExcelId;
    public bool SpawnDirectly = true;

    protected override BaseGenericNode NewNode() => new Collection();
}

/// <summary>The twin of a trigger volume.</summary>
public class ColliderSerializeData : SerializeBaseNodeData
{
    public uint TriggerNpcId;
    public bool SpawnDirectly;
    public NodeTemplateInfo? TemplateInfo;
    public ShapeInfo? Shape;
    public Collider.ETypeLifeTime LifeTime;
    public bool NeedNavigate;
    public uint PreMainTaskId;

    protected override BaseGenericNode NewNode() => new Collider();
}

/// <summary>The twin of a door.</summary>
public class DoorSerializeData : SerializeBaseNodeData
{
    [ExcelId(ExcelKeyList.Door)] public uint ExcelId;
    public bool SpawnDirectly;
    public Vector2 Size;
    public short Flag;

    protected override BaseGenericNode NewNode() => new Door();
}

/// <summary>The twin of a usable model.</summary>
public class InteractionSerializeData : SerializeBaseNodeData
{
    public bool SpawnDirectly = true;
    public NodeTemplateInfo? TemplateInfo = new();
    public BindPathInfo? Path;
    public DummyAI? AI;
    public ShapeInfo? Shape = new();

    protected override BaseGenericNode NewNode() => new Interaction();
}

/// <summary>The twin of a piece of scenery.</summary>
public class OrdinaryObjectSerializeData : SerializeBaseNodeData
{
    public bool InitHideNode;
    public bool SpawnDirectly = true;
    public string? HeadName = "";
    public Vector3 HeadNamePosOffset;
    public NodeTemplateInfo? TemplateInfo = new();

    protected override BaseGenericNode NewNode() => new OrdinaryObject();
}

/// <summary>The twin of a chain of points.</summary>
public class BoxSerializeData : SerializeBaseNodeData
{
    public float TriggerRaidus;
    public List<Vector3>? Points;
    public uint PointCount;

    protected override BaseGenericNode NewNode() => new Box();
}

/// <summary>The twin of a jump.</summary>
public class FlyingPosSerializeData : SerializeBaseNodeData
{
    public Vector3 Destination;
    public float TriggerRaidus;
    public FlyingPos.AnimationType Animation;
    public CurveKey[]? keys;
    public CurveWrap postWrapMode;
    public CurveWrap preWrapMode;
    public bool ShowEffect;
    public Vector3 EffectPosition;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is FlyingPos { Curve: { } curve })
            (keys, postWrapMode, preWrapMode) = (curve.Keys, curve.WrapAfter, curve.WrapBefore);
    }

    protected override BaseGenericNode NewNode() =>
        new FlyingPos { Curve = new Curve(keys ?? []) { WrapAfter = postWrapMode, WrapBefore = preWrapMode } };
}

/// <summary>The twin of a falling stone.</summary>
public class HugeStoneSerializeData : SerializeBaseNodeData
{
    public float TriggerRaidus = 2;
    public Vector3 Destination;
    public float DamageRaidus = 2;

    protected override BaseGenericNode NewNode() => new HugeStone();
}

/// <summary>The twin of a poisoned area.</summary>
public class PoisonSerializeData : SerializeBaseNodeData
{
    public NodeTemplateInfo? TemplateInfo = new();

    protected override BaseGenericNode NewNode() => new Poison();
}

/// <summary>The twin of a trap.</summary>
public class TrapSerializeData : SerializeBaseNodeData
{
    public Trap.ETrapType Type = Trap.ETrapType.Trap1;
    public uint ExcelId;

    protected override BaseGenericNode NewNode() => new Trap();
}

/// <summary>The twin of a trap's switch.</summary>
public class Trap1SwitchSerializeData : SerializeBaseNodeData
{
    public uint TrapId;

    protected override BaseGenericNode NewNode() => new Trap1Switch();
}
