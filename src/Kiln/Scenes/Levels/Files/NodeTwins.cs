using System.Numerics;
using Hearth;
using Tessel.External;

namespace Tessel;

/// <summary>What a binary level file stores of both monsters and monster groups. On its own, this stands for a plain node.</summary>
public class MonsterBaseSerializeData : SerializeBaseNodeData
{
    public BindPathInfo? Path;
    public DummyAI? AI;
    public bool SpawnDirectly = true;
    public string? SpawnAnimationName = "born";
    public uint ExcelId;
}

/// <summary>A single monster in a binary level file.</summary>
public class MonsterSerializeData : MonsterBaseSerializeData
{
    protected override BaseGenericNode NewNode() => new Monster();
}

/// <summary>A monster group in a binary level file. It has two members ExcelId there; path, AI and the way of appearing hold defaults.</summary>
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

/// <summary>A person in a binary level file.</summary>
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

/// <summary>A named position in a binary level file.</summary>
public class TagSerializeData : SerializeBaseNodeData
{
    public string? Type = Tag.BornPos;
    public float SphereRadius;
    public NodeTemplateInfo? TemplateInfo = new();

    protected override BaseGenericNode NewNode() => new Tag();
}

/// <summary>A gatherable thing in a binary level file.</summary>
public class CollectionSerializeData : SerializeBaseNodeData
{
    public uint ExcelId;
    public bool SpawnDirectly = true;

    protected override BaseGenericNode NewNode() => new Collection();
}

/// <summary>A trigger volume in a binary level file.</summary>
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

/// <summary>A door in a binary level file.</summary>
public class DoorSerializeData : SerializeBaseNodeData
{
    [ExcelId(ExcelKeyList.Door)] public uint ExcelId;
    public bool SpawnDirectly;
    public Vector2 Size;
    public short Flag;

    protected override BaseGenericNode NewNode() => new Door();
}

/// <summary>A usable model in a binary level file.</summary>
public class InteractionSerializeData : SerializeBaseNodeData
{
    public bool SpawnDirectly = true;
    public NodeTemplateInfo? TemplateInfo = new();
    public BindPathInfo? Path;
    public DummyAI? AI;
    public ShapeInfo? Shape = new();

    protected override BaseGenericNode NewNode() => new Interaction();
}

/// <summary>A piece of scenery in a binary level file.</summary>
public class OrdinaryObjectSerializeData : SerializeBaseNodeData
{
    public bool InitHideNode;
    public bool SpawnDirectly = true;
    public string? HeadName = "";
    public Vector3 HeadNamePosOffset;
    public NodeTemplateInfo? TemplateInfo = new();

    protected override BaseGenericNode NewNode() => new OrdinaryObject();
}

/// <summary>A chain of points in a binary level file.</summary>
public class BoxSerializeData : SerializeBaseNodeData
{
    public float TriggerRaidus;
    public List<Vector3>? Points;
    public uint PointCount;

    protected override BaseGenericNode NewNode() => new Box();
}

/// <summary>A jump in a binary level file.</summary>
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

/// <summary>A falling stone in a binary level file.</summary>
public class HugeStoneSerializeData : SerializeBaseNodeData
{
    public float TriggerRaidus = 2;
    public Vector3 Destination;
    public float DamageRaidus = 2;

    protected override BaseGenericNode NewNode() => new HugeStone();
}

/// <summary>A poisoned area in a binary level file.</summary>
public class PoisonSerializeData : SerializeBaseNodeData
{
    public NodeTemplateInfo? TemplateInfo = new();

    protected override BaseGenericNode NewNode() => new Poison();
}

/// <summary>A trap in a binary level file.</summary>
public class TrapSerializeData : SerializeBaseNodeData
{
    public Trap.ETrapType Type = Trap.ETrapType.Trap1;
    public uint ExcelId;

    protected override BaseGenericNode NewNode() => new Trap();
}

/// <summary>A trap's switch in a binary level file.</summary>
public class Trap1SwitchSerializeData : SerializeBaseNodeData
{
    public uint TrapId;

    protected override BaseGenericNode NewNode() => new Trap1Switch();
}
