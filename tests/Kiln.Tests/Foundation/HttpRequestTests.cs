using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Hearth;
using Xunit;

namespace Kiln.Tests.Foundation;

/// <summary>Requests against a server on this machine that echoes the body and fails for "/bad".</summary>
public sealed class HttpRequestTests : GameTest
{
    private readonly HttpListener _server = new();
    private readonly string _address;
    private readonly HttpRequest _http;
    private readonly ConcurrentQueue<string> _bodies = new();
    private readonly List<string> _replies = [];

    public HttpRequestTests()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        _address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        _server.Prefixes.Add(_address);
        _server.Start();
        _ = Task.Run(Serve);
        _http = new SceneObject("Core").AddComponent<HttpRequest>();
    }

    public override void Dispose()
    {
        _server.Close();
        base.Dispose();
    }

    [Fact]
    public void Replies_and_errors_reach_the_callback()
    {
        _http.GET(_address + "good?a=1", (_, error, reply, data) => _replies.Add($"{error}{reply}{data}"), 7);
        _http.GET(_address + "bad", (_, error, reply, _) => _replies.Add($"{error?.Length > 0} {reply.Length}"));
        _http.GET(_address + "good", null);
        StepUntil(() => _replies.Count == 2);
        Assert.Equal(["GET /good?a=17", "True 0"], _replies.Order());
    }

    [Fact]
    public void Forms_are_never_empty_and_carry_files()
    {
        Post([], null);
        Post(new() { ["b"] = "x y&", ["a"] = "1" }, null);
        Post([], new() { ["file"] = ("f.txt", "content"u8.ToArray()) });

        var bodies = _bodies.ToArray();
        Assert.Equal(["a=a", "b=x+y%26&a=1"], bodies[..2]);
        Assert.Contains("name=\"a\"", bodies[2]);
        Assert.Contains("filename=\"f.txt\"", bodies[2]);
        Assert.Contains("content", bodies[2]);

        void Post(Dictionary<string, string> fields, Dictionary<string, (string, byte[])>? files)
        {
            var before = _replies.Count;
            _http.POST(_address + "post", fields, files, (_, data, error, reply, _) => _replies.Add(error + reply + (data == fields)), null);
            StepUntil(() => _replies.Count > before);
            Assert.Equal("POST /postTrue", _replies[^1]);
        }
    }

    [Fact]
    public void A_destroyed_component_calls_nobody()
    {
        _http.GET(_address + "good", (_, _, _, _) => _replies.Add("late"));
        Assert.True(SpinWait.SpinUntil(() => !_bodies.IsEmpty, 5000));
        EngineObject.DestroyNow(_http);
        for (var i = 0; i < 10; i++)
        {
            Thread.Sleep(5);
            App.Step(0.01f);
        }

        Assert.Empty(_replies);
    }

    [Theory]
    [InlineData("a b/ü+", "a%20b/%fc+")]
    [InlineData("中😀", "%e4%b8%ad%f0%9f%98%80")]
    public void Texts_are_escaped_as_the_receivers_expect(string text, string escaped) =>
        Assert.Equal(escaped, HttpRequest.UrlEncode(text));

    [Theory]
    [InlineData("server/x", "http://server/x")]
    [InlineData("https://server/x", "https://server/x")]
    public void Addresses_get_their_scheme(string address, string complete) =>
        Assert.Equal(complete, CommonTools.ConvertUrlToHttps(address));

    private async Task Serve()
    {
        while (_server.IsListening)
        {
            var context = await _server.GetContextAsync();
            using (var body = new StreamReader(context.Request.InputStream))
                _bodies.Enqueue(await body.ReadToEndAsync());
            context.Response.StatusCode = context.Request.RawUrl == "/bad" ? 500 : 200;
            context.Response.Close(Encoding.UTF8.GetBytes($"{context.Request.HttpMethod} {context.Request.RawUrl}"), willBlock: false);
        }
    }

    private void StepUntil(Func<bool> done)
    {
        for (var i = 0; i < 1000 && !done(); i++)
        {
            Thread.Sleep(5);
            App.Step(0.01f);
        }

        Assert.True(done());
    }
}
