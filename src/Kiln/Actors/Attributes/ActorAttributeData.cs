using Hearth;

namespace zr;

/// <summary>An actor's data, such as names, ids and numeric attributes.</summary>
[ScriptVisible]
public class ActorAttributeData
{
    /// <summary>100 percent, for attributes that are ratios.</summary>
    public const int m_DefaultAttr = 10000;

    private const uint MoveSpeedAddKey = 124;
    private const uint MoveSpeedScaleKey = 224;
    private const uint BaseAttackSpeedKey = 115;
    private const uint AttackSpeedBonusKey = 215;
    private const uint AttackSpeedKey = 1015;
    private const uint MercenaryAttackSpeedKey = 1067;
    private const uint SummonAttackSpeedKey = 1074;
    private const uint RunSpeedKey = 10000;

    public long HP;
    public long MP;

    /// <summary>The unit's maximum health at its creation.</summary>
    public long OriInitHpMax;

    public UnitID UnitId = new();
    public string Name = "";
    public uint Level;

    /// <summary>The local player's level before its last change.</summary>
    public uint FormerLevel;

    public uint TeamId;
    public uint GuildId;
    public string GuildName = "";
    public uint Camp;
    public uint State;
    public uint Honor;
    public uint Title;
    public uint EscortId;
    public uint TransferLv;
    public uint AssistUUID;
    public uint BlueDiamondType;
    public uint BlueDiamondLv;
    public uint YearBlueDiamond;

    // From the actor table.
    public uint Vocation;
    public byte Gender;
    public string? BehaviourTree;
    public string? SummonBehaviourTree;
    public int DefaultMotionRadius;
    public byte WarTag;
    public uint AttackRotaion = 1;
    public uint Quality = 1;
    public ushort Gravity = 50;

    public ActorAttribute Attribute = new();

    public ActorAttributeData()
    {
        ResetAttackSpeed();
        MercenaryAttackSpeed = 1000;
    }

    public long HPMax
    {
        get => Attribute[GameConst.AR_MAX_HP].Value;
        set => Attribute[GameConst.AR_MAX_HP].Value = value;
    }

    public long MPMax
    {
        get => Attribute[GameConst.AR_MAX_MP].Value;
        set => Attribute[GameConst.AR_MAX_MP].Value = value;
    }

    public long BattlePower
    {
        get => Attribute[GameConst.AR_BAT_PW].Value;
        set => Attribute[GameConst.AR_BAT_PW].Value = value;
    }

    public int AttackSpeed
    {
        get => Ratio(AttackSpeedKey);
        set => Attribute[AttackSpeedKey].Value = value;
    }

    public int MoveSpeedScale
    {
        get => Ratio(MoveSpeedScaleKey);
        set => Attribute[MoveSpeedScaleKey].Value = value;
    }

    /// <summary>Hundredths of a unit per second.</summary>
    public int MoveSpeedAdd
    {
        get => Whole(MoveSpeedAddKey);
        set => Attribute[MoveSpeedAddKey].Value = value;
    }

    public float SummonAttackSpeedAdd => Attribute[SummonAttackSpeedKey].Value / (float)m_DefaultAttr;

    /// <summary>Speed factor for attacks.</summary>
    public float AttackSpeedComb => AttackFactor(BaseAttackSpeedKey);

    /// <summary>Read as a factor, written as the raw attribute.</summary>
    public float MercenaryAttackSpeed
    {
        get => AttackFactor(MercenaryAttackSpeedKey);
        set => Attribute[MercenaryAttackSpeedKey].Value = (long)value;
    }

    public void InitAttributeData(uint type_id)
    {
        if (RoleHelp.FindRow(type_id) is not { } row)
        {
            var hasTable = DBManager.Instance.GetDB<DBActor>() != null;
            GameDebug.Log("[ActorAttributeData]DBActor " + (hasTable ? "not exist type_id: " + type_id : "is null"));
            return;
        }

        TakeTableFields(row);
        Gender = row.gender;
        DefaultMotionRadius = row.motion_radius;
        ResetAttackSpeed();
        Attribute[RunSpeedKey].Value = row.runspeed;
    }

    public VocationInfo? GetVocationInfo() => DBVocationInfo.Instance?.GetVocationInfo(Vocation, Gender);

    /// <summary>Copies all data except gender, state and former level. The attribute objects themselves are shared, not copied.</summary>
    public void Copy(ActorAttributeData other)
    {
        (UnitId, Name, Level, Camp) = (other.UnitId, other.Name, other.Level, other.Camp);
        (TeamId, GuildId, GuildName, EscortId) = (other.TeamId, other.GuildId, other.GuildName, other.EscortId);
        (Honor, Title, TransferLv, AssistUUID) = (other.Honor, other.Title, other.TransferLv, other.AssistUUID);
        (BlueDiamondLv, BlueDiamondType, YearBlueDiamond) = (other.BlueDiamondLv, other.BlueDiamondType, other.YearBlueDiamond);
        (Vocation, BehaviourTree, SummonBehaviourTree) = (other.Vocation, other.BehaviourTree, other.SummonBehaviourTree);
        (DefaultMotionRadius, WarTag, AttackRotaion) = (other.DefaultMotionRadius, other.WarTag, other.AttackRotaion);
        (Quality, Gravity) = (other.Quality, other.Gravity);
        foreach (var (id, attribute) in other.Attribute)
            Attribute[id] = attribute;
        (HP, MP, OriInitHpMax) = (other.HP, other.MP, other.OriInitHpMax);
    }

    /// <summary>Clears the unit's id and all attributes.</summary>
    public void Clear()
    {
        UnitId = new UnitID();
        Attribute.Clear();
    }

    internal void TakeTableFields(DBActor.ActorData row)
    {
        Vocation = row.vocation;
        BehaviourTree = row.behaviour_tree + ".json";
        SummonBehaviourTree = row.summon_behaviour_tree + ".json";
        WarTag = row.war_tag;
        AttackRotaion = row.attack_rotaion;
        Quality = (uint)row.color;
        Gravity = row.gravity;
    }

    private void ResetAttackSpeed()
    {
        Attribute[BaseAttackSpeedKey].Value = 100;
        Attribute[AttackSpeedBonusKey].Value = 0;
    }

    private int Whole(uint key) => (int)Attribute[key].Value;

    private int Ratio(uint key) => Whole(key) is not 0 and var value ? value : m_DefaultAttr;

    /// <summary>A speed factor that rises with the attribute, ever more slowly, towards the constant GAME_CF_SPEED1.</summary>
    private float AttackFactor(uint key)
    {
        var speed = (Whole(AttackSpeedBonusKey) + (float)m_DefaultAttr) * Whole(key) / m_DefaultAttr;
        return speed * GameConstHelper.GetFloat("GAME_CF_SPEED1") / (speed + GameConstHelper.GetFloat("GAME_CF_SPEED2"));
    }
}
