using Hearth;

namespace zr;

/// <summary>Keeps the god domain exactly at the model's feet.</summary>
public class GodDoMainActorItem(SceneObject? fly_object, Actor? follow_target_actor) : FlyActorItem(fly_object, follow_target_actor)
{
    public override SceneObject? GetFollowTargetSceneObject() => mFollowTargetActor?.GetModel();

    public override void UpdateFlyActorFollow() => TryPlace();

    protected bool TryPlace()
    {
        if (!mFlyObject.IsAlive() || !GetFollowTargetSceneObject().IsAlive())
            return false;
        mFlyObject.Transform.Position = GetFollowDestPos();
        return true;
    }
}

/// <summary>Keeps the illusory at the model's feet; its trails begin only once it has settled.</summary>
public class IllusoryFlyActorItem(SceneObject? fly_object, Actor? follow_target_actor) : GodDoMainActorItem(fly_object, follow_target_actor)
{
    private int _framesWithoutTrail = 3;

    public override void UpdateFlyActorFollow()
    {
        if (!TryPlace() || _framesWithoutTrail == 0)
            return;
        ModelNodes.ClearTrails(mFlyObject);
        _framesWithoutTrail--;
    }
}
