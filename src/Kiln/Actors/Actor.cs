using Hearth;
using zr;

/// <summary>Base of every unit in the world. It only holds values so far.</summary>
[ScriptVisible]
public partial class Actor
{
    /// <summary>Vocations of players.</summary>
    public enum EVocationType
    {
        EVT_NONE = 0,
        ROLE1 = 1,
        ROLE2 = 2,
        ROLE3 = 3,
    }

    /// <summary>A skill of the actor with its weight for the choice by itself.</summary>
    public class SkillCastInfo
    {
        public uint muiID;
        public ushort mbtCastRate;
    }

    public AttackCtrl? AttackCtrl;
    public BuffCtrl? BuffCtrl;
    public Hearth.Transform? Trans;

    public UnitID UID { get; protected set; } = new();

    public bool IsDestroy { get; protected set; }

    public string UserName { get; set; } = "";

    /// <summary>Refreshes the name plate.</summary>
    public void SetNameText()
    {
    }

    public virtual long CurLife { get; set; }
    public virtual long FullLife { get; set; }
    public virtual int Level { get; set; }
}

/// <summary>A player's figure, local or remote.</summary>
public partial class Player : Actor
{
}

/// <summary>A beast, boss or summon.</summary>
public partial class Monster : Actor
{
    /// <summary>Rank of a monster.</summary>
    public enum QualityColor : byte
    {
        COMMON = 0,
        ELITE = 1,
        BOSS = 2,
    }
}
