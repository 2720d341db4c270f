using System.Numerics;
using Hearth;

namespace zr;

/// <summary>A request to create or destroy a unit, on its way to the actor manager.</summary>
[ScriptVisible]
public class UnitCacheInfo
{
    public enum EType : byte
    {
        ET_Create = 0,
        ET_Destroy = 1,
    }

    public UnitID UnitID;

    // Only the part for the unit's kind is set. People have the last two.
    public UnitEnterAOI._Player? AOIPlayer;
    public UnitEnterAOI._Monster? AOIMonster;
    public UnitEnterAOI._Pet? AOIPet;
    public UnitEnterAOI._Mercenary? AOIMercenary;
    public NpcDefine? ClientNpcDefine;
    public Tessel.NPC? ClientNpc;

    public EType CacheType = EType.ET_Create;
    public Vector3 PosBorn;
    public Quaternion Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2);

    /// <summary>Whether the unit is a model in a window.</summary>
    public bool IsUIModel;

    public bool IsHighDefaultRes;
    public bool GodMainShowModel;

    private WeakRef<Actor>? _parent;

    public UnitCacheInfo(EUnitType type, uint obj_idx, uint real_obj_idx)
    {
        UnitID = new UnitID((byte)type, obj_idx, real_obj_idx);
        switch (type)
        {
            case EUnitType.UNITTYPE_PLAYER:
                AOIPlayer = new UnitEnterAOI._Player();
                break;
            case EUnitType.UNITTYPE_MONSTER:
                AOIMonster = new UnitEnterAOI._Monster();
                break;
            case EUnitType.UNITTYPE_PET:
                AOIPet = new UnitEnterAOI._Pet();
                break;
            case EUnitType.UNITTYPE_MERCENARY:
                AOIMercenary = new UnitEnterAOI._Mercenary();
                break;
        }
    }

    public EUnitType UnitType => (EUnitType)UnitID.type;

    /// <summary>The actor to whom the unit belongs, if any; held weakly, so that no record keeps an actor alive.</summary>
    public Actor? ParentActor
    {
        get => _parent?.Target;
        set => _parent = new WeakRef<Actor>(value);
    }

    public List<Net.PkgAttrElm>? AttrElements { get; set; }
}
