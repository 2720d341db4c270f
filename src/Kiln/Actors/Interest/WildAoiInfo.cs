using System.Numerics;
using Hearth;
using Net;

namespace zr;

/// <summary>The data about a unit in view. The unit gets an actor once both its appearance and its brief have arrived.</summary>
/// <typeparam name="T">The type of brief for this kind of unit.</typeparam>
[ScriptVisible]
public abstract partial class WildAoiInfo<T> where T : class
{
    /// <summary>Units whose briefs the next look message requests.</summary>
    public static readonly List<uint> WaittingLookList = [];

    public uint UUID;

    /// <summary>The unit's last move; null while the unit is out of view, and for a dead beast.</summary>
    public PkgNwarMove? AppearInfo
    {
        get;
        set => (field, _movedAt) = (value, Application.Clock.RealTime);
    }

    /// <summary>The unit's brief, kept after it leaves the view.</summary>
    public T? Info;

    /// <summary>When the brief arrived, by the server's clock.</summary>
    public DateTime LastUpdateTime;

    /// <summary>Buff ids with their ends in server milliseconds.</summary>
    public List<PkgKv> BuffList = [];

    protected UnitID? mActorUID;
    protected bool mIsWaittingCreateActor;

    /// <summary>Real time at which <see cref="AppearInfo"/> was last set.</summary>
    private float _movedAt;

    public virtual Actor? Actor => mActorUID is null ? null : ActorManager.Instance?.GetActor(mActorUID);

    public virtual bool IsInfoOutOfDate => false;

    /// <summary>The position of the unit's last move, on the ground; the origin while there is none.</summary>
    protected Vector3 AppearPosition => AppearInfo?.pos is { } pos ? RoleHelp.GetPositionInScene(0, pos.px / 100f, pos.py / 100f) : Vector3.Zero;

    public static void SendLookImpl()
    {
        if (WaittingLookList.Count == 0)
            return;
        var look = new C2SNwarLook();
        look.uuids.AddRange(WaittingLookList);
        WaittingLookList.Clear();
        NetClient.CrossClient.Send(look);
    }

    public virtual void SendUpdateInfo() => WaittingLookList.Add(UUID);

    public virtual void CreateActor() => mIsWaittingCreateActor = true;

    public virtual void HandleActorCreate(Actor actor)
    {
        (mIsWaittingCreateActor, mActorUID) = (false, actor.UID);
        if (AppearInfo is { speed: not 0 } move)
            AppearInfo = move.After(Application.Clock.RealTime - _movedAt);
    }

    public abstract void UpdateAoiInfo(T brief);

    /// <summary>Whether a queued record asks for this unit's actor, and is to be withdrawn.</summary>
    public abstract bool RemoveUnitCacheData(UnitCacheInfo info);

    public abstract void HandleDead();

    /// <summary>Reuses the record for another unit; for the same unit it stays unchanged.</summary>
    public void Reset(uint uuid)
    {
        if (uuid != UUID)
            (UUID, AppearInfo, Info, mActorUID, mIsWaittingCreateActor) = (uuid, null, null, null, false);
    }

    public void HandleBriefInfo(T brief)
    {
        Info = brief;
        LastUpdateTime = Game.Instance.GetServerDateTime();
        if (Actor is not null)
            UpdateAoiInfo(brief);
        else if (AppearInfo is not null && !mIsWaittingCreateActor)
            CreateActor();
    }

    public void HandleDisappear()
    {
        AppearInfo = null;
        WithdrawOrder();
        ClientEventMgr.FireWith(ClientEvent.CE_LEAVEAOI, UUID);
        if (ActorManager.Instance?.GetActor(UUID) is { } actor)
            ActorManager.Instance.DestroyActor(actor.UID);
        mActorUID = null;
    }

    /// <summary>Puts a new actor where the unit's last move says. A server may leave out the direction.</summary>
    protected void Place(Actor actor)
    {
        actor.SetPosition(AppearPosition);
        if (AppearInfo is { } move && float.IsFinite(move.dir))
            actor.TurnDir(move.Heading());
    }

    protected void WithdrawOrder()
    {
        if (mIsWaittingCreateActor)
            ActorManager.Instance?.RemoveUnitCacheData(RemoveUnitCacheData);
        mIsWaittingCreateActor = false;
    }

    protected bool IsOwnOrder(UnitCacheInfo info, EUnitType type) =>
        info.CacheType == UnitCacheInfo.EType.ET_Create && info.UnitID.obj_idx == UUID && info.UnitID.type == (byte)type;

    /// <summary>Applies the buffs. Those that have expired by now last a second.</summary>
    protected void ApplyBuffs(Actor actor)
    {
        var now = Game.Instance.ServerTime;
        foreach (var buff in BuffList)
        {
            var end = buff.v / 1000;
            actor.BuffCtrl?.AddBuff(buff.k, now < end ? end - now : 1);
        }
    }

    protected void WalkOn(Actor actor)
    {
        if (AppearInfo is { speed: not 0 } move)
            actor.MoveCtrl?.ReceiveWalkBegin(move);
    }
}
