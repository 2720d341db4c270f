using System.Collections;

namespace Hearth;

public abstract partial class Component
{
    /// <summary>Starts a routine; its first step runs inside this call.</summary>
    /// <returns>Its handle, or null on a destroyed component or inactive object.</returns>
    public Routine? StartRoutine(IEnumerator steps, string name = "") => throw new NotImplementedException();

    /// <summary>Starts a routine that only its handle can stop: it survives its host.</summary>
    public Routine? StartDetached(IEnumerator steps) => throw new NotImplementedException();

    public void StopRoutine(Routine? routine) => throw new NotImplementedException();

    public void StopRoutines(string name) => throw new NotImplementedException();

    public void StopAllRoutines() => throw new NotImplementedException();

    /// <summary>Calls a method of this component once, after seconds of game time.</summary>
    public void CallLater(string method, float seconds) => throw new NotImplementedException();

    public void CallRepeatedly(string method, float firstDelay, float period) => throw new NotImplementedException();

    public bool IsCallPending(string method) => throw new NotImplementedException();

    public void CancelCall(string method) => throw new NotImplementedException();

    public void CancelAllCalls() => throw new NotImplementedException();
}
