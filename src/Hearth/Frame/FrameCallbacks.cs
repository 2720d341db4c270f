/*
 * Sorts each enabled component into lists by the callbacks that its class has, and runs them when
 * Application.Step asks. Starts form a queue, which is emptied several times per frame; the other
 * lists repeat each frame and fix their members before they run. Remove finds a component by the
 * place that Add stored in it, so it must follow an Add.
 */
namespace Hearth;

/// <summary>Gives enabled components their start, per-frame, late and drawing callbacks.</summary>
internal sealed class FrameCallbacks
{
    private readonly Queue<Component> _starts = new();
    private readonly CallbackList _updates = new(Callback.Update);
    private readonly CallbackList _guis = new(Callback.Gui);
    private readonly SortedList<int, CallbackList> _lateByOrder = [];
    /// <summary>
    /// A copy of the lists for one step, because a late callback may enable a component with a new
    /// order, and adding to the sorted list would break a loop over it.
    /// </summary>
    private readonly List<CallbackList> _lateStep = [];

    public void Add(Component component)
    {
        var type = component.Class;
        if (!component.Started)
        {
            if (type.Has(Callback.Start))
                _starts.Enqueue(component);
            else
                component.Started = true;
        }
        if (type.Has(Callback.Update))
            _updates.Add(component);
        if (type.Has(Callback.Late))
            LateList(type.LateOrder).Add(component);
        if (type.Has(Callback.Gui))
            _guis.Add(component);
    }

    public void Remove(Component component)
    {
        if (component.Class.Has(Callback.Update))
            _updates.Remove(component);
        if (component.Class.Has(Callback.Late))
            LateList(component.Class.LateOrder).Remove(component);
        if (component.Class.Has(Callback.Gui))
            _guis.Remove(component);
    }

    /// <summary>Runs all due start callbacks, including those that become due meanwhile.</summary>
    public void RunStarts()
    {
        while (_starts.TryDequeue(out var component))
        {
            // A component enabled twice before its start is queued twice. One that is not running
            // is dropped unstarted, so that Add queues it again.
            if (component.Started || !component.IsRunning)
                continue;
            component.Started = true;
            component.Call(Callback.Start);
        }
    }

    /// <summary>Fixes which components get this frame's update callback.</summary>
    public void BeginUpdates() => _updates.BeginStep();

    public void RunUpdates() => _updates.Run();

    public void RunLateUpdates()
    {
        _lateStep.AddRange(_lateByOrder.Values);
        // All lists are fixed before any runs, so a component enabled by order 0 does not slip
        // into order 5 in the same frame.
        foreach (var list in _lateStep)
            list.BeginStep();
        foreach (var list in _lateStep)
            list.Run();
        _lateStep.Clear();
    }

    public void RunGuis()
    {
        _guis.BeginStep();
        _guis.Run();
    }

    private CallbackList LateList(int order)
    {
        if (!_lateByOrder.TryGetValue(order, out var list))
            _lateByOrder.Add(order, list = new CallbackList(Callback.Late));
        return list;
    }
}
