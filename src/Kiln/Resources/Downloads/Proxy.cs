using System.Net;
using Hearth;

namespace zpatch.http;

/// <summary>The device's proxy, and the connections of every <see cref="Request"/>.</summary>
public sealed class Proxy : zr.Singleton<Proxy>, IDisposable
{
    /// <summary>Idle connections are useless once the downloads are done.</summary>
    private static readonly TimeSpan _idle = TimeSpan.FromSeconds(1);

    private Task<WebProxy?> _webProxy = Task.FromResult<WebProxy?>(null);
    private HttpClient? _client;
    private int _connections = 8;

    /// <summary>Null for direct connections. The first call waits for the device's answer.</summary>
    public WebProxy? WebProxy => _webProxy.Result;

    /// <summary>Maximum number of connections to one server.</summary>
    internal int Connections
    {
        set
        {
            _connections = value;
            Renew();
        }
    }

    internal HttpClient Client => _client ??= new HttpClient(new SocketsHttpHandler
    {
        Proxy = WebProxy,
        UseProxy = WebProxy is not null,
        MaxConnectionsPerServer = _connections,
        PooledConnectionIdleTimeout = _idle,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>Gets the device's proxy in the background, because this may take seconds.</summary>
    public void Init()
    {
        _webProxy = Task.Run(() =>
        {
            var proxy = GetProxy(out var host, out var port) ? new WebProxy(host, port) { BypassProxyOnLocal = true } : null;
            Log.Detail(proxy is null ? "HttpProxy not use proxy" : $"HttpProxy ip = {host}, port = {port}");
            return proxy;
        });
        Renew();
    }

    public bool GetProxy(out string host, out int port)
    {
        (host, port) = (Application.Device.Proxy?.Host ?? "", Application.Device.Proxy?.Port ?? 0);
        return host.Length > 0;
    }

    public void Destroy()
    {
        _webProxy = Task.FromResult<WebProxy?>(null);
        Renew();
    }

    public void Dispose() => _client?.Dispose();

    /// <summary>Running downloads keep their connections.</summary>
    private void Renew() => _client = null;
}
