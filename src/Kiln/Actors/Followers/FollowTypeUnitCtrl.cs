using System.Numerics;
using static zr.FollowUnitCtrl;

namespace zr;

/// <summary>The operations on an actor's followers of one type.</summary>
public interface FollowTypeUnitCtrlInterface
{
    void CreateFollowActors(List<FollowActorAoiCreateInfo.CreateInfo>? infos, Actor owner);

    void CtrlFollowActors(E_FollowActorCtrlType order);

    void UpdateAllActorAttribute();

    List<UnitID?> GetFollowActorUnitList();

    void Destroy();

    void OnVisableStateChange(bool visible);

    void OnBecomeNameVisible();
}

/// <summary>Keeps an actor's followers of one type.</summary>
public abstract class FollowTypeUnitCtrlBase(EUnitType type) : FollowTypeUnitCtrlInterface
{
    /// <summary>Ids of the followers; null for those that could not be created.</summary>
    private readonly List<UnitID?> _ids = [];

    public EUnitType EUnitType => type;

    /// <summary>The followers that the actor manager has already created.</summary>
    internal IEnumerable<FollowActor> Followers =>
        _ids.Count == 0 ? [] : _ids.Select(id => ActorManager.Instance?.GetActor(id)).OfType<FollowActor>();

    public List<UnitID?> GetFollowActorUnitList() => _ids;

    public void CreateFollowActors(List<FollowActorAoiCreateInfo.CreateInfo>? infos, Actor owner)
    {
        _ids.Clear();
        foreach (var info in infos ?? [])
            _ids.Add(info.CreateActor(ActorHelper.GetActorFollowTargetRandomPos(owner), owner.Trans?.Rotation ?? Quaternion.Identity, owner));
        if (owner.IsLocalPlayer)
            ClientEventMgr.FireWith(ClientEvent.CE_FOLLOW_ACTOR_UPDATE, type);
    }

    public void CtrlFollowActors(E_FollowActorCtrlType order)
    {
        foreach (var follower in Followers)
        {
            if (order == E_FollowActorCtrlType.Kill)
                follower.BeattackedCtrl?.KillSelf();
            else if (order == E_FollowActorCtrlType.Relive)
                follower.Relive();
            else
                follower.SetToOwnerPosition();
        }
    }

    public void UpdateAllActorAttribute()
    {
        foreach (var follower in Followers)
            follower.UpdateBattleAttribute();
    }

    public void OnVisableStateChange(bool visible)
    {
        foreach (var follower in Followers)
            follower.mVisibleCtrl?.SetActorVisible(visible, VisiblePriority.NORMAL);
    }

    /// <summary>Hides the followers: an owner shown only by his name has no visible ones.</summary>
    public void OnBecomeNameVisible() => OnVisableStateChange(false);

    /// <summary>Destroys the followers, including those still waiting to be created.</summary>
    public void Destroy()
    {
        foreach (var id in _ids)
        {
            if (id is null || ActorManager.Instance is not { } actors)
                continue;

            if (actors.GetActor(id) != null)
                actors.DestroyActor(id);
            else if (!actors.RemoveUnitCacheData(record => record.UnitID == id))
                GameDebug.LogError("Remove FollowActor failed,  UID: " + id.obj_idx);
        }
        _ids.Clear();
    }
}

/// <summary>Keeps an actor's mercenaries.</summary>
public class FollowTypeUnitCtrlMercenary() : FollowTypeUnitCtrlBase(EUnitType.UNITTYPE_MERCENARY);

/// <summary>Keeps an actor's pet.</summary>
public class FollowTypeUnitCtrlPet() : FollowTypeUnitCtrlBase(EUnitType.UNITTYPE_PET);
