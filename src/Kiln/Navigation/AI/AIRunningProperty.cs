using System.Numerics;
using Hearth;
using zr;

/// <summary>The blackboard: what an AI knows about itself and its surroundings. It keeps no actor alive.</summary>
[ScriptVisible]
public class AIRunningProperty
{
    private const float UnknownRadius = -1;
    private const float SecondsOutOfReach = 3;

    /// <summary>Unreachable places, and the time until which they are not checked again.</summary>
    private readonly Dictionary<Vector3, float> _outOfReach = [];

    private WeakRef<ActorComp>? _self, _target, _followed, _lastTarget;

    public BehaviourAI AI { get; init; } = null!;

    public Actor? SelfActor { get => Read(_self); set => _self = Refer(value); }

    public Actor? FollowActor { get => Read(_followed); set => _followed = Refer(value); }

    public Actor? LastTargetActor { get => Read(_lastTarget); set => _lastTarget = Refer(value); }

    public Actor? TargetActor
    {
        get => Read(_target);
        set
        {
            if (value == null || value != TargetActor)
                (_target, TargetActorColliderRadius) = (Refer(value), UnknownRadius);
        }
    }

    /// <summary>Updated by <see cref="RefreshState"/>, like the target's position.</summary>
    public Vector3 SelfActorPos { get; set; }

    public Vector3 TargetActorPos { get; set; }

    /// <summary>Where the AI started.</summary>
    public Vector3 OriginalSelfActorPos { get; set; }

    /// <summary>The point to follow while there is no actor to follow; zero for none.</summary>
    public Vector3 FollowBackupPosition { get; set; }

    /// <summary>How far the AI may go from its starting point; negative for no limit.</summary>
    public float MotionRadius { get; set; } = GameConstHelper.GetFloat("GAME_AUTO_FIGHT_MOTION_RADIUS");

    public float ViewRange { get; set; }
    public float TargetActorColliderRadius { get; set; }

    /// <summary>The kind of monster that auto-fight looks for; 0 for any.</summary>
    public uint TargetMonsterId { get; set; }

    public uint TargetSkillId { get; set; }
    public uint LastUseSkillId { get; set; }
    public ulong TargetDropId { get; set; }
    public int TargetCollectionId { get; set; }
    public bool FollowActorIsAttacked { get; set; }
    public bool TargetActorIsCounterattack { get; set; }
    public bool IsAttackParentTarget { get; set; } = true;

    public Skill? TargetSkill => TargetSkillId == 0 ? null : SelfActor?.GetSelfSkill(TargetSkillId);

    public float ToTargetDistanceSquare => Vector3.DistanceSquared(SelfActorPos, TargetActorPos);

    public float ToTargetDistance => MathF.Sqrt(ToTargetDistanceSquare);

    public float TargetActorColliderRadiusSquare => TargetActorColliderRadius < 0 ? 0 : TargetActorColliderRadius * TargetActorColliderRadius;

    internal bool HasFollowInfo => FollowActor != null || !AIHelper.RoughlyEqual(FollowBackupPosition, Vector3.Zero);

    public float GetToTargetDistanceSquare() => ToTargetDistanceSquare;

    public float GetToTargetColliderDistance() => ToTargetDistance - TargetActorColliderRadius;

    public void RefreshState()
    {
        if (SelfActor is { } self)
            SelfActorPos = self.Position;

        if (TargetActor is { } target)
            TargetActorPos = target.Position;
        else
            TargetActorColliderRadius = UnknownRadius;

        FollowActorIsAttacked = FollowActorIsAttacked || FollowActor?.IsAttacking() == true;
    }

    public void Reset()
    {
        FollowActorIsAttacked = TargetActorIsCounterattack = false;
        FollowActor = TargetActor = null;
        FollowBackupPosition = Vector3.Zero;
        (TargetSkillId, TargetDropId, TargetMonsterId, TargetCollectionId) = (0, 0, 0, 0);
        OriginalSelfActorPos = SelfActor?.Position ?? OriginalSelfActorPos;
        _outOfReach.Clear();
    }

    /// <summary>Whether the local player can walk there. Remembers failures, since the search for a missing path takes longest.</summary>
    internal bool CanReach(Vector3 place)
    {
        var now = Application.Clock.Time;
        if (_outOfReach.TryGetValue(place, out var until) && now < until)
            return false;
        if (InstanceHelper.CanWalkTo(place))
            return true;

        _outOfReach[place] = now + SecondsOutOfReach;
        return false;
    }

    /// <summary>The point to follow, or null. An actor to follow clears the backup point.</summary>
    internal Vector3? TakeFollowPoint()
    {
        if (FollowActor is not { } followed)
            return HasFollowInfo ? FollowBackupPosition : null;
        if (followed == SelfActor)
            return null;

        FollowBackupPosition = Vector3.Zero;
        return followed.Position;
    }

    private static Actor? Read(WeakRef<ActorComp>? reference) => reference?.Target?.BindActor;

    private static WeakRef<ActorComp>? Refer(Actor? actor) => actor == null ? null : new(actor.GetActorComp());
}
