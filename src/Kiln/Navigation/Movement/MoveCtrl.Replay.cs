using System.Numerics;
using Hearth;
using Net;

namespace zr;

/// <remarks>Replays the server's reports: puts a unit at each reported position and lets it walk on from there until the next report.</remarks>
public partial class MoveCtrl
{
    public enum EActorStepType { AT_WALK_BEGIN, AT_WALK_END }

    /// <summary>A report still to be carried out; its speed is in units per second.</summary>
    public readonly record struct MoveStep(EActorStepType type, Vector3 pos, Vector3 dir, float speed);

    /// <summary>Milliseconds; a walk no longer than this only places the unit.</summary>
    private const uint ShortestWalk = 66;

    /// <summary>How far from a server position to search for the mesh.</summary>
    private const float MeshSearchRange = 30;

    private MoveStep? _step;
    private bool _stepIsNew;

    /// <summary>Real time at which a walk of limited duration ends.</summary>
    private float? _walkEnd;

    public static void RegisterAllMessage()
    {
        var game = Game.Instance;
        game.On<S2CNwarMove>(OnWalk);
        game.On<S2CNwarMoveStop>(OnStop);
        game.On<S2CNwarSetPos>(OnSetPos);
        game.On<S2CNwarHitShift>(static message => Of(message.dst_id)?.ReceiveHitShift(message));
    }

    public void ReceiveWalkBegin(PkgNwarMove move)
    {
        if (!mIsRecvMsg || mOwner == null || !IsSound(move))
            return;

        if (move.speed == 0 || move.time is > 0 and <= ShortestWalk)
        {
            // An earlier walk ends now, or the unit would stay in mid-stride.
            (_step, _walkEnd) = (null, Application.Clock.RealTime);
            mOwner.MoveImplement?.SetPosition(move.pos.ToFlat());
            mOwner.MoveSpeed = 0;
            return;
        }

        Queue(EActorStepType.AT_WALK_BEGIN, move, move.speed * 0.01f);
        _walkEnd = move.time == 0 ? null : Application.Clock.RealTime + move.time / 1000f;
    }

    public void ReceiveWalkEnd(S2CNwarMoveStop message)
    {
        if (!mIsRecvMsg || message.stop is not { } stop || !IsSound(stop))
            return;

        _walkEnd = null;
        Queue(EActorStepType.AT_WALK_END, stop, 0);
    }

    /// <summary>Moves any unit, including the local player, and replans a walk to a point from there.</summary>
    public void ReceiveSetPos(S2CNwarSetPos message)
    {
        if (mOwner is not { } actor || message.move?.pos is not { } pos)
            return;

        // Not later, since whoever is stopped in a climb is put at the end of the wall.
        if (actor.ActorMachine is { IsClimbing: true })
            actor.Stand();
        PlaceOnMesh(actor, pos);
        var wasWalking = actor.IsWalking();
        var wasOnPath = wasWalking && actor.WalkMode == ActorMachine.EWalkMode.EWM_Dst;
        actor.Stop();
        TryWalkAlongStop();
        if (wasOnPath && actor.DestList is { size: > 0 } corners)
        {
            var walkId = TryWalkToAlong(corners[corners.size - 1], _onArrival);
            if (actor.IsLocalPlayer && TargetPathManager.Instance.IsNavigating)
                TargetPathManager.Instance.PathWalker?.WalkId = walkId;
        }

        if (actor.IsLocalPlayer)
        {
            if (!wasOnPath)
                TargetPathManager.Instance.CurrentSceneTargetPathNode?.StartAnew();
            ResumeAutoFight();
            // The server may meanwhile have read of a walk that had begun before.
            if (!wasWalking)
                SendWalkEnd();
            _isMoving = false;
        }
        actor.mAvatarCtrl?.ResetTrails(actor.sceneObject);
    }

    /// <summary>Carries out the knock-back of a hit.</summary>
    public void ReceiveHitShift(S2CNwarHitShift message)
    {
        if (mOwner is not { } actor || message.src_pos == null || message.dst_pos == null)
            return;

        // A reported end of a walk comes first: carried out after the push, it would make the actor forget the push.
        if (_step is { type: EActorStepType.AT_WALK_END } end)
            Finish(actor, end);
        PlaceOnMesh(actor, message.src_pos);
        var effect = DBSkillEffect.GetInstance()?.GetSkillEffectInfo(message.eff_id);
        if (effect == null)
            GameDebug.LogError($"ReceiveHitShift对应的技能效果Id: {message.eff_id} 错误");
        actor.MoveDstInBeAttacking(message.dst_pos.ToGround(), (effect?.p1 ?? 0) * 0.01f);
    }

