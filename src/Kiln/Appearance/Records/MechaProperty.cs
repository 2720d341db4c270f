using Hearth;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>The parts of a player's mecha form; 0 leaves a slot empty.</summary>
[ScriptVisible]
public class MechaProperty
{
    public uint HeadID;
    public uint BodyID;
    public uint ArmsID;
    public uint WingID;
    public uint PlaneID;

    private readonly Dictionary<BODY_PART, bool> _skinEffects = [];

    public MechaProperty()
    {
    }

    public MechaProperty(uint headID, uint bodyID, uint armsID, uint wingID, uint planeID)
    {
        (HeadID, BodyID, ArmsID, WingID, PlaneID) = (headID, bodyID, armsID, wingID, planeID);
        SetFshionList();
    }

    public MechaProperty(MechaProperty other) => SetProperty(other);

    /// <summary>The parts to put on, in this order.</summary>
    public List<uint> FashionList { get; } = [];

    /// <summary>The parts changed since they were last put on.</summary>
    public List<uint> DirtyList { get; } = [];

    private uint[] Slots => [HeadID, BodyID, ArmsID, WingID, PlaneID];

    /// <summary>The base model, which is the same for everybody.</summary>
    public uint GetModelID() => GameConstHelper.GetUint("GAME_HENSHIN_MODEL_ID");

    public void SetFshionList()
    {
        FashionList.Clear();
        FashionList.AddRange(Slots.Where(id => id != 0));
    }

    /// <summary>Copies the five parts, but neither the list of changes nor the skin effects.</summary>
    public void SetProperty(MechaProperty m)
    {
        (HeadID, BodyID, ArmsID, WingID, PlaneID) = (m.HeadID, m.BodyID, m.ArmsID, m.WingID, m.PlaneID);
        SetFshionList();
    }

    /// <summary>Sets a part. The replaced one stays in <see cref="FashionList"/> until <see cref="SetFshionList"/> rebuilds the list.</summary>
    public void SetMechaPart(BODY_PART part, uint id)
    {
        switch (part)
        {
            case BODY_PART.SHIFT_HEAD: HeadID = id; break;
            case BODY_PART.SHIFT_BODY: BodyID = id; break;
            case BODY_PART.SHIFT_ARMS: ArmsID = id; break;
            case BODY_PART.SHIFT_WING: WingID = id; break;
            case BODY_PART.SHIFT_PLANE: PlaneID = id; break;
        }
        if (!FashionList.Contains(id))
            FashionList.Add(id);
    }

    public MechaProperty Clone()
    {
        var copy = Rent();
        copy.SetProperty(this);
        return copy;
    }

    public void SetCompareDirtyList(MechaProperty oldMP)
    {
        foreach (var (oldId, newId) in oldMP.Slots.Zip(Slots))
            AddDirty(oldId, newId);
    }

    public void AddDirty(uint oldID, uint newID)
    {
        if (newID != oldID && newID != 0)
            DirtyList.Add(newID);
    }

    public bool HasDirtyID() => DirtyList.Count > 0;

    public void ResetDirtyList() => DirtyList.Clear();

    public void SetSkinEffectShowState(BODY_PART part, bool isShow) => _skinEffects[part] = isShow;

    public bool GetSkinEffectShowState(BODY_PART part) => _skinEffects.GetValueOrDefault(part);

    public void Reset()
    {
        HeadID = BodyID = ArmsID = WingID = PlaneID = 0;
        FashionList.Clear();
        DirtyList.Clear();
        _skinEffects.Clear();
    }

    /// <summary>Returns the record to its pool.</summary>
    public void Destory()
    {
        Reset();
        PropertyFactory.Instance.RecycleProperty(AvatarShowType.MECHA, this);
    }

    internal static MechaProperty Rent() => (MechaProperty)PropertyFactory.Instance.GetPropertyByType(AvatarShowType.MECHA);
}
