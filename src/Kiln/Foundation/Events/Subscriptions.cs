using zr;

/// <summary>The client events of one listener, so that it can unsubscribe from all of them at once.</summary>
internal sealed class Subscriptions
{
    private readonly List<(ClientEvent Event, ClientEventMgr.ClientEventFunc Handler)> _subscriptions = [];
    private readonly List<(ClientEvent Event, ClientEventManager<ClientEvent>.ClientEventFunc Handler)> _slotSubscriptions = [];

    public void Add(ClientEventMgr.ClientEventFunc handler, params ReadOnlySpan<ClientEvent> events)
    {
        foreach (var id in events)
        {
            ClientEventMgr.Instance.SubscribeClientEvent(id, handler);
            _subscriptions.Add((id, handler));
        }
    }

    /// <summary>The skill slots fire their events on a separate bus.</summary>
    public void AddForSlots(ClientEventManager<ClientEvent>.ClientEventFunc handler, params ReadOnlySpan<ClientEvent> events)
    {
        foreach (var id in events)
        {
            ClientEventManager<ClientEvent>.Instance.SubscribeClientEvent(id, handler);
            _slotSubscriptions.Add((id, handler));
        }
    }

    public void Clear()
    {
        foreach (var (id, handler) in _subscriptions)
            ClientEventMgr.Instance.UnsubscribeClientEvent(id, handler);
        foreach (var (id, handler) in _slotSubscriptions)
            ClientEventManager<ClientEvent>.Instance.UnsubscribeClientEvent(id, handler);
        _subscriptions.Clear();
        _slotSubscriptions.Clear();
    }
}
