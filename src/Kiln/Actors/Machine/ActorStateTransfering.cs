using Hearth;

namespace zr;

/// <summary>A state in which an actor stands still and waits to be teleported.</summary>
[ScriptVisible]
public class ActorStateTransfering : Machine.State
{
    public static string? mProgressBarName;

    public Actor? mActor;
    public uint mTime = 1;
    public bool mAutoStop;
    public string? mShowName;
    public float mStartTime;

    public ActorStateTransfering(uint id, Machine machine) : base(id, machine) =>
        mProgressBarName ??= TextHelper.GetConstText("TRANSFER") + TextHelper.GetConstText("ING");

    /// <param name="param">The actor, optionally followed by the duration, whether the state ends by itself, and the name to show.</param>
    public override void Enter(params object?[] param)
    {
        mActor = param.ElementAtOrDefault(0) as Actor;
        mTime = param.ElementAtOrDefault(1) is { } time ? System.Convert.ToUInt32(time) : 1;
        mAutoStop = param.ElementAtOrDefault(2) is true;
        mShowName = param.ElementAtOrDefault(3) as string ?? mShowName;

        mActor?.Play(Actor.EAnimation.idle);
        mActor?.MoveCtrl?.SendWalkEnd();
        mStartTime = Application.Clock.FixedTime;
        base.Enter(param);
    }

    public override void Exit()
    {
        ClientEventMgr.FireWith(ClientEvent.CE_STATUS_TRANSFER_EXIT, this);
        base.Exit();
    }
}
