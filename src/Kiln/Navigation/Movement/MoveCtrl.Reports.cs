using System.Numerics;
using Hearth;
using Net;

namespace zr;

/// <remarks>Reports walks to the server: the start, turns, a repeat at intervals, and the stop.</remarks>
public partial class MoveCtrl
{
    private const float ResendSeconds = 1.5f;

    /// <summary>Five degrees, in radians.</summary>
    private const float SmallestReportedTurn = 0.08726647f;

    /// <summary>Whether the report of the present walk is still repeated.</summary>
    private bool _isMoving;

    /// <summary>Null if nothing has been reported since the last stop.</summary>
    private float? _reportedAngle;

    private Vector3 _reportedDirection;
    private float _reportedAt;

    /// <summary>Can only be cleared, which stops the repeated reports.</summary>
    public bool IsMoving
    {
        set => _isMoving &= value;
    }

    private Actor? Reporter => mIsSendMsg && Game.Instance.IsNetMode() && mOwner?.Trans != null ? mOwner : null;

    public void SendWalkBegin(Vector3 dir, bool force = false)
    {
        if (!mIsSendMsg || mOwner?.Trans is not { } place)
            return;

        dir = Vectors.Normalize(dir);
        var angle = Maths.Util.VectorToAngle(dir);
        if (!force && _reportedAngle is { } last && Math.Abs(angle - last) < SmallestReportedTurn)
            return;

        NetClient.CrossClient.Send(new C2SNwarMove { move = WirePlaces.MoveOf(mOwner, place.Position, dir, mOwner.MoveSpeed) });
        mOwner.MoveImplement?.ForgetSlide();
        _isMoving = true;
        _reportedAngle = angle;
        _reportedDirection = dir;
        _reportedAt = Application.Clock.RealTime;
    }

    public void SendWalkEnd()
    {
        if (Reporter is not { } actor)
            return;

        _reportedAngle = null;
        _isMoving = false;
        NetClient.CrossClient.Send(new C2SNwarMoveStop { stop = StandOf(actor) });
    }

    /// <summary>Has the place be reported in the next frame, after a way that was not, unless the server puts the actor elsewhere first.</summary>
    internal void ReportPlace() => _isMoving = true;

    /// <summary>Reports a teleport.</summary>
    public void SendFly(Vector3 point)
    {
        if (mOwner != null)
            NetClient.CrossClient.Send(new C2SNwarFly { stop = new PkgNwarMove { id = mOwner.UID.obj_idx, pos = point.ToWire() } });
    }

    /// <summary>Kept for scripts; walks to a point are reported corner by corner.</summary>
    public void SendMoveTo(Vector3 point)
    {
    }

    public void SendSkillMoveBegin(Vector3 dir)
    {
        if (Reporter is not { } actor)
            return;

        var move = WirePlaces.MoveOf(actor, actor.Trans!.Position, Vectors.Normalize(dir), actor.MoveSpeed);
        NetClient.CrossClient.Send(new C2SNwarSkillMove { move = move });
    }

    public void SendSkillMoveEnd()
    {
        if (Reporter is { } actor)
            NetClient.CrossClient.Send(new C2SNwarSkillStop { move = StandOf(actor) });
    }

    private static PkgNwarMove StandOf(Actor actor) => WirePlaces.MoveOf(actor, actor.Trans!.Position, actor.ForwardDir);

    /// <summary>Repeats the report of a walk, and reports the end of one that was ended without a report, as by auto-fight: the server would let him go on.</summary>
    private void RepeatReport(Actor actor)
    {
        if (!actor.IsWalking())
        {
            if (_isMoving)
                SendWalkEnd();
            _reportedAngle = null;
        }
        else if (_isMoving && Application.Clock.RealTime >= _reportedAt + ResendSeconds)
            SendWalkBegin(_reportedDirection, force: true);
    }
}