    public void UpdateWalk()
    {
        if (mOwner is not { Trans: { } place } actor)
            return;

        if (mIsSendMsg)
            RepeatReport(actor);
        if (_step is { } step)
            Replay(actor, step, ((step.pos - place.Position) with { Y = 0 }).Length());
        if (_walkEnd == null || Application.Clock.RealTime < _walkEnd)
            return;

        _walkEnd = null;
        _step = null;
        if (actor.IsWalking())
            actor.Stand();
    }

    private static MoveCtrl? Of(uint? id) => id == null ? null : ActorManager.Instance?.GetActor(id.Value)?.MoveCtrl;

    private static void OnWalk(S2CNwarMove message) => OfOtherUnit(message.move)?.ReceiveWalkBegin(message.move!);

    private static void OnStop(S2CNwarMoveStop message)
    {
        message.stop?.speed = 0;
        OfOtherUnit(message.stop)?.ReceiveWalkEnd(message);
    }

    private static void OnSetPos(S2CNwarSetPos message)
    {
        if (Of(message.move?.id) is { } controller)
            controller.ReceiveSetPos(message);
        else if (message.move is { pos: { } place, id: var id } && ActorHelper.IsLocalPlayer(id))
            BuffCtrl.QueuedUnit(id)?.PosBorn = place.ToFlat();
        else
            OfOtherUnit(message.move);
    }

    /// <summary>The controller to carry out a move. If the unit has no actor yet, its view record keeps the move.</summary>
    private static MoveCtrl? OfOtherUnit(PkgNwarMove? move)
    {
        if (move == null || ActorHelper.IsLocalPlayer(move.id) || !IsSound(move))
            return null;
        if (Of(move.id) is { } controller)
            return controller;

        InstanceHelper.GetWildUnit(move.id)?.TakeMove(move);
        return null;
    }

    private static bool IsSound(PkgNwarMove move) => move.pos != null && float.IsFinite(move.dir);

    /// <summary>Puts the actor on the nearest mesh, or at the position itself if there is none.</summary>
    private static void PlaceOnMesh(Actor actor, PkgNwarPos pos)
    {
        var place = pos.ToGround();
        actor.SetPosition(InstanceHelper.ClampInWalkableRange(place, place, MeshSearchRange));
    }

    private static void ResumeAutoFight()
    {
        if (!SceneHelp.Instance.IsAutoFightingAfterSwitchInstance)
            return;

        SceneHelp.Instance.IsAutoFightingAfterSwitchInstance = false;
        InstanceManager.Instance.IsAutoFighting = true;
    }

    private void Queue(EActorStepType type, PkgNwarMove move, float speed)
    {
        _step = new MoveStep(type, move.pos.ToFlat(), move.Heading(), speed);
        _stepIsNew = true;
    }

    private void Replay(Actor actor, MoveStep step, float distance)
    {
        var isThere = distance <= DBActor.MinimumDistance;
        if (!isThere && !_stepIsNew)
            return;

        _stepIsNew = false;
        actor.MoveSpeed = step.type == EActorStepType.AT_WALK_END ? actor.GetWalkAniOptions()?.Speed ?? step.speed : step.speed;
        if (actor.MoveSpeed == 0 && distance > DBActor.SpeedUpMinDis)
            GameDebug.LogError("zero speed");
        isThere |= JumpIfTooFar(actor, step, distance);
        if (step.type == EActorStepType.AT_WALK_BEGIN && actor.IsWalking())
        {
            // Not stopped first: its stride would restart with every report, and its feet would slide.
            actor.MoveImplement?.SetPosition(step.pos);
            actor.MoveSpeed = step.speed;
            actor.WalkAlong(step.dir);
            _step = null;
        }
        else if (isThere)
        {
            Finish(actor, step);
        }
        else
        {
            // The step counts as reached in the next frame.
            actor.Stand();
            actor.MoveImplement?.SetPosition(step.pos);
        }
    }

    private void Finish(Actor actor, MoveStep step)
    {
        _step = null;
        if (step.type == EActorStepType.AT_WALK_END)
        {
            actor.SetPosition(step.pos);
            actor.TurnDir(step.dir);
        }
        actor.Stand();
        if (step.type == EActorStepType.AT_WALK_BEGIN)
            actor.WalkAlong(step.dir);
    }

    /// <summary>Teleports a unit that is too far from the reported position, and its followers with it; false if it is near enough.</summary>
    private static bool JumpIfTooFar(Actor actor, MoveStep step, float distance)
    {
        if (distance <= DBActor.SpeedUpMaxDis)
            return false;

        actor.SetPosition(step.pos);
        actor.TurnDir(step.dir);
        return true;
    }
}
