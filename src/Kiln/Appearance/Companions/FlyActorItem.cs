using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Keeps a companion near a point of its actor: it rests until the point is some distance away, then flies after it.</summary>
public class FlyActorItem
{
    /// <summary>Units per second.</summary>
    private const float Speed = 5.5f;

    private const float ArrivalDistance = 1;
    private const float StartDistance = 2.5f;

    /// <summary>Distance beyond which a resting companion jumps instead of flying.</summary>
    private const float JumpDistance = 10;

    protected SceneObject? mFlyObject;
    protected Actor? mFollowTargetActor;
    protected SceneObject? mFollowTargetLinkObject;

    private bool _isFollowing;

    public FlyActorItem(SceneObject? fly_object, Actor? follow_target_actor)
    {
        mFlyObject = fly_object;
        mFollowTargetActor = follow_target_actor;
        Reset();
    }

    public void Reset()
    {
        ResetFlyObject();
        ResetFlyObjectPos();
    }

    /// <summary>Only drops the references; whoever rented the object returns it.</summary>
    public void Destroy() => (mFollowTargetActor, mFollowTargetLinkObject, mFlyObject) = (null, null, null);

    public void SetLinkObj(SceneObject? link_obj) => mFollowTargetLinkObject = link_obj;

    public virtual void UpdateFlyActorFollow()
    {
        if (!mFlyObject.IsAlive() || !GetFollowTargetSceneObject().IsAlive())
            return;
        var flier = mFlyObject.Transform;
        var way = GetFollowDestPos() - flier.Position;
        var distance = way.Length();
        if (_isFollowing && distance >= ArrivalDistance)
        {
            flier.Position += way / distance * (Speed * Application.Clock.Delta);
            flier.LookAlong(way);
        }
        else if (distance > JumpDistance)
        {
            ResetFlyObjectPos();
        }
        else
        {
            _isFollowing = distance > StartDistance;
        }
    }

    public virtual Vector3 GetFollowDestPos() =>
        GetFollowTargetSceneObject() is { } target && target.IsAlive() ? target.Transform.Position : default;

    public virtual SceneObject? GetFollowTargetSceneObject() => mFollowTargetLinkObject;

    /// <summary>Sets the object's parent and rotation.</summary>
    public virtual void ResetFlyObject()
    {
    }

    /// <summary>Moves the object to its resting place.</summary>
    public virtual void ResetFlyObjectPos()
    {
    }

    /// <summary>The resting place beside a model without a link point: a step to its left, just above the ground.</summary>
    internal static Vector3 PlaceBeside(Transform root) => root.LocalPosition - 0.8f * root.Right + 0.2f * root.Up;
}
