using zr;

/// <summary>The client events that one listener hears, so that it can leave them all at once.</summary>
internal sealed class Subscriptions
{
    private readonly List<(ClientEvent Event, ClientEventMgr.ClientEventFunc Handler)> _heard = [];

    public void Add(ClientEventMgr.ClientEventFunc handler, params ReadOnlySpan<ClientEvent> events)
    {
        foreach (var id in events)
        {
            ClientEventMgr.Instance.SubscribeClientEvent(id, handler);
            _heard.Add((id, handler));
        }
    }

    public void Clear()
    {
        foreach (var (id, handler) in _heard)
            ClientEventMgr.Instance.UnsubscribeClientEvent(id, handler);
        _heard.Clear();
    }
}
