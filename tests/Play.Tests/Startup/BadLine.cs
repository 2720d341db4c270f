using System.Collections.Concurrent;
using System.Net;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Kiln.Play.Tests.Startup;

/// <summary>Ways in which a reply can go wrong. The places and numbers are those of <see cref="Fault.At"/>.</summary>
public enum FaultKind
{
    /// <summary>The connection ends at a place in the body, or before the reply if the place is -1.</summary>
    Cut,

    /// <summary>The byte at a place in the body is changed.</summary>
    Damage,

    /// <summary>The server answers with another status.</summary>
    Status,

    /// <summary>The body stops at a place and never goes on.</summary>
    Silence,

    /// <summary>A number of bytes comes every few milliseconds.</summary>
    Slow,

    /// <summary>The body is followed by more and more data.</summary>
    Endless,

    /// <summary>Another service answers.</summary>
    Stranger,
}

/// <summary>What goes wrong with some replies.</summary>
/// <param name="Path">Pattern of the address.</param>
/// <param name="Kind">What happens.</param>
/// <param name="At">Place, status or speed. A negative place counts from the end, except -1 for a cut.</param>
/// <param name="Times">Number of requests that go wrong.</param>
/// <param name="Text">Reply of the other service.</param>
public sealed record Fault(string Path, FaultKind Kind, int At = 0, int Times = 1, string Text = "");

/// <summary>Stands between the client and the real server, and delivers its replies as a bad line would.</summary>
internal sealed class BadLine : IAsyncDisposable
{
    private readonly WebApplication _app;
    private readonly HttpClient _server = new();
    private readonly ConcurrentDictionary<Fault, int> _happened = new();

    private BadLine(Uri server, WebApplication app)
    {
        _app = app;
        _server.BaseAddress = server;
    }

    public List<Fault> Faults { get; } = [];

    /// <summary>Requested paths, in order.</summary>
    public ConcurrentQueue<string> Requests { get; } = [];

    /// <summary>Called with each path before it is answered.</summary>
    public Action<string>? Asked { get; set; }

    /// <summary>Host and port, without scheme or slash.</summary>
    public string Address { get; private set; } = "";

    public static async Task<BadLine> Start(string server)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.WebHost.ConfigureKestrel(web => web.Listen(IPAddress.Loopback, 0));
        builder.Logging.ClearProviders();
        var app = builder.Build();
        var line = new BadLine(new Uri(server), app);
        app.Run(line.Answer);
        await app.StartAsync();
        line.Address = new Uri(app.Urls.First()).Authority;
        return line;
    }

    public async ValueTask DisposeAsync()
    {
        await _app.DisposeAsync();
        _server.Dispose();
    }

    private async Task Answer(HttpContext context)
    {
        var path = context.Request.Path.Value!;
        Requests.Enqueue(path);
        Asked?.Invoke(path);
        using var question = new HttpRequestMessage(new HttpMethod(context.Request.Method), path + context.Request.QueryString);
        question.Headers.Host = context.Request.Host.Value;
        if (context.Request.Headers.Range is [{ } range])
            question.Headers.TryAddWithoutValidation("Range", range);
        if (context.Request.HasFormContentType)
            question.Content = new FormUrlEncodedContent(
                (await context.Request.ReadFormAsync()).Select(field => KeyValuePair.Create(field.Key, field.Value.ToString())));
        using var reply = await _server.SendAsync(question);
        var body = await reply.Content.ReadAsByteArrayAsync();
        context.Response.StatusCode = (int)reply.StatusCode;
        context.Response.ContentLength = body.Length;
        if (reply.Content.Headers.ContentRange is { } part)
            context.Response.Headers.ContentRange = part.ToString();
        await Send(context, body, NextFault(path));
    }

    private Fault? NextFault(string path) => Faults.FirstOrDefault(fault =>
        Regex.IsMatch(path, fault.Path) && _happened.AddOrUpdate(fault, 1, (_, times) => times + 1) <= fault.Times);

    private static async Task Send(HttpContext context, byte[] body, Fault? fault)
    {
        var at = fault is { At: < 0 } ? Math.Max(body.Length + fault.At, 0) : Math.Min(fault?.At ?? 0, body.Length);
        switch (fault?.Kind)
        {
            case FaultKind.Cut when fault.At == -1:
                context.Abort();
                return;
            // A reply that is shorter arrives whole, and its connection stays usable.
            case FaultKind.Cut or FaultKind.Silence when at < body.Length:
                await context.Response.Body.WriteAsync(body.AsMemory(0, at));
                await context.Response.Body.FlushAsync();
                if (fault.Kind == FaultKind.Silence)
                    await Task.Delay(TimeSpan.FromSeconds(20), context.RequestAborted).ContinueWith(_ => { });
                context.Abort();
                return;
            case FaultKind.Status:
                (context.Response.StatusCode, context.Response.ContentLength) = (fault.At, 0);
                return;
            case FaultKind.Damage:
                body[Math.Min(at, body.Length - 1)] ^= 0x5A;
                break;
            case FaultKind.Stranger:
                context.Response.ContentLength = null;
                await context.Response.WriteAsync(fault.Text);
                return;
            case FaultKind.Slow:
                foreach (var piece in body.Chunk(fault.At))
                {
                    await context.Response.Body.WriteAsync(piece);
                    await context.Response.Body.FlushAsync();
                    await Task.Delay(10);
                }
                return;
            case FaultKind.Endless:
                context.Response.ContentLength = null;
                await context.Response.Body.WriteAsync(body);
                while (!context.RequestAborted.IsCancellationRequested)
                    await context.Response.Body.WriteAsync(body);
                return;
        }
        await context.Response.Body.WriteAsync(body);
    }
}
