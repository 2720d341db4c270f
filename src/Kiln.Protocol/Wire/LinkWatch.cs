namespace Kiln.Protocol;

/// <summary>Waits until nothing is on its way between a server and its clients, which all run in this process.</summary>
/// <remarks>It knows the links made during its life, and matches the two ends of a connection by their ports.</remarks>
public sealed class LinkWatch : IDisposable
{
    private const int PatienceSeconds = 20;

    private readonly object _gate = new();
    private readonly int[] _serverPorts;
    private readonly HashSet<PacketLink> _connecting = [];
    private readonly Dictionary<(int Local, int Remote), PacketLink> _started = [];
    private readonly List<PacketLink> _clients = [];

    public LinkWatch(params int[] serverPorts)
    {
        _serverPorts = serverPorts;
        PacketLink.Progressed += Note;
    }

    public void Dispose() => PacketLink.Progressed -= Note;

    /// <summary>Returns once every attempt to connect, every byte and every close has reached the other end.</summary>
    public void WaitUntilQuiet()
    {
        lock (_gate)
        {
            while (_connecting.Count > 0)
                WaitForProgress();

            for (var i = _clients.Count - 1; i >= 0; i--)
            {
                while (!IsQuiet(_clients[i]))
                    WaitForProgress();
                if (_clients[i].IsOver)
                    Forget(i);
            }
        }
    }

    private void Note(PacketLink link)
    {
        lock (_gate)
        {
            if (link.Ports == default && !link.IsOver)
            {
                _connecting.Add(link);
            }
            else if (_connecting.Remove(link) && link.Ports != default)
            {
                _started[link.Ports] = link;
                if (_serverPorts.Contains(link.Ports.Remote))
                    _clients.Add(link);
            }

            Monitor.PulseAll(_gate);
        }
    }

    private bool IsQuiet(PacketLink client)
    {
        if (!_started.TryGetValue(OtherEnd(client), out var server))
            return client.IsOver;
        if (client.IsOver || server.IsOver || server.IsFinishing)
            return client.IsOver && server.IsOver;
        return client.BytesQueued == server.BytesHandedOver && server.BytesQueued == client.BytesHandedOver;
    }

    private void Forget(int index)
    {
        _started.Remove(_clients[index].Ports);
        _started.Remove(OtherEnd(_clients[index]));
        _clients.RemoveAt(index);
    }

    private static (int, int) OtherEnd(PacketLink link) => (link.Ports.Remote, link.Ports.Local);

    private void WaitForProgress()
    {
        if (!Monitor.Wait(_gate, TimeSpan.FromSeconds(PatienceSeconds)))
            throw new TimeoutException("what was sent between server and client has not arrived");
    }
}
