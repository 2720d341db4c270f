using System.Collections;
using Hearth;
using Net;

namespace zr;

/// <summary>A player's mount: asks the server, keeps its word, and makes what is shown follow that.</summary>
/// <remarks>On a mount the player's model is the mount's; a rider, which only this client knows, carries the player's look.</remarks>
[ScriptVisible]
public partial class RideCtrl : BaseCtrl
{
    /// <summary>What a request asks for.</summary>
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

    /// <summary>A mount that this device cannot show is tried again: its model may have been downloaded.</summary>
    private const float RetrySeconds = 5;

    /// <summary>The skin to get up on, or one of the two above.</summary>
    private int _pendingSkin = NoChange;

    private uint _usedSkin;
    private uint _shownSkin;

    /// <summary>Real time before which the server's mount cannot be shown.</summary>
    private float _retryTime;

    private bool _serverSaysRiding;
    private bool _isGettingUp;
    private bool _isGettingDown;
    private Action? _gotUp;
    private Action? _gotDown;

    public RideCtrl(Actor owner) : base(owner)
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CLEAR_AUTO_RIDE_UP_CD, OnMountSkinChange);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_CREATED, OnPlayerCreated);
        owner.SubscribeActorEvent(Actor.ActorEvent.BATTLE_STATE_CHANGE, OnBattleStateChanged);
    }

    /// <summary>The row of the mount that was got up on last.</summary>
    public DBNewMountSkin.MountSkinItem? MountSkinItem { get; private set; }

    public ClientRider? Rider { get; private set; }

    /// <summary>Real time in seconds at which the pause before an automatic ride began, or 0. Only stored.</summary>
    public float AutoRideUpCD { get; private set; }

    /// <summary>The server's word on the player's mount.</summary>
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

    /// <summary>The server's word on whether the player rides.</summary>
    public bool IsPlayerRiding
    {
        get => _serverSaysRiding;
        set
        {
            _serverSaysRiding = value;
            ForceSyncCSRide();
            if (mOwner?.IsLocalPlayer == true)
                ClientEventMgr.Instance.FireEvent(ClientEvent.CE_MOUNT_RIDE_STATE_CHANGE);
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

    public bool IsRideTobeLoaded() => NeedOperate() || IsLoadingRide() || mOwner?.IsResLoaded != true;

    public bool NeedOperate() => _pendingSkin >= OnFoot;

    /// <returns>What is pending: 1 getting up, 2 getting down, 0 nothing.</returns>
    public int GetRideOperator() => _pendingSkin > OnFoot ? 1 : _pendingSkin == OnFoot ? 2 : 0;

    public bool RemotePlayerShouldRiding() => _usedSkin != 0 && !IsRiding();

    public string GetRunActionWhenRidingName() => MountSkinItem is { RunAnim.Length: > 0 } ? MountSkinItem.RunAnim : RUN;

    public string GetIdleActionWhenRidingName() => MountSkinItem is { IdleAnim.Length: > 0 } ? MountSkinItem.IdleAnim : IDLE;

    /// <summary>While the game leads the player somewhere on foot, nobody gets up or down.</summary>
    public bool CheckAutoRideUp() => !TargetPathManager.Instance.IsNavigating || TargetPathManager.Instance.IsNeedRidingNavigating;

    public void ClearAutoRideUpCD() => AutoRideUpCD = 0;

    public void ResetAutoRideUpCD() => AutoRideUpCD = Application.Clock.RealTime;

    public void OnExitAttackingState()
    {
    }

    /// <param name="isPlayerOperateRide">A refusal is told to the player.</param>
    public void Ride(bool isPlayerOperateRide, Action? finishCallback)
    {
        if (!CheckCanRide(isPlayerOperateRide) || FindShowable(_usedSkin) is null)
            return;
        _gotUp = finishCallback;
        SyncStateToServer(E_Ride_State.Ride);
        ClearAutoRideUpCD();
    }

    /// <summary>Whoever appears on foot has a getting down pending, with nothing to get down from; that must not refuse the request.</summary>
    internal void RideOnArrival()
    {
        if (_pendingSkin == OnFoot && IsInUnRideAndResLoaded())
            _pendingSkin = NoChange;
        Ride(false, null);
    }

    public void UnRide(bool isPlayerOperateRide, Action? finishCallback)
    {
        _gotDown = finishCallback;
        SyncStateToServer(E_Ride_State.UnRide);
    }

    /// <summary>The answer comes as the player's next brief.</summary>
    public void SyncStateToServer(E_Ride_State state)
    {
        if (mOwner?.IsLocalPlayer == true)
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
                UINotice.Instance.ShowMessage(TextHelper.GetConstText(tip));
            return false;
        }
    }

    /// <summary>Whether getting up may begin now.</summary>
    public bool TestRide()
    {
        if (IsUnrideScene() || LiveOwner is not { DisableMoveState: false } owner)
            return false;
        return !owner.IsAttacking() && !owner.IsBeAttacking();
    }

    /// <summary>Whether what is shown differs from the server's word at a time when it could be changed.</summary>
    public bool CheckNeedSyncCSRide()
    {
        var differs = !_serverSaysRiding ? Rider is not null && IsRiding() : Rider is not null ? _shownSkin != _usedSkin : !IsRiding();
        return differs && Application.Clock.RealTime >= _retryTime && IsFreeToChange();
    }

    /// <summary>The rider moves along with each movement that its mount begins.</summary>
    public void SyncAnim(string anim)
    {
        if (IsRiding())
            Rider?.CrossFade(anim is RUN or RUN_MAIN ? GetRunActionWhenRidingName() : GetIdleActionWhenRidingName());
    }

    public override void Update()
    {
        base.Update();
        MoveLeavingMount();
        if (NeedOperate() && LiveOwner is { IsResLoaded: true } owner && IsFreeToChange() && CheckAutoRideUp())
        {
            if (_pendingSkin == OnFoot)
                Start(UnRideAsync());
            else if (!owner.IsDead() && IsKeptFromMounting(owner))
                return;
            else if (!owner.IsDead())
                Start(RideAync());
        }
        if (CheckNeedSyncCSRide())
            ForceSyncCSRide();
    }

    public override void Destroy()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CLEAR_AUTO_RIDE_UP_CD, OnMountSkinChange);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_CREATED, OnPlayerCreated);
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.BATTLE_STATE_CHANGE, OnBattleStateChanged);
        base.Destroy();
        DestroyRider();
        _shownSkin = 0;
    }

    /// <summary>None for a skin without row or without a model on this device.</summary>
    private static DBNewMountSkin.MountSkinItem? FindShowable(uint skinId) =>
        skinId != 0 && DBManager.Instance.GetDB<DBNewMountSkin>()?.GetSkinItem(skinId) is { } row
            && ClientModel.HasExistResourceActorId(row.ActorId)
            ? row
            : null;

    /// <summary>In another shape the model is not the player's, and no rider could take it over.</summary>
    private static bool IsKeptFromMounting(Actor owner) =>
        owner.mAvatarCtrl?.KeepsOwnShape != true || owner is Player { IsShowPickUpBossChip: true } || owner.IsBeAttacking()
        || (owner.IsLocalPlayer && InstanceHelper.IsJumpingOut());

    private static void Start(IEnumerator steps) => ActorManager.Instance?.StartRoutine(steps);

    private bool IsFreeToChange() =>
        !IsLoadingRide() && mOwner is { IsShapeProcessing: false, mAvatarCtrl: { IsProcessingModel: false } avatar }
        && avatar.IsModelVisible() && !mOwner.IsAttacking();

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

    private void OnBattleStateChanged(CEventBaseArgs? args)
    {
        if (LiveOwner is not null && IsRiding())
            UnRide(false, null);
    }
}
