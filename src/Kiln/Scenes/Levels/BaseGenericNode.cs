using System.Numerics;

namespace Tessel;

/// <summary>Something placed in a stage.</summary>
public partial class BaseGenericNode
{
    /// <summary>Unique among the nodes of its group.</summary>
    public int Id = 1;

    public Vector3 Position;
    public Quaternion Rotation;
}

/// <summary>Group of the monsters and monster groups.</summary>
public partial class MonsterBase : BaseGenericNode
{
}

/// <summary>A single monster.</summary>
public partial class Monster : MonsterBase
{
    public uint ExcelId;
}

/// <summary>Several monsters that appear together.</summary>
public partial class MonsterGroup : MonsterBase
{
    public uint ExcelId;
}

/// <summary>A person.</summary>
public partial class NPC : BaseGenericNode
{
    public uint ExcelId;
}
