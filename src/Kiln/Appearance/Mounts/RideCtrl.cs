using System.Collections;
using Hearth;
using Net;

namespace zr;

/// <summary>Controls a player's mount: sends requests to the server, stores its answers, and makes the display match them.</summary>
/// <remarks>On a mount, the player's model is the mount; a rider, which exists only on this client, carries the player's look.</remarks>
[ScriptVisible]
public partial class RideCtrl : BaseCtrl
{
    /// <summary>The state that a request asks for.</summary>
    [ScriptVisible]
    public enum E_Ride_State
    {
        UnRide = 0,
        Ride = 1,
    }

    public const string IDLE = "idle";
    public const string RUN = "run";
    public const string RUN_MAIN = "run_map";

    private const int NoChange = -1;
    private const int OnFoot = 0;

    /// <summary>Seconds until a mount that this device cannot show is retried: its model may have been downloaded.</summary>
    private const float RetrySeconds = 5;

    /// <summary>Seconds after which whoever waits for a dismount is told that it has failed: the request may have been lost or refused.</summary>
    private const float LongestDismount = 5;

    /// <summary>The mount's skin that is to be shown next, or <see cref="OnFoot"/> or <see cref="NoChange"/>.</summary>
    private int _pendingSkin = NoChange;

    private uint _usedSkin;
    private uint _shownSkin;

    /// <summary>Real time at which to try again to show the server's mount.</summary>
    private float _retryTime;

    private bool _serverSaysRiding;

    /// <summary>Whether the player has asked for his mount, and the server has neither agreed nor refused.</summary>
    private bool _isAsking;

    private bool _isGettingUp;
    private bool _isGettingDown;
    private Action? _gotUp;

    /// <summary>Whoever waits for the dismount, until a certain real time.</summary>
    private Action<bool>? _gotDown;

    private float _dismountDeadline;

