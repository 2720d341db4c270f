using System.Collections;
using System.Numerics;
using zr;

/// <remarks>The copy of a player that sits on a mount in a window preview.</remarks>
public partial class Actor
{
    private const float SmallestMountOffset = 0.001f;
    private const int SuitSnaps = 4;

    static Actor() => Kiln.Singletons.Register(() => RidePlayerActor = null);

    /// <summary>The copy of a player on a mount; the whole client has only one at a time.</summary>
    public static ClientModel? RidePlayerActor { get; private set; }

    /// <summary>Creates a copy of a player, and seats it on this actor as soon as both have their models.</summary>
    public ClientModel? CreateRidePlayer(
        uint typeId, string idleAction, AvatarProperty? look, Action<Actor>? onSeated, List<DBAvatarPart.BODY_PART>? noShowParts)
    {
        var parts = ModelParts.Of(look).Without(noShowParts);
        if (RidePlayerActor is { IsDestroy: false } old)
            ActorManager.Instance?.DestroyActor(old.UID);

        RidePlayerActor = ClientModel.CreateClientModel(
            typeId, UID.obj_idx, parts.Equipment, parts.Fashions, parts.SuitEffects, null, updateWithRawActor: true, isUIModel: true);
        if (RidePlayerActor is { } copy)
            GetActorComp()?.StartRoutine(SeatWhenLoaded(copy, idleAction, onSeated));
        return RidePlayerActor;
    }

    private IEnumerator SeatWhenLoaded(ClientModel copy, string idleAction, Action<Actor>? onSeated)
    {
        while (!IsDestroy && !copy.IsDestroy && (mAvatarCtrl!.IsLoading(true) || copy.mAvatarCtrl!.IsLoading(true)))
            yield return null;

        var seat = SceneObjectHelper.FindChildInHierarchy(transform, AvatarCtrl.MOUNT_POINT_NAME);
        if (seat == null || copy.transform is not { } rider)
            yield break;

        rider.SetParent(seat, keepWorldPose: true);
        rider.Position = seat.Position;
        rider.LocalRotation = Quaternion.Identity;
        copy.mAvatarCtrl!.ResetAllFlyActorItem();
        copy.mAvatarCtrl.ResetSuitPos(true, SuitSnaps);
        Play(EAnimation.idle);
        copy.CrossFadeRaw(idleAction);

        if (SceneObjectHelper.FindChildInHierarchy(rider, AvatarCtrl.SKELETON) is { } hips)
            rider.LocalPosition = seat.VectorToLocal(seat.Position - hips.Position);
        var offset = DBVocationMountInfo.Instance?.GetMountOffset((uint)copy.VocationID, idleAction) ?? Vector3.Zero;
        if (offset.Length() > SmallestMountOffset)
            rider.LocalPosition = offset;
        copy.mAvatarCtrl.SetLayer(GetLayer());

        yield return null;
        onSeated?.Invoke(copy);
    }
}
