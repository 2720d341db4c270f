using System.Numerics;
using Hearth;
using zr.Dungeon;

namespace zr;

/// <remarks>Walks along a direction, and along a path to a point.</remarks>
public partial class ActorMachine
{
    /// <summary>Whether a walk leads to a point or follows a direction.</summary>
    public enum EWalkMode : byte { EWM_Uninit, EWM_Dst, EWM_Dir }

    /// <summary>Radians per second for small turns. For more than <see cref="SmallTurn"/> degrees, the rate grows with the angle.</summary>
    private const float TurnRate = 16;

    private const float SmallTurn = 30;

    /// <summary>The sine of a twentieth of a degree; smaller angles are rounding errors of the last turn.</summary>
    private const float SmallestTurn = 0.00087f;

    private const float ShortestStep = 1e-6f;

    /// <summary>Paths with fewer corners are walked as they are.</summary>
    private const int FewestSmoothedCorners = 4;

    private const float CornerProbeRange = 5;
    private const float CornerClearance = 0.8f;
    private const float NearSquared = 0.01f;

    /// <summary>Called for each corner that the walk heads for; cleared at the end of the walk.</summary>
    public Action<Vector3>? OnWalkToPointChange;

    /// <summary>Called once on arrival; cleared at the end of the walk.</summary>
    public Action<Vector3>? OnReachTarget;

    /// <summary>Not filled; kept for scripts.</summary>
    public List<Vector3> PathPointList = [];

    private readonly ZNavMeshPath _path = new();

    /// <summary>The next corner.</summary>
    private Vector3 _destination;

    private bool _cornerIsAnnounced;

    /// <summary>Whether a walk has arrived, and no other has begun since.</summary>
    private bool _hasArrived;

    public bool IsWalking { get; private set; }

    public EWalkMode WalkMode { get; private set; } = EWalkMode.EWM_Dst;

    /// <summary>The corners ahead, the next one first. They remain after a walk is cut short.</summary>
    public BetterList<Vector3> DestList { get; } = new();

    /// <summary>Whether the actor is walking, or may start walking.</summary>
    public bool CanWalk => IsWalking || CanReact(EFSMEvent.DE_Walk);

    private Vector3 Position => _place?.Position ?? Vector3.Zero;

    /// <summary>Walks to a point. Without a complete path, the walk ends at once, where the actor stands.</summary>
    public bool WalkTo(Vector3 dst)
    {
        var begin = IsWalking ? EFSMEvent.DE_ResetWalk : EFSMEvent.DE_Walk;
        if (!CanReact(begin))
            return false;

        WalkMode = EWalkMode.EWM_Dst;
        _destination = dst;
        MoveDir = Vectors.Normalize(WayTo(_destination));
        return React(begin);
    }

    /// <summary>Walks in a direction; a walk in progress only changes direction.</summary>
    public bool WalkAlong(Vector3 dir)
    {
        if (!CanWalk)
            return false;

        WalkMode = EWalkMode.EWM_Dir;
        _hasArrived = false;
        React(EFSMEvent.DE_Walk);
        MoveDir = Vectors.Normalize(dir);
        return true;
    }

    public bool ReachDst()
    {
        var reached = OnReachTarget;
        OnReachTarget = null;
        _hasArrived = true;
        reached?.Invoke(_destination);

        // The arrival's callback may have started another walk, which must continue.
        return _hasArrived && React(EFSMEvent.DE_ReachDst);
    }

    private Vector3 WayTo(Vector3 goal) => (goal - Position) with { Y = 0 };

    private void EnterWalking(Machine.State state)
    {
        _hasArrived = false;
        FadeToWalk();
        if (WalkMode == EWalkMode.EWM_Dst)
            LayPath();
        IsWalking = true;
    }

    private void UpdateWalking(Machine.State state)
    {
        if (_clipIsForBattle != _owner.InBattleStatus)
            FadeToWalk();
        if (_owner.GetWalkAniOptions() is { } walk && !_owner.IsInAnimationState(walk.Name))
            _owner.CrossFade(walk);
        if (_mover != null)
            Step(_mover, MoveSpeed * FrameTime);
    }

    private void ExitWalking(Machine.State state)
    {
        IsWalking = false;
        _push = null;
        OnWalkToPointChange = null;
        OnReachTarget = null;
    }

