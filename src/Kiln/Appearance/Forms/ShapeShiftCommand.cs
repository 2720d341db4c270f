using System.Collections;
using Hearth;

namespace zr;

/// <summary>Turns an actor into an actor type and then into a model; a 0 skips its step.</summary>
public class ShapeShiftCommand(AvatarCtrl? receiver, uint typeId, byte shiftState, uint modelId) : ICommand
{
    protected uint mTypeId = typeId;
    protected byte mShiftState = shiftState;
    protected uint mModelId = modelId;

    private WeakRef<AvatarCtrl> _receiver = new(receiver);

    /// <summary>The controller to change; the command does not keep it alive.</summary>
    public AvatarCtrl? Receiver
    {
        get => _receiver.Target;
        set => _receiver = new(value);
    }

    public override void Execute() => Run(Shift());

    public override bool Interrupt()
    {
        if (m_Status != CommandStatus.START)
            return true;
        m_Status = CommandStatus.INTERRUPT;
        return false;
    }

    protected void Run(IEnumerator steps)
    {
        m_Status = CommandStatus.START;
        MainGame.HeartBehavior?.StartRoutine(Finishing(steps));
    }

    private IEnumerator Shift()
    {
        if (mTypeId != 0 && Receiver is { } first)
            yield return first.ShapeShiftImpl(mTypeId, mShiftState);
        if (mModelId != 0 && Receiver is { } second)
            yield return second.ShapeShiftImpl(mModelId);
    }

    /// <summary>Marks the command as finished even after a failure, or the queue would be blocked for good.</summary>
    private IEnumerator Finishing(IEnumerator steps)
    {
        try
        {
            yield return steps;
        }
        finally
        {
            if (!IsInterrupted)
                m_Status = CommandStatus.FINISH;
        }
    }
}

/// <summary>Gives an actor back its own shape.</summary>
public class UnShapeShiftCommand(AvatarCtrl? receiver, uint typeId, byte shiftState) : ShapeShiftCommand(receiver, typeId, shiftState, 0)
{
    public override void Execute() => Run(UnShift());

    private IEnumerator UnShift()
    {
        if (Receiver is { } receiver)
            yield return receiver.UnShapeShifeImpl(mTypeId, mShiftState);
    }
}
