using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>A companion that rests at a link point of the model.</summary>
public abstract class LinkedFlyActorItem(SceneObject? fly_object, Actor? follow_target_actor, string linkName)
    : FlyActorItem(fly_object, follow_target_actor)
{
    private SceneObject? Root => mFollowTargetActor?.mAvatarCtrl?.GetModelParent();

    /// <summary>Beside a UI model, the companion gets the same parent as the model's root object. Otherwise it flies freely.</summary>
    public override void ResetFlyObject()
    {
        if (!mFlyObject.IsAlive() || mFollowTargetActor is null)
            return;
        var (flier, root) = (mFlyObject.Transform, Root?.Transform);
        if (mFollowTargetActor.mAvatarCtrl?.IsUIModel() != true)
        {
            flier.SetParent(null);
            flier.Rotation = root?.Rotation ?? flier.Rotation;
        }
        else if (root is not null)
        {
            flier.SetParent(root.Parent);
            flier.LocalPosition = root.LocalPosition;
            flier.LocalRotation = root.LocalRotation;
        }
    }

    public override void ResetFlyObjectPos()
    {
        if (!mFlyObject.IsAlive() || mFollowTargetActor is not { IsDestroy: false } || Root is not { } root)
            return;
        if (UIHelper.FindChild(root, linkName) is { } link)
            mFlyObject.Transform.Position = link.Transform.Position;
        else
            mFlyObject.Transform.LocalPosition = PlaceBeside(root.Transform);
    }
}

/// <summary>Moves the elfin.</summary>
public class EflinFlyActorItem(SceneObject? fly_object, Actor? follow_target_actor)
    : LinkedFlyActorItem(fly_object, follow_target_actor, AvatarCtrl.SPIRIT_LINK_NAME);

/// <summary>Moves the magical pet.</summary>
public class MagicalPetFlyActorItem(SceneObject? fly_object, Actor? follow_target_actor)
    : LinkedFlyActorItem(fly_object, follow_target_actor, AvatarCtrl.MAGICAL_PET_LINK_NAME);