    private void FadeToWalk()
    {
        _clipIsForBattle = _owner.InBattleStatus;
        if (_owner.GetWalkAniOptions() is not { } walk)
            return;

        if (MoveSpeed == 0)
            MoveSpeed = walk.Speed;
        _owner.FitWalkAnimationToSpeed();
        _owner.CrossFade(walk);
    }

    private void LayPath(bool smooths = true)
    {
        DestList.Clear();
        _path.ClearCorners();
        _cornerIsAnnounced = false;
        var corners = _path.mCorners;
        if (!ZNavMesh.CalculatePath(Position, _destination, LevelManager.Instance.AreaExclude, _path) || corners.Count < 2)
        {
            _destination = Position;
            return;
        }

        for (var i = 1; i < corners.Count; i++)
        {
            var isSmoothed = smooths && corners.Count >= FewestSmoothedCorners && i < corners.Count - 1;
            DestList.Add(isSmoothed ? AwayFromWall(corners[i - 1], corners[i], corners[i + 1]) : corners[i]);
        }
        _destination = DestList[0];
        AnnounceIfLocal(ClientEvent.CE_ACTOR_PATH_POINTS_CHANGED);
    }

    /// <summary>Moves a corner outwards where there is room, since a shortest path scrapes along obstacles.</summary>
    private static Vector3 AwayFromWall(Vector3 previous, Vector3 corner, Vector3 next)
    {
        var back = Vectors.Normalize((previous - corner) with { Y = 0 });
        var ahead = Vectors.Normalize((next - corner) with { Y = 0 });
        if (back.LengthSquared() < NearSquared || ahead.LengthSquared() < NearSquared)
            return corner;

        var inwards = back + ahead;
        var probe = corner - inwards;
        var hasRoom = ZNavMesh.SamplePosition(probe, out var hit, CornerProbeRange, LevelManager.Instance.AreaExclude)
            && Vector3.DistanceSquared(hit.position, probe) < NearSquared;
        return hasRoom ? corner - inwards * CornerClearance : corner;
    }

    private void Step(MoveImpl mover, float length)
    {
        var endsAtEdge = false;
        if (WalkMode == EWalkMode.EWM_Dst)
        {
            if (!_cornerIsAnnounced)
                AnnounceCorner();

            var way = WayTo(_destination);
            if (way.Length() <= length)
            {
                mover.Move(way, on_ground: true, slider: true);
                PassCorner(way);
                return;
            }
            MoveDir = Vectors.Normalize(way);

            // The mover stops short of an edge, and the last corner may lie on one.
            endsAtEdge = DestList.size == 1 && way.Length() <= length + MoveImpl.LookAhead;
        }

        var step = (MoveDir * length) with { Y = 0 };
        TurnTowards(step);
        var from = Position;
        if (!mover.Move(step, on_ground: true, slider: true))
            return;
        if (endsAtEdge)
            PassCorner(step);
        else if (WalkMode == EWalkMode.EWM_Dst && Position == from)
            LeaveCorner();
    }

    /// <summary>A long step can end behind a wall, as seen from a corner moved outwards. The path's own corners can always be reached.</summary>
    private void LeaveCorner()
    {
        _destination = DestList[DestList.size - 1];
        LayPath(smooths: false);
    }

    private void PassCorner(Vector3 lastStep)
    {
        if (DestList.size > 0)
            DestList.RemoveAt(0);
        if (DestList.size > 0)
        {
            _destination = DestList[0];
            AnnounceCorner();
            return;
        }

        _owner.TurnDir(lastStep);
        ReachDst();
    }

    private void AnnounceCorner()
    {
        _cornerIsAnnounced = true;
        OnWalkToPointChange?.Invoke(_destination);
    }

    private void TurnTowards(Vector3 step)
    {
        if (_place == null || (Math.Abs(step.X) < ShortestStep && Math.Abs(step.Z) < ShortestStep))
            return;

        // Most steps go straight on, and need no angle.
        var forward = _place.Forward;
        var aside = forward.Z * step.X - forward.X * step.Z;
        if (Math.Abs(aside) <= SmallestTurn * step.Length() && Vector3.Dot(forward, step) > 0)
            return;

        var angle = Vectors.Angle(forward, step);
        if (angle > SmallTurn)
            BeginSwing();
        _owner.TurnDir(Vectors.TurnTowards(forward, step, TurnRate * Math.Max(1, angle / SmallTurn) * FrameTime));
    }
}
