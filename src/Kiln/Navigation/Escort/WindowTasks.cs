using Hearth;
using zr;
using zr.ui.wui;

namespace DesignerTasks;

/// <summary>Opens a system's window, on every tick that reaches it.</summary>
public class ActionOpenWindow : ActorAction
{
    [Stored] public string WindowName = "";

    protected override bool Act(BehaviourAI ai)
    {
        UIManager.Instance.ShowSysWindow(WindowName);
        return true;
    }
}

/// <summary>Succeeds if the window is shown.</summary>
public class ConditionIsWindowOpen : ActorCondition
{
    [Stored] public string WindowName = "";

    protected override bool Holds(BehaviourAI ai) => UIManager.Instance.GetWindow(WindowName) != null;
}

/// <summary>Succeeds if the last event about a system's window was that it opened.</summary>
public class ConditionIsOpenedSysWindow : ActorCondition
{
    [Stored] public string WindowName = "";

    private readonly HashSet<string?> _opened = [];
    private readonly Subscriptions _events = new();

    protected override void OnWoken()
    {
        base.OnWoken();
        _events.Add(args => _opened.Add(args?.arg?.ToString()), ClientEvent.OPEN_SYS_WIN);
        _events.Add(args => _opened.Remove(args?.arg?.ToString()), ClientEvent.CLOSE_SYS_WIN);
    }

    protected override void OnReset()
    {
        _opened.Clear();
        _events.Clear();
    }

    protected override bool Holds(BehaviourAI ai) => _opened.Contains(WindowName);
}
