/*
 * Runs HttpRequest against a local WebServer whose replies echo the method and path and which
 * keeps the bodies it receives. Requests finish in the background while callbacks arrive as the
 * application is stepped, so tests start a request and then call StepUntil until the list of
 * replies has grown. The last two tests need no server and check how texts and addresses are
 * prepared.
 */
using Hearth;

namespace Kiln.Tests.Foundation;

/// <summary>What a web request sends, where it may not go, and who gets its reply.</summary>
public sealed class HttpRequestTests : GameTest
{
    private readonly WebServer _server = new();
    private readonly HttpRequest _http;
    private readonly List<string> _replies = [];

    public HttpRequestTests() => _http = new SceneObject("Core").AddComponent<HttpRequest>();

    public override void Dispose()
    {
        _server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Replies_and_errors_reach_the_callback()
    {
        // 20 MiB, enough to go over the limit for the length of a reply.
        _server.Contents["/endless"] = new byte[20 << 20];
        // The 7 is handed through to the callback as its data, so the recorded text "GET
        // /good?a=17" is the path ending in 1 followed by that 7.
        _http.GET(_server.Address + "good?a=1", (_, error, reply, data) => _replies.Add($"{error}{reply}{data}"), 7);
        _http.GET(_server.Address + "bad", (_, error, reply, _) => _replies.Add($"{error?.Length > 0} {reply.Length}"));
        _http.GET(_server.Address + "endless", (_, error, reply, _) => _replies.Add($"{error} {reply.Length}"));
        // A request without a callback is allowed and adds no reply, hence the count of three.
        _http.GET(_server.Address + "good", null);
        StepUntil(() => _replies.Count == 3);
        // Replies may arrive in any order, so they are sorted by character code before comparing.
        Assert.Equal(["GET /good?a=17", "True 0", "the reply is too long 0"], _replies.Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Files_on_this_machine_are_out_of_reach()
    {
        var secret = Path.Combine(Folder, "secret");
        File.WriteAllText(secret, "secret");
        // Three spellings of a local path, each tried with GET and POST, make the six replies
        // awaited below.
        foreach (var address in new[] { secret, "file://" + secret, "jar:file://" + secret })
        {
            _http.GET(address, (_, error, reply, _) => _replies.Add(error + reply));
            _http.POST(address, [], (_, _, error, reply, _) => _replies.Add(error + reply));
        }

        StepUntil(() => _replies.Count == 6);
        // The file's name is "secret" as well, so an error that repeated the path would also fail
        // here.
        Assert.DoesNotContain("secret", string.Concat(_replies));
    }

    [Fact]
    public void Forms_are_never_empty_and_carry_files()
    {
        Post([], null);
        Post(new() { ["b"] = "x y&", ["a"] = "1" }, null);
        Post([], new() { ["file"] = ("f.txt", "content"u8.ToArray()) });

        var bodies = _server.Bodies.ToArray();
        // An empty form is sent as "a=a". Fields keep the order in which they were added, a space
        // becomes a plus sign and the ampersand is escaped.
        Assert.Equal(["a=a", "b=x+y%26&a=1"], bodies[..2]);
        Assert.Contains("name=\"a\"", bodies[2]);
        Assert.Contains("filename=\"f.txt\"", bodies[2]);
        Assert.Contains("content", bodies[2]);

        void Post(Dictionary<string, string> fields, Dictionary<string, (string, byte[])>? files)
        {
            var before = _replies.Count;
            // Comparing with == tests for the same dictionary object, so "True" means the callback
            // got the very fields that were passed in.
            _http.POST(_server.Address + "post", fields, files, (_, data, error, reply, _) => _replies.Add(error + reply + (data == fields)), null);
            StepUntil(() => _replies.Count > before);
            Assert.Equal("POST /postTrue", _replies[^1]);
        }
    }

    [Fact]
    public void A_destroyed_component_makes_no_callbacks()
    {
        _http.GET(_server.Address + "good", (_, _, _, _) => _replies.Add("first"));
        // Waits until the request has reached the server but does not step the application, so the
        // component is destroyed before its callback had a turn.
        Assert.True(SpinWait.SpinUntil(() => !_server.Bodies.IsEmpty, 30_000));
        EngineObject.DestroyNow(_http);

        // By the time a later request is answered, the first one's reply has come too.
        new SceneObject("Other").AddComponent<HttpRequest>().GET(_server.Address + "good", (_, _, _, _) => _replies.Add("later"));
        StepUntil(() => _replies.Contains("later"));
        Assert.Equal(["later"], _replies);
    }

    /// <summary>
    /// The ü becomes the single byte fc, where UTF-8 would give c3 bc, while the Chinese character
    /// and the emoji do come out as UTF-8. The slash and the plus sign stay as they are.
    /// </summary>
    [Theory]
    [InlineData("a b/ü+", "a%20b/%fc+")]
    [InlineData("中😀", "%e4%b8%ad%f0%9f%98%80")]
    public void Texts_are_escaped_as_the_receiver_expects(string text, string escaped) =>
        Assert.Equal(escaped, HttpRequest.UrlEncode(text));

    /// <summary>
    /// An address without a scheme gets http, not https, and one that has https is left unchanged.
    /// </summary>
    [Theory]
    [InlineData("server/x", "http://server/x")]
    [InlineData("https://server/x", "https://server/x")]
    public void Addresses_without_a_scheme_get_one(string address, string complete) =>
        Assert.Equal(complete, CommonTools.ConvertUrlToHttps(address));
}
