using zr;

namespace Tessel;

/// <summary>The level toolkit's own event bus, one for each type of key.</summary>
/// <remarks>Handlers are called from the live list: a handler must not change those of the event being fired.</remarks>
public class ClientEventManager<T> : Singleton<ClientEventManager<T>> where T : notnull
{
    public delegate void ClientEventFunc(ClientEventBaseArgs? arg);

    private readonly EventTable<T, ClientEventFunc> _handlers = new();
    private readonly Queue<Message> _posted = new();

    public readonly record struct Message(T e, ClientEventBaseArgs? arg);

    public void SubscribeClientEvent(T id, ClientEventFunc handler) => _handlers.Add(id, handler);

    public void UnsubscribeClientEvent(T id, ClientEventFunc handler) => _handlers.Remove(id, handler);

    public void FireEvent(T id, ClientEventBaseArgs? arg) => _handlers.Get(id)?.ForEach(handler => handler?.Invoke(arg));

    public void PostEvent(T id, ClientEventBaseArgs? arg) => _posted.Enqueue(new Message(id, arg));

    /// <summary>Fires the queued events, and those that their handlers queue meanwhile. An event whose handler fails is not fired again.</summary>
    public void UpdateMessagePump()
    {
        while (_posted.TryDequeue(out var message))
            FireEvent(message.e, message.arg);
    }
}
