using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Kiln.Tests.Foundation;

/// <summary>A local web server that replies with method and path, or with the content set for a path; paths that begin with "/bad" fail.</summary>
/// <remarks>A path's content serves every query, except those that have content of their own.</remarks>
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

    /// <summary>Delay before a path is answered.</summary>
    public ConcurrentDictionary<string, TimeSpan> Delays { get; } = [];

    /// <summary>Body of each request, in order.</summary>
    public ConcurrentQueue<string> Bodies { get; } = [];

    /// <summary>Path with query, and body, of each request.</summary>
    public ConcurrentQueue<(string Address, string Body)> Requests { get; } = [];

    public void Dispose() => _listener.Close();

    private async Task Serve()
    {
        while (_listener.IsListening)
        {
            var context = await _listener.GetContextAsync();
            var path = context.Request.RawUrl!;
            using var reader = new StreamReader(context.Request.InputStream);
            var body = await reader.ReadToEndAsync();

            // Chosen before the test knows of the request, since it may then set the next reply.
            var reply = Contents.GetValueOrDefault(path) ?? Contents.GetValueOrDefault(path.Split('?')[0])
                ?? Encoding.UTF8.GetBytes($"{context.Request.HttpMethod} {path}");
            Requests.Enqueue((path, body));
            Bodies.Enqueue(body);
            _ = Answer(context, path, reply);
        }
    }

    private async Task Answer(HttpListenerContext context, string path, byte[] reply)
    {
        await Task.Delay(Delays.GetValueOrDefault(path));
        context.Response.StatusCode = path.StartsWith("/bad", StringComparison.Ordinal) ? 500 : 200;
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
