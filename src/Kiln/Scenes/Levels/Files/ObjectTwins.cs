/*
 * Holds the stored counterparts of positions, gathering places, trigger volumes, doors, usable
 * models and scenery. NodeSerializeDataSimpleFactory picks one by the node's class name, and
 * UpdateData then copies the node's values into it. LevelRecordWriter stores the public fields
 * under their own names, so renaming a field here changes the file format. CreateOwnNode goes the
 * other way and builds a node of the matching class from the same fields.
 */
using System.Numerics;
using Tessel.External;

namespace Tessel;

/// <summary>The twin of a named position.</summary>
public class TagSerializeData : SerializeBaseNodeData
{
    public string? Type = Tag.BornPos;
    public float SphereRadius;
    public NodeTemplateInfo? TemplateInfo = new();

    public override void UpdateData(BaseGenericNode node)
    {
        // Runs before the type check, so a node of another class still passes on what the base
        // class copies; only the assignments below are skipped.
        base.UpdateData(node);
        if (node is not Tag own)
            return;
        Type = own.Type;
        SphereRadius = own.SphereRadius;
        // The twin and the node now refer to the same template object, so a change made through
        // one shows in the other.
        TemplateInfo = own.TemplateInfo;
    }

    /// <summary>
    /// Sets just the fields declared in this class. Values common to all nodes, such as Position
    /// and Id, are not set here.
    /// </summary>
    protected override BaseGenericNode CreateOwnNode() => new Tag
    {
        Type = Type,
        SphereRadius = SphereRadius,
        TemplateInfo = TemplateInfo,
    };
}

/// <summary>The twin of a place to gather at.</summary>
public class CollectionSerializeData : SerializeBaseNodeData
{
    public uint ExcelId;
    /// <summary>
    /// Starts as true, so a twin that is never filled from a node still spawns its object directly.
    /// </summary>
    public bool SpawnDirectly = true;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not Collection own)
            return;
        ExcelId = own.ExcelId;
        SpawnDirectly = own.SpawnDirectly;
    }

    protected override BaseGenericNode CreateOwnNode() => new Collection
    {
        ExcelId = ExcelId,
        SpawnDirectly = SpawnDirectly,
    };
}

/// <summary>The twin of a trigger volume.</summary>
public class ColliderSerializeData : SerializeBaseNodeData
{
    public uint TriggerNpcId;
    public bool SpawnDirectly;
    /// <summary>
    /// Unlike in the twins of positions and scenery, this starts as null, and so does Shape. Code
    /// that uses a fresh twin must expect that.
    /// </summary>
    public NodeTemplateInfo? TemplateInfo;
    public ShapeInfo? Shape;
    /// <summary>
    /// As an enum, this is not stored as a bare number: LevelRecordWriter wraps it in a record with
    /// the single member value__.
    /// </summary>
    public Collider.ETypeLifeTime LifeTime;
    public bool NeedNavigate;
    public uint PreMainTaskId;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not Collider own)
            return;
        TriggerNpcId = own.TriggerNpcId;
        SpawnDirectly = own.SpawnDirectly;
        TemplateInfo = own.TemplateInfo;
        Shape = own.Shape;
        LifeTime = own.LifeTime;
        NeedNavigate = own.NeedNavigate;
        PreMainTaskId = own.PreMainTaskId;
    }

    protected override BaseGenericNode CreateOwnNode() => new Collider
    {
        TriggerNpcId = TriggerNpcId,
        SpawnDirectly = SpawnDirectly,
        TemplateInfo = TemplateInfo,
        Shape = Shape,
        LifeTime = LifeTime,
        NeedNavigate = NeedNavigate,
        PreMainTaskId = PreMainTaskId,
    };
}

/// <summary>The twin of a door.</summary>
public class DoorSerializeData : SerializeBaseNodeData
{
    [ExcelId(ExcelKeyList.Door)] public uint ExcelId;
    public bool SpawnDirectly;
    /// <summary>
    /// Stored through the Vector2 surrogate as a record with "x" and "y".
    /// </summary>
    public Vector2 Size;
    /// <summary>
    /// Stays a short in the file, because LevelRecordWriter passes that type through unchanged.
    /// </summary>
    public short Flag;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not Door own)
            return;
        ExcelId = own.ExcelId;
        SpawnDirectly = own.SpawnDirectly;
        Size = own.Size;
        Flag = own.Flag;
    }

    protected override BaseGenericNode CreateOwnNode() => new Door
    {
        ExcelId = ExcelId,
        SpawnDirectly = SpawnDirectly,
        Size = Size,
        Flag = Flag,
    };
}

/// <summary>The twin of a model that can be used.</summary>
public class InteractionSerializeData : SerializeBaseNodeData
{
    public bool SpawnDirectly = true;
    public NodeTemplateInfo? TemplateInfo = new();
    /// <summary>
    /// Path and AI are optional: null is stored as null, whereas TemplateInfo and Shape start with
    /// an object of their own.
    /// </summary>
    public BindPathInfo? Path;
    public DummyAI? AI;
    public ShapeInfo? Shape = new();

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not Interaction own)
            return;
        SpawnDirectly = own.SpawnDirectly;
        TemplateInfo = own.TemplateInfo;
        Path = own.Path;
        AI = own.AI;
        Shape = own.Shape;
    }

    protected override BaseGenericNode CreateOwnNode() => new Interaction
    {
        SpawnDirectly = SpawnDirectly,
        TemplateInfo = TemplateInfo,
        Path = Path,
        AI = AI,
        Shape = Shape,
    };
}

/// <summary>The twin of a piece of scenery.</summary>
public class OrdinaryObjectSerializeData : SerializeBaseNodeData
{
    public bool InitHideNode;
    public bool SpawnDirectly = true;
    public string? HeadName = "";
    /// <summary>
    /// Stored through the Vector3 surrogate, not field by field.
    /// </summary>
    public Vector3 HeadNamePosOffset;
    public NodeTemplateInfo? TemplateInfo = new();

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not OrdinaryObject own)
            return;
        InitHideNode = own.InitHideNode;
        SpawnDirectly = own.SpawnDirectly;
        HeadName = own.HeadName;
        HeadNamePosOffset = own.HeadNamePosOffset;
        TemplateInfo = own.TemplateInfo;
    }

    protected override BaseGenericNode CreateOwnNode() => new OrdinaryObject
    {
        InitHideNode = InitHideNode,
        SpawnDirectly = SpawnDirectly,
        HeadName = HeadName,
        HeadNamePosOffset = HeadNamePosOffset,
        TemplateInfo = TemplateInfo,
    };
}
