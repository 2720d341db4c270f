using System.Collections;

namespace Hearth;

public abstract partial class Component
{
    private List<Routine>? _routines;

    /// <summary>Starts a routine; its first step runs inside this call.</summary>
    /// <returns>The routine's handle; null if the component is destroyed, or its object is not active in a scene.</returns>
    public Routine? StartRoutine(IEnumerator steps, string name = "") =>
        CountsAsActive ? Application.Routines.Start(this, steps, name, detached: false) : null;

    /// <summary>Starts a routine that only its handle can stop; it outlives the component.</summary>
    public Routine? StartDetached(IEnumerator steps) =>
        Destroyed ? null : Application.Routines.Start(this, steps, "", detached: true);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutines(string name)
    {
        using var stopping = new Snapshot<Routine>();
        foreach (var routine in _routines ?? [])
        {
            if (routine.Name == name)
                stopping.Items.Add(routine);
        }
        foreach (var routine in stopping.Items)
            routine.Stop();
    }

    public void StopAllRoutines()
    {
        if (_routines is null or { Count: 0 })
            return;
        using var stopping = new Snapshot<Routine>();
        stopping.Items.AddRange(_routines);
        foreach (var routine in stopping.Items)
            routine.Stop();
    }

    /// <summary>Calls a method of this component once, after seconds of game time.</summary>
    [ScriptHidden]
    public void CallLater(string method, float seconds) => AddCall(method, seconds, null);

    /// <summary>Calls a method repeatedly; a period below a millisecond means once per frame.</summary>
    [ScriptHidden]
    public void CallRepeatedly(string method, float firstDelay, float period) => AddCall(method, firstDelay, period);

    public bool IsCallPending(string method) => Application.Calls.IsPending(this, method);

    public void CancelCall(string method) => Application.Calls.Cancel(this, method);

    public void CancelAllCalls() => Application.Calls.Cancel(this, null);

    internal void RememberRoutine(Routine routine) => (_routines ??= []).Add(routine);

    internal void ForgetRoutine(Routine routine) => _routines?.Remove(routine);

    private void AddCall(string method, float delay, float? period)
    {
        if (Destroyed)
            Log.Error($"cannot call \"{method}\" later on a destroyed component");
        else
            Application.Calls.Add(this, method, delay, period);
    }
}
