using Hearth;
using zr;

/// <summary>The event bus on which the subsystems tell each other what happened.</summary>
/// <remarks>Handlers are called from a copy of their list, so they may subscribe and unsubscribe while an event is fired.</remarks>
[ScriptVisible]
public class ClientEventMgr : Singleton<ClientEventMgr>
{
    public delegate void ClientEventFunc(CEventBaseArgs? arg);

    private readonly EventTable<int, ClientEventFunc> _handlers = new();
    private readonly Queue<Message> _posted = new();

    public readonly record struct Message(int e, CEventBaseArgs? arg);

    /// <summary>Used to search for leaks.</summary>
    internal int HandlerCount => _handlers.Count;

    public void SubscribeClientEvent(int eventID, ClientEventFunc func) => _handlers.Add(eventID, func);

    public void UnsubscribeClientEvent(int eventID, ClientEventFunc func) => _handlers.Remove(eventID, func);

    public void SubscribeClientEvent(ClientEvent eventID, ClientEventFunc func) => _handlers.Add((int)eventID, func);

    public void UnsubscribeClientEvent(ClientEvent eventID, ClientEventFunc func) => _handlers.Remove((int)eventID, func);

    internal static void Fire(ClientEvent id, CEventBaseArgs? args = null) => Instance.FireEvent(id, args);

    /// <summary>Fires an event that carries one value.</summary>
    internal static void FireWith(ClientEvent id, object? value) => Instance.FireEvent(id, new CEventBaseArgs(value));

    public void FireEvent(ClientEvent eventID, CEventBaseArgs? arg = null) => FireEvent((int)eventID, arg);

    public void FireEvent(int eventID, CEventBaseArgs? arg = null)
    {
        if (_handlers.Lend(eventID) is not { } handlers)
            return;

        foreach (var handler in handlers)
            handler(arg);
        KilnEngine.Pool<ClientEventFunc>.List.Free(handlers);
    }

    public void PostEvent(ClientEvent eventID, CEventBaseArgs? arg = null) => PostEvent((int)eventID, arg);

    public void PostEvent(int eventID, CEventBaseArgs? arg = null) => _posted.Enqueue(new Message(eventID, arg));

    /// <summary>Fires all posted events, including those posted meanwhile; an event whose handler fails is lost.</summary>
    public void UpdateMsgPump()
    {
        if (_posted.Count == 0)
            return;

        while (_posted.TryDequeue(out var message))
            FireEvent(message.e, message.arg);
        FireEvent(ClientEvent.CE_POST_EVENT_ALL_FIRED);
    }
}
