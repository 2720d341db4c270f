using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Options;

namespace Kiln.Sample.Server;

/// <summary>Accepts connections to the web port no faster than those above its limit are closed. Otherwise, a burst would use up the files.</summary>
internal sealed class WebPort(IOptions<SocketTransportOptions> options, ILoggerFactory logs, ConnectionLimits limits) : IConnectionListenerFactory
{
    /// <summary>Connections that may wait to be closed.</summary>
    private const int AboveLimit = 32;

    private readonly SocketTransportFactory _sockets = new(options, logs);

    /// <remarks>WebSockets have a limit of their own, as high as that of the other connections.</remarks>
    public async ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken = default) =>
        new Listener(await _sockets.BindAsync(endpoint, cancellationToken), new SemaphoreSlim(2 * limits.Web + AboveLimit));

    private sealed class Listener(IConnectionListener sockets, SemaphoreSlim places) : IConnectionListener
    {
        public EndPoint EndPoint => sockets.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken = default)
        {
            await places.WaitAsync(cancellationToken);
            var connection = await sockets.AcceptAsync(cancellationToken);
            connection?.ConnectionClosed.Register(() => places.Release());
            return connection;
        }

        public async ValueTask UnbindAsync(CancellationToken cancellationToken = default)
        {
            await sockets.UnbindAsync(cancellationToken);
            // The server's end waits for the last call above, which may be waiting for a place.
            places.Release();
        }

        public ValueTask DisposeAsync() => sockets.DisposeAsync();
    }
}
