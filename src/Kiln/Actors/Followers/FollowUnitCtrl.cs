namespace zr;

/// <summary>Makes and keeps an actor's pet and mercenaries. Not built yet.</summary>
public partial class FollowUnitCtrl(Actor owner) : BaseCtrl(owner)
{
    /// <summary>What all followers can be made to do.</summary>
    public enum CtrlType { Kill, Relive, SetToOwnerPosition }

    public void CachePetInfo(uint petId) { }

    public void CacheMercenaryInfo(Dictionary<uint, ulong>? shapes) { }

    public void CreateAllTypeFollowActor() { }

    public void UpdateFollowActor_Pet(uint petId) { }

    public void UpdateFollowActor_Mercenary(Dictionary<uint, ulong>? shapes) { }

    public void CtrlAllFollowActor(CtrlType type) { }

    public void UpdateAllActorAttribute() { }

    public void UpdateSkillCastInfo() { }

    public void OnVisableStateChange(bool visible) { }

    public void OnBecomeNameVisible() { }

    public List<UnitID>? GetFollowActorList(EUnitType type) => null;

    public void ProcessSkillUse(Net.S2CNwarSkill message, Action<Actor> play) { }
}

/// <summary>Tells the skills of followers from their owner's. Not built yet.</summary>
public static partial class FollowUnitHelper
{
    public static Actor? GetSkillRealOwner(uint skillId, Actor caster) => null;

    public static bool CheckIsFollowUnitSkillUse(uint originType) => false;
}
