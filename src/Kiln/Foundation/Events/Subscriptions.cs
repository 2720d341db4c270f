using zr;

/// <summary>The client events of one listener, so that it can unsubscribe from all of them at once.</summary>
internal sealed class Subscriptions
{
    private readonly List<(ClientEvent Event, ClientEventMgr.ClientEventFunc Handler)> _heard = [];
    private readonly List<(ClientEvent Event, ClientEventManager<ClientEvent>.ClientEventFunc Handler)> _heardOfSlots = [];

    public void Add(ClientEventMgr.ClientEventFunc handler, params ReadOnlySpan<ClientEvent> events)
    {
        foreach (var id in events)
        {
            ClientEventMgr.Instance.SubscribeClientEvent(id, handler);
            _heard.Add((id, handler));
        }
    }

    /// <summary>The skill slots fire their events on a separate bus.</summary>
    public void AddForSlots(ClientEventManager<ClientEvent>.ClientEventFunc handler, params ReadOnlySpan<ClientEvent> events)
    {
        foreach (var id in events)
        {
            ClientEventManager<ClientEvent>.Instance.SubscribeClientEvent(id, handler);
            _heardOfSlots.Add((id, handler));
        }
    }

    public void Clear()
    {
        foreach (var (id, handler) in _heard)
            ClientEventMgr.Instance.UnsubscribeClientEvent(id, handler);
        foreach (var (id, handler) in _heardOfSlots)
            ClientEventManager<ClientEvent>.Instance.UnsubscribeClientEvent(id, handler);
        _heard.Clear();
        _heardOfSlots.Clear();
    }
}