    public RideCtrl(Actor owner) : base(owner)
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CLEAR_AUTO_RIDE_UP_CD, OnMountSkinChange);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_CREATED, OnPlayerCreated);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SYS_ERROR, OnRefused);
        owner.SubscribeActorEvent(Actor.ActorEvent.BATTLE_STATE_CHANGE, OnBattleStateChanged);
    }

    /// <summary>The row of the last mount ridden.</summary>
    public DBNewMountSkin.MountSkinItem? MountSkinItem { get; private set; }

    public ClientRider? Rider { get; private set; }

    /// <summary>Real time in seconds at which the pause before an automatic ride began, or 0. Only stored.</summary>
    public float AutoRideUpCD { get; private set; }

    /// <summary>The player's mount, according to the server.</summary>
    public uint PlayerUsingMountSkinId
    {
        get => _usedSkin;
        set
        {
            if (value == _usedSkin)
                return;
            _usedSkin = value;
            _retryTime = 0;
            if (_serverSaysRiding)
                _pendingSkin = (int)value;
        }
    }

    /// <summary>Whether the player is riding, according to the server.</summary>
    public bool IsPlayerRiding
    {
        get => _serverSaysRiding;
        set
        {
            _serverSaysRiding = value;
            _isAsking &= !value;
            ForceSyncCSRide();
            if (mOwner?.IsLocalPlayer == true)
                ClientEventMgr.Fire(ClientEvent.CE_MOUNT_RIDE_STATE_CHANGE);
        }
    }

    private Actor? LiveOwner => mOwner is { IsDestroy: false } ? mOwner : null;

    public static bool IsUnrideScene() => !SceneHelp.Instance.CanRide;

    public void Init(UnitCacheInfo info)
    {
        if (mOwner is null || info.AOIPlayer is not { } player)
            return;
        PlayerUsingMountSkinId = player.mount_skin_id;
        IsPlayerRiding = player.is_riding;
    }

    public void SetDirtySkinId(int skinId) => _pendingSkin = skinId;

    public void ForceSyncCSRide() => _pendingSkin = _serverSaysRiding ? (int)_usedSkin : OnFoot;

    /// <summary>Whether a mount is shown, whatever the server says.</summary>
    public bool IsRiding() => _shownSkin != 0;

    public bool IsLoadingRide() => _isGettingUp || _isGettingDown;

    public bool IsLoadingRideUp() => _isGettingUp;

    public bool IsLoadingRideDown() => _isGettingDown;

    public bool IsInRideAndResLoaded() => IsRiding() && !IsLoadingRide();

    public bool IsInUnRideAndResLoaded() => !IsRiding() && !IsLoadingRide();

    /// <summary>Whether the player is about to mount or dismount, even if the server has yet to answer whoever waits for the dismount.</summary>
    public bool IsRideTobeLoaded() => NeedOperate() || _gotDown is not null || IsLoadingRide() || mOwner?.IsResLoaded != true;

    public bool NeedOperate() => _pendingSkin >= OnFoot;

    /// <returns>The pending change: 1 for mounting, 2 for dismounting, 0 for none.</returns>
    public int GetRideOperator() => _pendingSkin > OnFoot ? 1 : _pendingSkin == OnFoot ? 2 : 0;

    /// <summary>Whether the player is getting on a mount, or will as soon as it is loaded or the server has agreed.</summary>
    internal bool IsAboutToRide() =>
        _isGettingUp || _isAsking
        || (_pendingSkin > OnFoot && !IsUnrideScene() && CheckAutoRideUp() && LiveOwner is { } owner && !owner.IsDead() && !IsKeptFromMounting(owner));

    public bool RemotePlayerShouldRiding() => _usedSkin != 0 && !IsRiding();

    public string GetRunActionWhenRidingName() => MountSkinItem is { RunAnim.Length: > 0 } ? MountSkinItem.RunAnim : RUN;

    public string GetIdleActionWhenRidingName() => MountSkinItem is { IdleAnim.Length: > 0 } ? MountSkinItem.IdleAnim : IDLE;

    /// <summary>Whether the player may mount; the local player not while the game leads him somewhere on foot.</summary>
    public bool CheckAutoRideUp() =>
        mOwner is not { IsLocalPlayer: true } || !TargetPathManager.Instance.IsNavigating || TargetPathManager.Instance.IsNeedRidingNavigating;

    public void ClearAutoRideUpCD() => AutoRideUpCD = 0;

    public void ResetAutoRideUpCD() => AutoRideUpCD = Application.Clock.RealTime;

    public void OnExitAttackingState()
    {
    }

    /// <param name="isPlayerOperateRide">Shows the player the reason for a refusal.</param>
    public void Ride(bool isPlayerOperateRide, Action? finishCallback)
    {
        if (!CheckCanRide(isPlayerOperateRide) || FindShowable(_usedSkin) is null)
            return;
        _gotUp = finishCallback;
        SyncStateToServer(E_Ride_State.Ride);
        ClearAutoRideUpCD();
    }

    /// <summary>Asks for the mount when the player appears. A pointless dismount may still be pending, and must not block the request.</summary>
    internal void RideOnArrival()
    {
        if (_pendingSkin == OnFoot && IsInUnRideAndResLoaded())
            _pendingSkin = NoChange;
        Ride(false, null);
    }

    public void UnRide(bool isPlayerOperateRide, Action? finishCallback)
    {
        if (finishCallback is null)
            SyncStateToServer(E_Ride_State.UnRide);
        else
            GetDown(isDown => { if (isDown) finishCallback(); });
    }

    /// <summary>Has the player dismount for something that he can only do on foot.</summary>
    /// <param name="ended">Called once: with true when he stands, or with false if he dies or disappears first, or still rides after some seconds.</param>
    internal void GetDown(Action<bool> ended)
    {
        _gotDown += ended;
        _dismountDeadline = Application.Clock.RealTime + LongestDismount;
        SyncStateToServer(E_Ride_State.UnRide);
        if (IsInUnRideAndResLoaded())
            EndDismount(true);
    }

    internal void OnKill() => EndDismount(false);

    /// <summary>Sends the request; the answer comes with the player's next brief.</summary>
    public void SyncStateToServer(E_Ride_State state)
    {
        if (mOwner?.IsLocalPlayer != true)
            return;
        _isAsking = state == E_Ride_State.Ride;
        NetClient.BaseClient.Send(new C2SMountRide { state = (uint)state });
    }

    public bool CheckCanRide(bool showTips)
    {
        if (IsUnrideScene())
            return Refuse("NEW_MOUNT_RIDE_FAIL_SCENE");
        if (LiveOwner is not { } owner || owner.IsDead() || owner.IsInInteraction())
            return false;
        if (owner.InBattleStatus || owner.IsAttacking() || owner.IsBeAttacking() || owner.IsShapeProcessing || owner.IsShapeShift)
            return Refuse("NEW_MOUNT_RIDE_FAIL_FIGHTING");
        return !IsRideTobeLoaded();

        bool Refuse(string tip)
        {
            if (showTips)
                UINotice.Tip(tip);
            return false;
        }
    }

    /// <summary>Whether mounting may begin now.</summary>
    public bool TestRide()
    {
        if (IsUnrideScene() || LiveOwner is not { DisableMoveState: false } owner)
            return false;
        return !owner.IsAttacking() && !owner.IsBeAttacking();
    }

    /// <summary>Whether the display differs from the server's state, and can be changed now.</summary>
    public bool CheckNeedSyncCSRide()
    {
        var differs = !_serverSaysRiding ? Rider is not null && IsRiding() : Rider is not null ? _shownSkin != _usedSkin : !IsRiding();
        return differs && Application.Clock.RealTime >= _retryTime && IsFreeToChange();
    }

    /// <summary>Makes the rider match each movement that its mount begins.</summary>
    public void SyncAnim(string anim)
    {
        if (IsRiding())
            Rider?.CrossFade(anim is RUN or RUN_MAIN ? GetRunActionWhenRidingName() : GetIdleActionWhenRidingName());
    }

    public override void Update()
    {
        base.Update();
        MoveLeavingMount();
        if (_gotDown is not null && Application.Clock.RealTime > _dismountDeadline)
            EndDismount(false);
        if (NeedOperate() && LiveOwner is { IsResLoaded: true } owner && IsFreeToChange())
        {
            if (_pendingSkin == OnFoot)
                Start(UnRideAsync());
            else if (!owner.IsDead() && IsKeptFromMounting(owner))
                return;
            else if (!owner.IsDead() && CheckAutoRideUp() && (_pendingSkin == _shownSkin || (TestRide() && IsMountReady((uint)_pendingSkin))))
                Start(RideAync());
        }
        if (CheckNeedSyncCSRide())
            ForceSyncCSRide();
    }

    public override void Destroy()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CLEAR_AUTO_RIDE_UP_CD, OnMountSkinChange);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_CREATED, OnPlayerCreated);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SYS_ERROR, OnRefused);
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.BATTLE_STATE_CHANGE, OnBattleStateChanged);
        EndDismount(false);
        base.Destroy();
        DestroyRider();
        _nextMount.Empty();
        _shownSkin = 0;
    }

    /// <summary>The skin's row; null if there is none, or if the mount's model is not on this device.</summary>
    private static DBNewMountSkin.MountSkinItem? FindShowable(uint skinId) =>
        skinId != 0 && DBManager.Instance.GetDB<DBNewMountSkin>()?.GetSkinItem(skinId) is { } row
            && ClientModel.HasExistResourceActorId(row.ActorId)
            ? row
            : null;

    /// <summary>Whether the owner cannot mount now. A rider could not take over the model of another shape, for example.</summary>
    private static bool IsKeptFromMounting(Actor owner) =>
        owner.mAvatarCtrl?.KeepsOwnShape != true || owner is Player { IsShowPickUpBossChip: true } || owner.IsBeAttacking()
        || owner.IsInInteraction() || owner.ActorMachine is { IsClimbing: true }
        || (owner.IsLocalPlayer && InstanceHelper.IsJumpingOut());

    private static void Start(IEnumerator steps) => ActorManager.Instance?.StartRoutine(steps);

    private bool IsFreeToChange() =>
        !IsLoadingRide() && mOwner is { IsShapeProcessing: false, mAvatarCtrl: { IsProcessingModel: false } avatar }
        && avatar.IsModelVisible() && !mOwner.IsAttacking();

    /// <summary>Answers whoever waits for the dismount.</summary>
    private void EndDismount(bool isDown)
    {
        var waiting = _gotDown;
        _gotDown = null;
        foreach (Action<bool> ended in waiting?.GetInvocationList() ?? [])
            Guard.Run(ended, isDown);
    }

    private void DestroyRider()
    {
        if (Rider is { IsDestroy: false })
            ActorManager.Instance?.DestroyActor(Rider.UID, 0);
        Rider = null;
    }

    private void OnMountSkinChange(CEventBaseArgs? args) => ClearAutoRideUpCD();

    private void OnPlayerCreated(CEventBaseArgs? args)
    {
        if (LiveOwner is { IsLocalPlayer: true } && IsUnrideScene())
            UnRide(false, null);
    }

    private void OnRefused(CEventBaseArgs? args) => _isAsking = false;

    private void OnBattleStateChanged(CEventBaseArgs? args)
    {
        if (LiveOwner is not null && IsRiding())
            UnRide(false, null);
    }
}
