/*
 * Keeps, for each unit type, the records that describe an actor's followers and a controller that
 * holds the followers made from them. The two UpdateFollowActor methods compare the wanted line-up
 * with the cached records: a match only updates attributes, while a difference dismisses the type,
 * caches new records and creates followers from them. Creation reads nothing but the cache, so
 * records must be added before Create or CreateAllTypeFollowActor runs. Orders, visibility and
 * skill updates are passed on to the followers of both types.
 */
using static FollowActorAoiCreateInfo;
using static zr.EUnitType;

namespace zr;

/// <summary>Creates and keeps an actor's pet and mercenaries; their own AI moves them.</summary>
public class FollowUnitCtrl(Actor owner) : BaseCtrl(owner)
{
    private readonly FollowActorAoiCreateInfo _infos = new();
    private readonly List<FollowTypeUnitCtrlBase> _types = [new FollowTypeUnitCtrlMercenary(), new FollowTypeUnitCtrlPet()];

    /// <summary>Null until the actor is to have a follower; most actors never have one.</summary>
    private Subscriptions? _events;

    public enum E_FollowActorCtrlType { Kill = 1, Relive = 2, SetToOwnerPosition = 3 }

    public override void Destroy()
    {
        base.Destroy();
        // Must come before _types is cleared, because DestroyFollowers reaches the followers
        // through that list.
        DestroyFollowers();
        _types.Clear();
        _infos.Clear();
        _events?.Clear();
    }

    public void AddCreateInfo(EUnitType type, CreateInfo? info)
    {
        // Subscribes with the first record only; without the check, each further record would add
        // another handler and one slot change would update the followers several times.
        if (_events == null)
        {
            _events = new Subscriptions();
            _events.AddForSlots(_ => UpdateSkillCastInfo(), ClientEvent.SKILL_KEY_POS_SET);
        }
        _infos.AddCacheInfoByUnitType(type, info);
    }

    public void ClearCreateInfo(EUnitType type) => _infos.ClearCreateInfoByType(type);

    public void CachePetInfo(uint petId) => AddCreateInfo(UNITTYPE_PET, new PetCreateInfo { Pet_id = petId });

    public void CacheMercenaryInfo(Dictionary<uint, ulong>? shapes)
    {
        // Null counts as empty. Records already cached stay, so UpdateFollowActor_Mercenary
        // dismisses the type before it calls this.
        foreach (var (id, shape) in shapes ?? [])
            AddCreateInfo(UNITTYPE_MERCENARY, new MercenaryCreateInfo { MercenaryId = id, MercenaryShape = shape });
    }

    public void CreateAllTypeFollowActor() => _types.ForEach(followers => Create(followers.EUnitType));

    /// <param name="petId">0 for none.</param>
    public void UpdateFollowActor_Pet(uint petId)
    {
        // The list must not be empty, since All is true for an empty list and a first pet would
        // then pass as unchanged. With pet 7 cached, 7 only updates attributes, 9 replaces the
        // pet, and 0 dismisses it and stops.
        if (_infos.GetCreateInfoListByType(UNITTYPE_PET) is [_, ..] had && had.OfType<PetCreateInfo>().All(pet => pet.Pet_id == petId))
        {
            GetFollowTypeUnitCtrl(UNITTYPE_PET)?.UpdateAllActorAttribute();
            return;
        }

        Dismiss(UNITTYPE_PET);
        if (petId == 0)
            return;

        CachePetInfo(petId);
        Create(UNITTYPE_PET);
    }

    /// <summary>Updates the mercenaries; any change in the line-up replaces them all.</summary>
    public void UpdateFollowActor_Mercenary(Dictionary<uint, ulong>? shapes)
    {
        // Null or empty means no mercenaries. Otherwise the line-up is unchanged if there are
        // enough records and each has its id and shape in the new one. With {1:10, 2:20} cached,
        // {1:10} fails because 2 is missing, and {1:10, 2:20, 3:30} fails because 2 records are
        // fewer than 3.
        if (shapes is not { Count: > 0 })
        {
            Dismiss(UNITTYPE_MERCENARY);
        }
        else if (_infos.GetCreateInfoListByType(UNITTYPE_MERCENARY) is { } had && had.Count >= shapes.Count
            && had.OfType<MercenaryCreateInfo>().All(one => shapes.TryGetValue(one.MercenaryId, out var shape) && shape == one.MercenaryShape))
        {
            GetFollowTypeUnitCtrl(UNITTYPE_MERCENARY)?.UpdateAllActorAttribute();
        }
        else
        {
            Dismiss(UNITTYPE_MERCENARY);
            CacheMercenaryInfo(shapes);
            Create(UNITTYPE_MERCENARY);
        }
    }

    public void CtrlAllFollowActor(E_FollowActorCtrlType order)
    {
        foreach (var followers in _types)
            followers.CtrlFollowActors(order);
    }

    public void UpdateAllActorAttribute() => _types.ForEach(followers => followers.UpdateAllActorAttribute());

    public void UpdateSkillCastInfo()
    {
        foreach (var follower in _types.SelectMany(followers => followers.Followers))
            follower.UpdateSkillCastInfo();
    }

    public void OnVisableStateChange(bool visible) => _types.ForEach(followers => followers.OnVisableStateChange(visible));

    public void OnBecomeNameVisible() => _types.ForEach(followers => followers.OnBecomeNameVisible());

    /// <summary>
    /// True only for a RemotePlayer who is invisible himself; any other owner, or none, gives
    /// false.
    /// </summary>
    public bool IsHideFollowActor() => mOwner is RemotePlayer { mVisibleCtrl.IsVisible: false };

    public List<UnitID?>? GetFollowActorList(EUnitType type) => GetFollowTypeUnitCtrl(type)?.GetFollowActorUnitList();

    public FollowTypeUnitCtrlBase? GetFollowTypeUnitCtrl(EUnitType type)
    {
        foreach (var followers in _types)
        {
            if (followers.EUnitType == type)
                return followers;
        }
        return null;
    }

    /// <summary>Passes the follower whose skill was cast to the callback. The server reports a follower's casts as its owner's.</summary>
    public void ProcessSkillUse(Net.S2CNwarSkill message, Action<Actor>? play)
    {
        // A skill that no follower has gives no caster, so the callback is not called and the cast
        // remains the owner's.
        if (mOwner is { IsDestroy: false } && FollowUnitHelper.GetSkillRealOwner(message.skill_id, mOwner) is { } caster)
            play?.Invoke(caster);
    }

    /// <summary>
    /// Unlike Dismiss, this keeps the cached records, so CreateAllTypeFollowActor can build the
    /// same followers again.
    /// </summary>
    internal void DestroyFollowers() => _types.ForEach(followers => followers.Destroy());

    private void Create(EUnitType type)
    {
        if (mOwner != null)
            GetFollowTypeUnitCtrl(type)?.CreateFollowActors(_infos.GetCreateInfoListByType(type), mOwner);
    }

    /// <summary>
    /// Removes both records and followers; records left behind would be created again next time.
    /// The type's controller stays in _types for the next Create.
    /// </summary>
    private void Dismiss(EUnitType type)
    {
        ClearCreateInfo(type);
        GetFollowTypeUnitCtrl(type)?.Destroy();
    }
}
