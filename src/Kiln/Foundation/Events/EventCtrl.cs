using zr;

/// <summary>The events of one object, such as an actor's own.</summary>
public class EventCtrl
{
    public delegate void EventProcessFunc(CEventBaseArgs? args);

    private readonly EventTable<int, EventProcessFunc> _handlers = new();

    public void SubscribeEvent(int uiEvent, EventProcessFunc processFunc) => _handlers.Add(uiEvent, processFunc);

    public void UnSubscribeEvent(int uiEvent, EventProcessFunc processFunc) => _handlers.Remove(uiEvent, processFunc);

    public void UnSubscribeAllEvent(int uiEvent) => _handlers.RemoveAll(uiEvent);

    public void FireEvent(int uiEvent, CEventBaseArgs? args)
    {
        if (_handlers.Lend(uiEvent) is not { } handlers)
            return;

        foreach (var handler in handlers)
            handler(args);
        KilnEngine.Pool<EventProcessFunc>.List.Free(handlers);
    }

    /// <summary>Removes all handlers. Called when the object that owns the events is destroyed.</summary>
    public void Destory() => _handlers.Clear();

    public static bool ContainProcess(EventProcessFunc? funcList, EventProcessFunc processFunc) =>
        funcList != null && Array.IndexOf(funcList.GetInvocationList(), processFunc) >= 0;

    /// <summary>Kept for scripts; always false.</summary>
    public bool ContainEvent(int eventId, EventProcessFunc fun) => false;
}
