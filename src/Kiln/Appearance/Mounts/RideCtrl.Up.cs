using System.Collections;
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Mounting: the rider takes over the player's model and jumps, the mount loads, and the rider lands on its seat.</summary>
public partial class RideCtrl
{
    private const string JumpUp = "rideup";

    /// <summary>Share of the jump after which the mount appears.</summary>
    private const float MountAppearsAt = 0.5f;

    private const uint SettlingFrames = 4;

    private static readonly Vector3 _plateAboveHead = new(0, 0.3f, 0);

    /// <summary>Keeps the mount for the next ride, which other riders would otherwise take from the pool.</summary>
    private readonly PooledSlot _nextMount = new();

    /// <summary>The skin whose mount has been loaded for the next ride; 0 if none.</summary>
    private uint _readySkin;

    private bool _isFetching;

    /// <summary>The player's own scale while the root object has the mount's.</summary>
    private Vector3? _ownScale;

    private bool IsOwnerShown => LiveOwner is { } owner && owner.mVisibleCtrl is null or { VisibleMode: EVisibleMode.Visible };

    public IEnumerator RideAync()
    {
        if (!IsOwnerShown || mOwner is not { mAvatarCtrl: { } avatar } owner)
            yield break;
        var skinId = (uint)_pendingSkin;
        if (skinId != _shownSkin && !TestRide())
            yield break;
        (_pendingSkin, _readySkin) = (NoChange, 0);
        if (skinId == _shownSkin)
            yield break;
        if (FindShowable(skinId) is not { } skin)
        {
            _retryTime = Application.Clock.RealTime + RetrySeconds;
            yield break;
        }

        _shownSkin = skinId;
        _isGettingUp = true;
        var seated = false;
        try
        {
            yield return LoadMount(owner, avatar, skin);
            seated = LiveOwner is not null && IsRiding() && SeatRider(owner, avatar, skin);
        }
        finally
        {
            _isGettingUp = false;
        }
        if (seated)
            yield return SetOff(owner);
    }

    /// <summary>Whether the mount has been loaded; if not, begins to load it.</summary>
    /// <remarks>Without this, one that loads slowly would leave its rider sitting on air.</remarks>
    private bool IsMountReady(uint skinId)
    {
        if (_readySkin != skinId && !_isFetching)
            Start(Fetch(skinId));
        return _readySkin == skinId;
    }

    private IEnumerator Fetch(uint skinId)
    {
        _isFetching = true;
        try
        {
            if (FindShowable(skinId) is { } skin && mOwner?.mAvatarCtrl is { } avatar
                && RoleHelp.GetTemplateName(skin.ActorId, avatar.IsLocalPlayerModel()) is { Length: > 0 } template)
            {
                var pool = avatar.GetModelCachePoolType();
                yield return _nextMount.Fill(template, pool, mount => ObjCachePoolMgr.Instance?.PutAway(mount, pool));
            }
            _readySkin = skinId;
        }
        finally
        {
            _isFetching = false;
        }
    }

    private IEnumerator LoadMount(Actor owner, AvatarCtrl avatar, DBNewMountSkin.MountSkinItem skin)
    {
        var template = RoleHelp.GetTemplateName(skin.ActorId, avatar.IsLocalPlayerModel());
        avatar.DestroyAllFlyItem(false);

        // The rider leaves the former mount's seat, which is about to go. He stays below the root, whose new scale must change his size, too.
        Rider?.Trans?.SetParent(owner.Trans, keepWorldPose: true);
        if (string.IsNullOrEmpty(template) || (Rider ?? MakeRider(owner, avatar)) is not { } rider)
        {
            _shownSkin = 0;
            yield break;
        }
        while (LiveOwner is not null && rider.mAvatarCtrl?.IsLoading(true) == true)
            yield return null;
        if (LiveOwner is null)
            yield break;

        MountSkinItem = skin;
        avatar.ModelTemplate = template;
        // Nobody sees the jump behind the loading screen, or of a player who has yet to appear.
        if (!UIManager.Instance.LoadingBKIsShow && avatar.IsDrawn)
            yield return new WaitForSeconds(MountAppearsAt * rider.GetAnimationLength(JumpUp));
        _nextMount.Empty();
        if (LiveOwner is not null)
            yield return avatar.LoadAsync_public();
        while (avatar.IsLoading(true))
            yield return null;
    }

