using System.Numerics;
using Hearth;
using Tessel.External;

namespace Tessel;

/// <summary>A named position.</summary>
[ScriptVisible, TesselNode(typeof(Tag))]
public partial class Tag : BaseNode<Tag>
{
    /// <summary>The type of players' starting places.</summary>
    public const string BornPos = "born_pos";

    public string? Type = BornPos;
    public float SphereRadius;
    public NodeTemplateInfo? TemplateInfo = new();
}

/// <summary>A place where something can be gathered.</summary>
[ScriptVisible, TesselNode(typeof(Collection))]
public class Collection : BaseNode<Collection>
{
    [ExcelId(ExcelKeyList.Collection)] public uint ExcelId;

    public bool SpawnDirectly = true;
}

/// <summary>A volume that starts level events when an actor walks in or out.</summary>
[ScriptVisible, TesselNode(typeof(Collider))]
public partial class Collider : BaseNode<Collider>
{
    /// <summary>Whether the volume disappears after its first event.</summary>
    public enum ETypeLifeTime
    {
        ONCE = 0,
        INFINITY = 1,
    }

    /// <summary>The NPC node whose actor triggers the volume; 0 for the local player.</summary>
    public uint TriggerNpcId;

    public bool SpawnDirectly = true;
    public NodeTemplateInfo? TemplateInfo = new();
    public ShapeInfo? Shape = new();
    public ETypeLifeTime LifeTime = ETypeLifeTime.INFINITY;

    /// <summary>Auto-fight walks to this volume.</summary>
    public bool NeedNavigate;

    /// <summary>The main task that must be done before the volume appears.</summary>
    public uint PreMainTaskId;

    public Collider() => EventInfo = new DummyEventCollider();
}

/// <summary>Closes a navigation area while it exists.</summary>
[ScriptVisible, TesselNode(typeof(Door))]
public partial class Door : BaseNode<Door>
{
    [ExcelId(ExcelKeyList.Door)] public uint ExcelId;

    public bool SpawnDirectly = true;

    /// <summary>Width and depth on the ground.</summary>
    public Vector2 Size = new(6, 6);

    /// <summary>The door closes bit Flag + 1 of the area mask.</summary>
    public short Flag;
}

/// <summary>A usable model.</summary>
[ScriptVisible, TesselNode(typeof(Interaction))]
public partial class Interaction : BaseNode<Interaction>, IPathBound
{
    public bool SpawnDirectly = true;
    public NodeTemplateInfo? TemplateInfo = new();
    public BindPathInfo? Path;
    public DummyAI? AI;
    public ShapeInfo? Shape = new();

    public Interaction() => Path = new BindPathInfo { Parent = this };

    BindPathInfo? IPathBound.BoundPath => Path;
}

/// <summary>Scenery that level events show and hide.</summary>
[ScriptVisible, TesselNode(typeof(OrdinaryObject))]
public partial class OrdinaryObject : BaseNode<OrdinaryObject>
{
    public bool InitHideNode;
    public bool SpawnDirectly = true;

    /// <summary>Text key of the name above the object; empty if it has none.</summary>
    public string? HeadName = "";

    public Vector3 HeadNamePosOffset;
    public NodeTemplateInfo? TemplateInfo = new();
}
