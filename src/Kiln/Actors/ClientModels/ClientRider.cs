using Hearth;

namespace zr;

/// <summary>The figure of a mounted player: it takes over his model, while he becomes the mount.</summary>
[ScriptVisible]
public class ClientRider : ClientModel
{
    public ClientRider() => mIsRidePlayer = true;

    public Actor? RideParentActor { get; set; }

    /// <summary>Creates a rider that receives its model later.</summary>
    public static ClientRider? CreateRider(
        uint typeId, uint rawUid, List<uint>? equipment, List<uint>? fashions, List<uint>? suitEffects, Action<Actor>? onLoaded,
        bool updateWithRawActor = false, bool isUIModel = false, bool godMainShowModel = false)
    {
        var record = PlayerRecord(typeId, new ModelParts(equipment ?? [], fashions ?? [], suitEffects), isUIModel, godMainShowModel);
        return Create<ClientRider>(record, onLoaded, rawUid, updateWithRawActor, withModel: false);
    }

    /// <summary>Creates a rider that takes over the actor's model, and leaves the actor without one.</summary>
    public static ClientRider? CreateRiderByCloneForRide(Actor? actor, Action<Actor>? onLoaded)
    {
        if (actor?.mAvatarCtrl?.GetLatestAvatartProperty() is not { } look)
            return null;

        var (equipment, fashions, suitEffects) = ModelParts.Of(look);
        if (CreateRider(actor.TypeIdx, actor.UID.obj_idx, equipment, fashions, suitEffects, onLoaded, true) is not { } rider)
            return null;

        rider.mAvatarCtrl!.CloneAvatar(actor, actor.mRideCtrl?.IsRiding() == true);
        rider.RideParentActor = actor;
        ModelHelper.ChangePlayerModelOwner(actor, rider);
        return rider;
    }

    public override SceneObject? GetModel() => RideParentActor is { } parent ? parent.GetModel() : base.GetModel();

    public override void Destroy()
    {
        base.Destroy();
        RideParentActor = null;
    }
}