    private ClientRider? MakeRider(Actor owner, AvatarCtrl avatar)
    {
        if (ClientRider.CreateRiderByCloneForRide(owner, null) is not { IsDestroy: false, Trans: { } node } rider)
            return null;
        Rider = rider;
        // Taps on him are for the player, whose own capsule is as high as both.
        rider.sceneObject?.GetComponent<CapsuleCollider>()?.Enabled = false;
        Place(node, avatar.GetModelParent()?.Transform);
        if (owner.GetBehavior<ShadowBehavior>() is { } own && rider.GetBehavior<ShadowBehavior>() is { } riders)
        {
            riders.ShadowType = own.ShadowType == ShadowType.REAL_SHADOW ? ShadowType.REAL_SHADOW : ShadowType.NONE;
            riders.RealShadow = own.RealShadow;
        }
        rider.CrossFadeRaw(JumpUp);
        MovePlateTo(rider, owner.GetBehavior<TextNameBehavior>());
        return rider;
    }

    private bool SeatRider(Actor owner, AvatarCtrl avatar, DBNewMountSkin.MountSkinItem skin)
    {
        // On a change of mounts, the scale stored first is still the player's.
        _ownScale ??= avatar.ModelScale;
        avatar.ModelScale = RoleHelp.GetTemplateScale(skin.ActorId);
        var seat = CommonTool.FindChildInHierarchy(owner.Trans, AvatarCtrl.MOUNT_POINT_NAME);
        if (seat is null)
            GameDebug.LogError($"mount point not found for {AvatarCtrl.MOUNT_POINT_NAME}");
        if (Rider is { IsDestroy: false, Trans: { } node })
        {
            Place(node, seat ?? owner.Trans);
            Rider.mAvatarCtrl?.ResetSuitPos(true, SettlingFrames);
        }
        return seat is not null;
    }

    private IEnumerator SetOff(Actor owner)
    {
        owner.Play(owner.IsWalking() ? Actor.EAnimation.walk : Actor.EAnimation.idle);
        owner.OnModelChanged();
        if (Rider is not { IsDestroy: false, Trans: { } node } rider)
            yield break;
        node.LocalPosition = DBVocationMountInfo.Instance?.GetMountOffset((byte)owner.VocationID, GetIdleActionWhenRidingName()) ?? Vector3.Zero;
        // No fade: the jump's poses are relative to the ground, those of a sitting rider to the seat.
        rider.Play(owner.IsWalking() ? GetRunActionWhenRidingName() : GetIdleActionWhenRidingName());
        rider.mAvatarCtrl?.ResetAllFlyActorItem();
        owner.ResetEffect();
        yield return Wait.EndOfFrame;
        if (LiveOwner is null || rider.IsDestroy)
            yield break;

        owner.MoveImplement?.OnResLoaded();
        owner.FireActorEvent(Actor.ActorEvent.MODEL_CHANGE, null);
        rider.mAvatarCtrl?.SetLayer(owner.GetLayer());
        Callbacks.CallOnce(ref _gotUp);
        owner.ResetHeadInfoUI(true);
        MovePlateTo(rider, owner.GetBehavior<TextNameBehavior>());
    }

    private static void MovePlateTo(ClientRider rider, TextNameBehavior? plate)
    {
        if (CommonTool.FindChildInHierarchy(rider.mAvatarCtrl?.GetModel()?.Transform, AvatarCtrl.HEADWEAR_LINK) is { } head)
            plate?.SetHeadTrans(head, _plateAboveHead);
        else if (rider.Trans is { } root)
            plate?.SetHeadTrans(root, new Vector3(0, rider.Height, 0));
    }

    /// <summary>Puts the figure exactly on its new parent. Whatever the parent's scale, the figure keeps its size.</summary>
    private static void Place(Transform node, Transform? parent)
    {
        node.SetParent(parent, keepWorldPose: true);
        node.LocalPosition = Vector3.Zero;
        node.LocalRotation = Quaternion.Identity;
    }
}
