using Hearth;
using Tessel.External;

namespace Tessel;

/// <summary>The default target of a person's AI: the nearest monster, nobody, or the nearest player.</summary>
[ScriptVisible]
public enum Relationship
{
    FRIENDLY = 0,
    NEUTRAL = 1,
    HOSTILE = 2,
}

/// <summary>The common part of monsters, monster groups and people.</summary>
public class PlayerInfoBase<T> : BaseNode<T>, IPathBound where T : BaseGenericNode
{
    public BindPathInfo? Path;
    public DummyAI? AI;

    /// <summary>The unit appears with the stage.</summary>
    public bool SpawnDirectly = true;

    public string? SpawnAnimationName = "born";

    public PlayerInfoBase() => Path = new BindPathInfo { Parent = this };

    BindPathInfo? IPathBound.BoundPath => Path;
}

/// <summary>The group of monsters and monster groups, which therefore never share an id.</summary>
[ScriptVisible]
public class MonsterBase : PlayerInfoBase<MonsterBase>;

/// <summary>A single monster.</summary>
[ScriptVisible, TesselNode(typeof(Monster), typeof(MonsterBase))]
public partial class Monster : MonsterBase
{
    /// <summary>Actor id of the monster.</summary>
    [ExcelId(ExcelKeyList.MONSTER)] public uint ExcelId;
}

/// <summary>Several monsters that appear together.</summary>
[ScriptVisible, TesselNode(typeof(MonsterGroup), typeof(MonsterBase))]
public partial class MonsterGroup : MonsterBase
{
    /// <summary>Row of the monsters in data_monster.</summary>
    [ExcelId(ExcelKeyList.MONSTER_GROUP)] public uint ExcelId;

    public float SpawnRadius = 5;
}

/// <summary>A person who is not a player.</summary>
[ScriptVisible, TesselNode(typeof(NPC))]
public class NPC : PlayerInfoBase<NPC>
{
    public Relationship Relationship;

    [ExcelId(ExcelKeyList.NPC)] public uint ExcelId;

    /// <summary>Bits of the navigation areas that are closed while the person exists.</summary>
    public int Mark;

    /// <summary>Used only by scripts.</summary>
    public uint State = 1;
}
