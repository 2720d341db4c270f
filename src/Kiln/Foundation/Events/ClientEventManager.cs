namespace zr;

/// <summary>A separate event bus for each key type, used by the window system and for a few actor, skill and mail events.</summary>
/// <remarks>Handlers are called from the live list: one that changes the list of the event being fired causes an exception.</remarks>
public class ClientEventManager<T> : Singleton<ClientEventManager<T>> where T : notnull
{
    public delegate void ClientEventFunc(ClientEventBaseArgs? arg);

    private readonly EventTable<T, ClientEventFunc> _handlers = new();
    private readonly Queue<Message> _posted = new();

    public readonly record struct Message(T e, ClientEventBaseArgs? arg);

    internal int HandlerCount => _handlers.Count;

    public void SubscribeClientEvent(T eventID, ClientEventFunc func) => _handlers.Add(eventID, func);

    public void UnsubscribeClientEvent(T eventID, ClientEventFunc func) => _handlers.Remove(eventID, func);

    public void FireEvent(T eventID, ClientEventBaseArgs? arg)
    {
        if (_handlers.Get(eventID) is not { } handlers)
            return;

        foreach (var handler in handlers)
            handler(arg);
    }

    public void PostEvent(T eventID, ClientEventBaseArgs? arg) => _posted.Enqueue(new Message(eventID, arg));

    /// <summary>A message whose handler fails stays first in the queue.</summary>
    public void UpdateMsgPump()
    {
        while (_posted.TryPeek(out var message))
        {
            FireEvent(message.e, message.arg);
            _posted.Dequeue();
        }
    }
}
