/*
 * Holds the stored counterparts of monsters, monster groups and persons. Monsters and groups
 * inherit their common fields from MonsterBaseSerializeData, while persons declare their own.
 * UpdateData fills a twin from a node, and CreateOwnNode makes a node from the twin's fields.
 */
using Tessel.External;

namespace Tessel;

/// <summary>What the twins of monsters and monster groups share. By itself it stands for a plain node.</summary>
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
    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        // The factory also picks this twin for the class Tessel.MonsterBase, so the node need not
        // be a Monster.
        if (node is not Monster own)
            return;
        ExcelId = own.ExcelId;
        SpawnDirectly = own.SpawnDirectly;
        Path = own.Path;
        AI = own.AI;
        SpawnAnimationName = own.SpawnAnimationName;
    }

    protected override BaseGenericNode CreateOwnNode() => new Monster
    {
        ExcelId = ExcelId,
        SpawnDirectly = SpawnDirectly,
        Path = Path,
        AI = AI,
        SpawnAnimationName = SpawnAnimationName,
    };
}

/// <summary>The twin of a monster group. Files hold two members ExcelId for it; the inherited fields are read but never written.</summary>
public class MonsterGroupSerializeData : MonsterBaseSerializeData
{
    /// <summary>
    /// Hides the inherited field but does not replace it: an object has both, and code in this
    /// class uses this one.
    /// </summary>
    public new uint ExcelId;
    public float SpawnRadius = 5;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not MonsterGroup own)
            return;
        ExcelId = own.ExcelId;
        SpawnRadius = own.SpawnRadius;
    }

    /// <summary>
    /// Path, AI and the way of spawning come from the inherited fields, so values read from a file
    /// reach the node.
    /// </summary>
    protected override BaseGenericNode CreateOwnNode() => new MonsterGroup
    {
        ExcelId = ExcelId,
        SpawnRadius = SpawnRadius,
        SpawnDirectly = SpawnDirectly,
        Path = Path,
        AI = AI,
        SpawnAnimationName = SpawnAnimationName,
    };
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
    /// <summary>
    /// The lower-case name is the member name in the file. The node's own member is SpawnDirectly,
    /// so the two are matched by hand below.
    /// </summary>
    public bool spawnDirectly = true;

    public override void UpdateData(BaseGenericNode node)
    {
        base.UpdateData(node);
        if (node is not NPC own)
            return;
        Relationship = own.Relationship;
        ExcelId = own.ExcelId;
        Mark = own.Mark;
        State = own.State;
        Path = own.Path;
        AI = own.AI;
        spawnDirectly = own.SpawnDirectly;
    }

    protected override BaseGenericNode CreateOwnNode() => new NPC
    {
        Relationship = Relationship,
        ExcelId = ExcelId,
        Mark = Mark,
        State = State,
        Path = Path,
        AI = AI,
        SpawnDirectly = spawnDirectly,
    };
}
