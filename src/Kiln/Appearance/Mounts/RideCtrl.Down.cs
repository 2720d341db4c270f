using System.Collections;
using System.Numerics;
using Hearth;
using static zr.MaterialEffectCtrl;

namespace zr;

/// <summary>Dismounting: the rider jumps off, the mount runs away, and the player takes back the model.</summary>
public partial class RideCtrl
{
    private const string JumpDown = "ridedown";

    /// <summary>Share of the jump after which the mount is gone.</summary>
    private const float MountGoneAt = 0.8f;

    /// <summary>Units per second.</summary>
    private const float LeavingSpeed = 10;

    /// <summary>Degrees per second while somebody is in the mount's way.</summary>
    private const float TurningSpeed = 540;

    /// <summary>Whoever is less than this far ahead and to the side is in the mount's way.</summary>
    private const float Sight = 3, Berth = 1.2f;

    private const float LeavingAnimationSpeed = 2;

    /// <summary>Seconds, more than any mount needs to leave.</summary>
    private const float OutlineSeconds = 3600;

    private bool _mountIsLeaving;

    public IEnumerator UnRideAsync()
    {
        if (!IsOwnerShown || mOwner is not { mAvatarCtrl: { } avatar } owner)
            yield break;
        _pendingSkin = NoChange;
        if (!IsRiding())
            yield break;
        _shownSkin = 0;
        if (Rider is not { mAvatarCtrl: { } riderAvatar, Trans: { } node } rider || avatar.GetModel() is not { } mount
            || owner.Trans is not { } root)
            yield break;

        _isGettingDown = true;
        try
        {
            riderAvatar.DestroyAllFlyItem(false);
            Place(node, root);
            owner.ActorMachine?.EndSwing();
            mount.Transform.SetParent(root.Parent, keepWorldPose: true);
            yield return SendMountAway(owner, rider);
            // A model cannot be handed over while its parts are being swapped.
            while (riderAvatar.IsProcessingModel)
                yield return null;
            if (LiveOwner is null)
                yield break;
            TakeModelBack(owner, avatar, rider);
        }
        finally
        {
            _isGettingDown = false;
        }
        yield return StandAgain(owner, avatar);
    }

    private IEnumerator SendMountAway(Actor owner, ClientRider rider)
    {
        // No fade, since the rider has just been moved from the seat to the ground.
        rider.Play(JumpDown);
        owner.CrossFadeRaw(RUN);
        owner.SetAnimationSpeed(LeavingAnimationSpeed);
        owner.m_MatEffectCtrl?.AddEffectMat(OutlineSeconds, MAT_TYPE.OUTLING, Priority.OUTLING);
        _mountIsLeaving = true;
        yield return new WaitForSeconds(MountGoneAt * rider.GetAnimationLength(JumpDown));
        _mountIsLeaving = false;
    }

    private void MoveLeavingMount()
    {
        if (!_mountIsLeaving || mOwner?.GetModel()?.Transform is not { } mount)
            return;
        var seconds = Application.Clock.Delta;
        mount.LocalRotation *= Rotations.About(Vector3.UnitY, FreeSide(mount) * TurningSpeed * seconds);
        mount.LocalPosition += mount.Forward * (LeavingSpeed * seconds);
    }

    /// <summary>The side to which the mount must turn to run past somebody: -1 left, 1 right; 0 if nobody is in its way.</summary>
    private int FreeSide(Transform mount)
    {
        foreach (var other in ActorManager.Instance!.ActorSet.Values)
        {
            var way = other.Position - mount.Position;
            var (ahead, right) = (Vector3.Dot(way, mount.Forward), Vector3.Dot(way, mount.Right));
            if (ahead is > 0 and < Sight && Math.Abs(right) < Berth && other != mOwner && other is not (ClientModel or FollowActor))
                return right > 0 ? -1 : 1;
        }
        return 0;
    }

    private void TakeModelBack(Actor owner, AvatarCtrl avatar, ClientRider rider)
    {
        owner.SetAnimationSpeed(1);
        avatar.GetModel()?.SetActive(false);
        avatar.CloneAvatar(rider, false);
        // From here on, the player is as tall as his own figure.
        Rider = null;
        ModelHelper.ChangePlayerModelOwner(rider, owner);
        ActorManager.Instance?.DestroyActor(rider.UID, 0);
        // Restored now, since a shift or the next mount may set another scale before the look has loaded.
        if (_ownScale is { } scale && scale != default)
            avatar.ModelScale = scale;
        _ownScale = null;
        if (owner.IsDead() || !owner.IsAttacking())
            owner.FreshLastAnimation(owner.IsDead() ? "die" : owner.IsWalking() ? RUN : IDLE);
    }

    private IEnumerator StandAgain(Actor owner, AvatarCtrl avatar)
    {
        // At once: by the time that his look has loaded, he may be doing something else.
        if (owner.IsDead() || !owner.IsAttacking())
            owner.CrossFade(owner.IsDead() ? Actor.EAnimation.death : owner.IsWalking() ? Actor.EAnimation.walk : Actor.EAnimation.idle);
        while (avatar.IsLoading(true))
            yield return null;
        if (LiveOwner is null)
            yield break;
        owner.ResetHeadInfoUI(true);
        owner.ResetEffect();
        EndDismount(true);
    }
}
