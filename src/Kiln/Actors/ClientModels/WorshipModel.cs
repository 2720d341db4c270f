/*
 * Builds a motionless figure of a player from values that a script passes in, and offers the
 * worship button while the local player stands near it. CreateWorshipModelForLua fills a unit
 * record and has ActorManager create the actor from it; the overrides register the statue, read
 * its touch radius, add its head behaviour and freeze the loaded model. Update compares the
 * current distance with _isTouching and calls OnTouchEnter or OnTouchExit on a change. Object
 * indexes come from a static counter.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The statue of a top player, to which the local player can pay his respects.</summary>
[ScriptVisible]
public class WorshipModel : Actor
{
    /// <summary>Object indexes that statues use in turn, between those of people and of other client models.</summary>
    private const uint FirstId = 200, IdCount = 100;

    private const string SpotTag = "special_pos";

    private static uint _made;

    private float _reachSquared = 4;
    private bool _isTouching;

    static WorshipModel() => Kiln.Singletons.Register(ResetUUId);

    /// <summary>The id of the player whom the statue represents.</summary>
    public uint RawUID { get; set; }

    /// <summary>The player's rank, from 1.</summary>
    public uint Rank { get; set; }

    public new string GuildName { get; set; } = "";

    /// <summary>
    /// False while either transform is missing, so a statue in touch lets go when the local player
    /// disappears.
    /// </summary>
    public bool IsLocalPlayerCloseEnough =>
        Fight.LocalPlayer?.Trans is { } player && Trans is { } own && Vector3.DistanceSquared(player.Position, own.Position) < _reachSquared;

    private WorshipModelHeadBehavior? Head => GetBehavior<WorshipModelHeadBehavior>();

    /// <summary>
    /// The remainder is taken before the addition, so indexes run from 200 to 299 and the 101st
    /// call after a reset gives 200 again.
    /// </summary>
    public static uint GetAvailableUUId() => FirstId + _made++ % IdCount;

    public static void ResetUUId() => _made = 0;

    /// <summary>Creates a statue at the level's tag for the player's rank, or at the origin if there is no such tag.</summary>
    /// <returns>Null if the statue's object index is still taken.</returns>
    public static UnitID? CreateWorshipModelForLua(
        uint type_id, uint uid, uint rank, string? name, string? guildName, uint honor, uint title,
        LuaTable? modIdLst, LuaTable? fashions, LuaTable? suit_effects, Action<Actor>? cbResLoad)
    {
        var spots = Tessel.DataHelper.GetTagListByType(Tessel.DataManager.Instance.Data, SpotTag);
        // Ranks count from 1 and the list from 0: rank 3 takes spots[2]. Rank 0, or one beyond the
        // list, leaves no spot.
        var spot = rank >= 1 && rank <= spots.Count ? spots[(int)rank - 1] : null;
        var record = new UnitCacheInfo(EUnitType.UNITTYPE_PLAYER, GetAvailableUUId(), 0)
        {
            PosBorn = spot is null ? Vector3.Zero : RoleHelp.GetPositionInScene(type_id, spot.Position.X, spot.Position.Z),
            Rotation = spot?.Rotation ?? Quaternion.Identity,
        };
        var figure = record.AOIPlayer!;
        (figure.type_idx, figure.model_id_list) = (type_id, []);
        (figure.fashions, figure.suit_effects) = (ActorHelper.ListOf<uint>(fashions), ActorHelper.ListOf<uint>(suit_effects));
        ActorHelper.GetModelFashionList(ActorHelper.ListOf<uint>(modIdLst), figure.model_id_list, figure.fashions);

        if (ActorManager.Instance?.CreateActor<WorshipModel>(record, record.Rotation, showFashion: true, cbResloaded: cbResLoad) is not { } statue)
            return null;

        (statue.Rank, statue.RawUID, statue.UserName, statue.GuildName) = (rank, uid, name ?? "", guildName ?? "");
        (statue.ActorAttribute.Honor, statue.ActorAttribute.Title, statue.AssistUUID) = (honor, title, 0);
        statue.Head?.Honor = honor;
        statue.Head?.Title = title;
        return record.UnitID;
    }

    public override void InitAOIData(UnitCacheInfo info)
    {
        base.InitAOIData(info);
        // A duplicate id leaves the earlier entry in the set. Without a manager the result is
        // null, not false, so nothing is logged.
        if (ActorManager.Instance?.WorshipModelSet.TryAdd(info.UnitID, this) == false)
            GameDebug.LogError("WorshipModel has conflict key " + info.UnitID.obj_idx);
        var reach = GameConstHelper.GetFloat("GAME_DUNGEON_WORSHIP_MODEL_TOUCH_RADIUS");
        // Squared once here to match DistanceSquared: a radius of 3 is kept as 9. Until then the
        // field's 4 stands for a radius of 2.
        _reachSquared = reach * reach;
    }

    public override void InitBehaviors()
    {
        AddBehavior(new WorshipModelHeadBehavior(this));
        base.InitBehaviors();
    }

    public override void AfterCreate()
    {
        base.AfterCreate();
        Camp = NoCamp;
    }

    public override void OnResLoaded()
    {
        base.OnResLoaded();
        if (GetModelParent() is not { } root)
            return;

        root.Name = "WorshipModel_" + Rank;
        EngineObject.DestroyNow(root.GetComponentInChildren<AnimationController>(includeInactive: true));
        foreach (var animator in root.GetComponentsInChildren<Animator>(includeInactive: true))
            animator.Enabled = false;
        m_MatEffectCtrl?.AddEffectMat(float.MaxValue, MaterialEffectCtrl.MAT_TYPE.DEAD_TOMBSTONE, MaterialEffectCtrl.Priority.TOMB);
    }

    public override void Update()
    {
        base.Update();
        // Equal values mean that no border was crossed, so the touch methods run once per crossing
        // and not in each frame.
        if (_isTouching == IsLocalPlayerCloseEnough)
            return;

        if (_isTouching)
            OnTouchExit();
        else
            OnTouchEnter();
    }

    public void OnTouchEnter()
    {
        _isTouching = true;
        Head?.ShowWorshipButton(true);
        // Stops the player only on entry; as _isTouching is already true, he can walk on inside
        // the radius.
        Fight.LocalPlayer?.MoveCtrl?.TryWalkAlongStop();
        Fight.LocalPlayer?.Stop();
    }

    public void OnTouchExit()
    {
        _isTouching = false;
        Head?.ShowWorshipButton(false);
    }
}
