/*
 * Keeps track of who accompanies a player. Pet and mercenaries belong to mFollowUnitCtrl, and most
 * methods here pass straight on to it or do nothing without it. The escorted person is held here,
 * only by id, and is looked up in ActorManager on each use. OnResLoaded creates him for the local
 * player only, and Destroy removes him.
 */
using zr;

/// <remarks>A player's companions: pet, mercenaries, and the person whom a task makes him escort.</remarks>
public partial class Player
{
    public UnitID? CurrentEscortNPC { get; set; }

    public UnitID? CurrentPet => FirstFollower(EUnitType.UNITTYPE_PET);

    public UnitID? CurrentMercenary => FirstFollower(EUnitType.UNITTYPE_MERCENARY);

    public override void SyncCtrlInfo(UnitCacheInfo info, Monster.CreateParam? param)
    {
        base.SyncCtrlInfo(info, param);
        if (info.AOIPlayer is not { } player)
            return;

        if (player.pet_id != 0)
            mFollowUnitCtrl?.CachePetInfo(player.pet_id);
        // One zero among the keys or values rejects the whole set: { 12: 0 } caches nothing.
        if (player.mercenaryShapePair is { } shapes && !shapes.ContainsKey(0) && !shapes.ContainsValue(0))
            mFollowUnitCtrl?.CacheMercenaryInfo(shapes);
    }

    public override void OnBecomeVisible(bool bVisible) => mFollowUnitCtrl?.OnVisableStateChange(bVisible);

    public override void OnBecomeNameVisible() => mFollowUnitCtrl?.OnBecomeNameVisible();

    public Pet? GetPet() => ActorManager.Instance?.GetActor(CurrentPet) as Pet;

    /// <summary>Kept for scripts; always null.</summary>
    public Actor? GetFollowActor() => null;

    public virtual void UpdatePetId(uint new_pet_id) => mFollowUnitCtrl?.UpdateFollowActor_Pet(new_pet_id);

    public virtual void UpdateMercenaryId(Dictionary<uint, ulong>? ShapePair) => mFollowUnitCtrl?.UpdateFollowActor_Mercenary(ShapePair);

    public void UpdateFollowActorAttribute() => mFollowUnitCtrl?.UpdateAllActorAttribute();

    public Actor? GetEscortNPC() => ActorManager.Instance?.GetActor(CurrentEscortNPC);

    /// <summary>Recreates the escorted person, if the player's escort task names one.</summary>
    public void UpdateEscortNPC()
    {
        // The old person goes first, even if the task names no new one. Only the first entry of
        // FollowNpcs is considered, and only with an id above 0.
        DestroyEscortNPC();
        if (EscortId != 0 && TaskDefine.MakeDefine(EscortId)?.FollowNpcs is [{ NpcId: > 0 and var person }, ..])
            CurrentEscortNPC = NpcManager.Instance.CreateNPC((int)person, this);
    }

    public void UpdateEscortNPCMoveSpeed() => (GetEscortNPC() as NpcPlayer)?.UpdateBattleAttribute();

    public void DestroyEscortNPC()
    {
        if (CurrentEscortNPC is not { } id || ActorManager.Instance is not { } actors)
            return;

        // The id may belong to a living actor or only to a cached record that has not become one.
        // The first is destroyed, the second is taken out of the cache; if neither exists, the
        // error is logged and the id is kept.
        if (actors.GetActor(id) != null)
        {
            actors.DestroyActor(id);
        }
        else if (!actors.RemoveUnitCacheData(record => record.UnitID == id))
        {
            GameDebug.LogError("Remove escort npc failed, UID: " + id.obj_idx);
            return;
        }
        CurrentEscortNPC = null;
    }

    /// <summary>
    /// Null without a controller and for a missing or empty list.
    /// </summary>
    private UnitID? FirstFollower(EUnitType type) => mFollowUnitCtrl?.GetFollowActorList(type) is [var first, ..] ? first : null;
}
