using System.Net;
using System.Net.Sockets;
using Kiln.Protocol;

namespace Net;

/// <summary>One attempt to connect and, if it succeeds, the connection itself.</summary>
internal sealed class ServerConnection
{
    private readonly NetClient _client;
    private readonly Socket _socket;
    private readonly PacketLink _link;
    private volatile bool _isClosed;

    public ServerConnection(NetClient client, NetType netType, PQEncrypt? encrypt)
    {
        _client = client;
        // Without an address family, the socket supports IPv4 and, if the system has it, IPv6.
        _socket = netType == NetType.NT_TCP
            ? new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true }
            : new Socket(SocketType.Dgram, ProtocolType.Udp);
        _link = new PacketLink(_socket, FrameReader.FromServer(encrypt), KilnSettings.Current.Wire,
            (protocol, data) => client.OnPacket(this, protocol, data),
            code => client.OnDisconnect(this, code));
    }

    /// <summary>Tries every address of the host in turn.</summary>
    public async void Connect(string host, int port)
    {
        try
        {
            var addresses = await Dns.GetHostAddressesAsync(AskBridge(host)).ConfigureAwait(false);
            await _socket.ConnectAsync(addresses, port).ConfigureAwait(false);
            _client.OnConnect(this);
            _link.Start();
        }
        catch (Exception failure) when (!_isClosed)
        {
            Hearth.Log.OutsideError($"_scb_connect error: {failure.Message}");
            _client.OnDisconnect(this, (int)((failure as SocketException)?.SocketErrorCode ?? SocketError.SocketError));
        }
        catch
        {
            // Abandoned while connecting: the client has moved on.
        }
    }

    public void Send(ReadOnlySpan<byte> frames) => _link.Send(frames);

    public void Close()
    {
        _isClosed = true;
        _link.Close();
    }

    /// <summary>Some networks need another address, which only the device knows. It answers with "address&amp;&amp;ipv6".</summary>
    private static string AskBridge(string host)
    {
        try
        {
            var parts = PQOSManager.getOSBridge().getIPv6(host)?.Split("&&") ?? [];
            return parts.Length >= 2 && parts[1] == "ipv6" ? parts[0] : host;
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"GetIPv6 error:{failure.Message}");
            return host;
        }
    }
}
