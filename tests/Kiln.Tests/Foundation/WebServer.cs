using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Kiln.Tests.Foundation;

/// <summary>A web server on this machine: replies with method and path, or with the content given for a path; what begins with "/bad" fails.</summary>
/// <remarks>Content counts for an address with any query, unless there is some for just that one.</remarks>
internal sealed class WebServer : IDisposable
{
    private readonly HttpListener _listener = new();

    public WebServer()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        _listener.Prefixes.Add(Address);
        _listener.Start();
        _ = Task.Run(Serve);
    }

    public string Address { get; }

    public ConcurrentDictionary<string, byte[]> Contents { get; } = [];

    /// <summary>How long replies to a path take.</summary>
    public ConcurrentDictionary<string, TimeSpan> Delays { get; } = [];

    /// <summary>Body of each request, in order.</summary>
    public ConcurrentQueue<string> Bodies { get; } = [];

    /// <summary>The same with path and query.</summary>
    public ConcurrentQueue<(string Address, string Body)> Requests { get; } = [];

    public void Dispose() => _listener.Close();

    private async Task Serve()
    {
        while (_listener.IsListening)
        {
            var context = await _listener.GetContextAsync();
            var path = context.Request.RawUrl!;
            using (var body = new StreamReader(context.Request.InputStream))
                Bodies.Enqueue(await body.ReadToEndAsync());
            Requests.Enqueue((path, Bodies.Last()));
            _ = Answer(context, path);
        }
    }

    private async Task Answer(HttpListenerContext context, string path)
    {
        await Task.Delay(Delays.GetValueOrDefault(path));
        context.Response.StatusCode = path.StartsWith("/bad", StringComparison.Ordinal) ? 500 : 200;
        var reply = Contents.GetValueOrDefault(path) ?? Contents.GetValueOrDefault(path.Split('?')[0])
            ?? Encoding.UTF8.GetBytes($"{context.Request.HttpMethod} {path}");
        try
        {
            await context.Response.OutputStream.WriteAsync(reply);
            context.Response.Close();
        }
        catch (HttpListenerException)
        {
            // The client has hung up.
        }
    }
}
