/*
 * Subscribes to the click event of the listener on its own object and, for each click, sends a new
 * click to the direct parent or to all direct children, as m_EventType says. Objects that carry
 * EventReceiverIgnore are left out.
 */
using Hearth;
using zr.ui.wui;

/// <summary>Passes clicks on to its object's parent or children.</summary>
[ScriptVisible]
public class EventTransmit : Behaviour
{
    [ScriptVisible]
    public enum EventType
    {
        TRANS_PARENT = 1,
        TRANS_CHILD = 2,
    }

    [Stored] public EventType m_EventType = EventType.TRANS_CHILD;

    private EventTriggerListener? _listener;

    protected override void OnStart()
    {
        _listener = EventTriggerListener.GetListener(SceneObject);
        if (_listener is not null)
            _listener.onPointerClick += PassOn;
    }

    protected override void OnDestroyed()
    {
        // The listener is a separate component and may be gone first.
        if (_listener.IsAlive())
            _listener.onPointerClick -= PassOn;
    }

    private static void Click(Transform? target)
    {
        // The receiver gets a fresh PointerEvent, without the data of the original click.
        if (target is not null && target.GetComponent<EventReceiverIgnore>() is null)
            PointerEvents.Send(target.SceneObject, PointerEventKind.Click, new PointerEvent());
    }

    private void PassOn(SceneObject go)
    {
        if (m_EventType == EventType.TRANS_PARENT)
        {
            Click(Transform.Parent);
            return;
        }
        for (var i = 0; i < Transform.ChildCount; i++)
            Click(Transform.GetChild(i));
    }
}

/// <summary>Marks an object that must not receive passed-on clicks.</summary>
[ScriptVisible]
public class EventReceiverIgnore : Behaviour
{
}
