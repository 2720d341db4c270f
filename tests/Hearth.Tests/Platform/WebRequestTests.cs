/*
 * Checks WebRequest, WebForm and UrlText against local files and a small server on this machine.
 * The constructor starts Serve in the background; it takes one connection at a time, stores the
 * request in _received and only then sends _reply. A test therefore sets _reply before its
 * request, and can read _received once Finish has returned. Finish steps the app until the request
 * is done.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Hearth.Tests.Platform;

/// <summary>Requests for files, and to a web server that stores what it receives.</summary>
public sealed class WebRequestTests : IDisposable
{
    private readonly Application _app = new();
    /// <summary>
    /// Port 0 lets the system choose a free port, which Address reads after the start.
    /// </summary>
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly List<string> _received = [];
    private string _reply = "HTTP/1.1 200 OK\r\nContent-Length: 2\r\nConnection: close\r\n\r\nok";

    public WebRequestTests()
    {
        _server.Start();
        // Nobody awaits this endless task; disposing the listener makes its accept fail, and that
        // ends it.
        _ = Serve();
    }

    private string Address => $"http://127.0.0.1:{((IPEndPoint)_server.LocalEndpoint).Port}";

    public void Dispose()
    {
        _server.Dispose();
        _app.Dispose();
    }

    [Fact]
    public void An_address_goes_out_byte_for_byte()
    {
        // Dots, existing escapes, their lower case, plus signs and braces must stay as written,
        // although a Uri would normally shorten "/a/../b". Only é and the blank, which may not
        // stand in a request line, are escaped.
        using var request = WebRequest.Get(Address + "/a/../b%2Fc?x=%e4%b8+1&y=é z&t={0}");
        Assert.False(request.Done);
        Finish(request);

        Assert.Null(request.Error);
        Assert.Equal("ok", request.Text);
        Assert.StartsWith("GET /a/../b%2Fc?x=%e4%b8+1&y=%c3%a9%20z&t={0} HTTP/1.1", _received[0]);
    }

    [Fact]
    public void A_form_of_texts_is_one_line_and_a_file_makes_it_multipart()
    {
        var form = new WebForm();
        form.Add("name", "Maro & Co");
        form.Add("empty", "");
        // Each post is finished before the next one begins, so the indexes of _received follow the
        // order of the posts.
        Finish(WebRequest.Post(Address, form));
        form.AddFile("log", "a.txt", [65, 66]);
        Finish(WebRequest.Post(Address, form));
        Finish(WebRequest.Post(Address, [67], ("X-Mark", "7"), ("Content-Type", "application/json")));

        Assert.Contains("Content-Type: application/x-www-form-urlencoded", _received[0]);
        // The & inside the value is escaped so that it does not part two fields, and an empty
        // value keeps its name.
        Assert.EndsWith("\r\n\r\nname=Maro+%26+Co&empty=", _received[0]);
        Assert.Contains("Content-Type: multipart/form-data", _received[1]);
        Assert.Contains("name=\"log\"; filename=\"a.txt\"", _received[1]);
        Assert.Contains("\r\n\r\nMaro & Co\r\n", _received[1]);
        Assert.Contains("X-Mark: 7", _received[2]);
        Assert.Contains("Content-Type: application/json", _received[2]);
    }

    /// <summary>
    /// The second reply promises 9 bytes but closes after 3. Its error text is not fixed, hence the
    /// null.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\nConnection: close\r\n\r\ngone", "404 Not Found")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\nConnection: close\r\n\r\ncut", null)]
    public void A_bad_status_and_a_cut_reply_are_errors(string reply, string? error)
    {
        _reply = reply;
        using var request = WebRequest.Get(Address);
        Finish(request);

        Assert.False(string.IsNullOrEmpty(request.Error));
        if (error is not null)
            Assert.Equal(error, request.Error);
    }

    [Fact]
    public void Files_are_read_with_and_without_scheme()
    {
        var path = Path.GetTempFileName();
        File.WriteAllText(path, "from a file");

        foreach (var address in new[] { path, "file://" + path, "jar:file://" + path })
        {
            var request = WebRequest.Get(address);
            Finish(request);
            Assert.Equal("from a file", request.Text);
        }
        // With the file gone, the same path has to end in an error.
        File.Delete(path);
        var missing = WebRequest.Get(path);
        Finish(missing);
        Assert.NotNull(missing.Error);
    }

    [Fact]
    public void A_disposed_request_ends_soon()
    {
        // An empty reply makes the server wait half a second, so the request is disposed while
        // still unanswered. It must nevertheless become done, or Finish would run into its limit.
        _reply = "";
        var request = WebRequest.Get(Address);
        request.Dispose();
        Finish(request);

        Assert.Equal("cancelled", request.Error);
    }

    /// <summary>
    /// A blank becomes +, so a real + has to become %2b for the way back to be clear. Other
    /// characters are escaped byte by byte in UTF-8: ü gives %c3%bc.
    /// </summary>
    [Theory]
    [InlineData("a b/ü+", "a+b%2f%c3%bc%2b")]
    [InlineData("~-_.*()", "~-_.*()")]
    [InlineData("100%\n", "100%25%0a")]
    public void Escaping_can_be_undone(string text, string escaped)
    {
        Assert.Equal(escaped, UrlText.Escape(text));
        Assert.Equal(text, UrlText.Unescape(escaped));
    }

    private void Finish(WebRequest request)
    {
        var begin = Stopwatch.StartNew();
        while (!request.Done)
        {
            // The limit turns a request that hangs into a failed test.
            Assert.True(begin.Elapsed < TimeSpan.FromSeconds(60), "the request does not end");
            Thread.Sleep(1);
            _app.Step(0.01f);
        }
    }

    private async Task Serve()
    {
        while (true)
        {
            // The client is disposed at the end of each round. This closes the connection, as the
            // replies announce, and makes the short reply a cut one.
            using var client = await _server.AcceptTcpClientAsync();
            var stream = client.GetStream();
            var bytes = new byte[64 * 1024];
            var text = "";
            // A request may arrive in several pieces, so reading goes on until headers and body
            // are complete.
            do
            {
                var count = await stream.ReadAsync(bytes);
                text += Encoding.UTF8.GetString(bytes, 0, count);
            }
            while (!IsWhole(text));
            _received.Add(text);
            if (_reply == "")
                await Task.Delay(500);
            await stream.WriteAsync(Encoding.ASCII.GetBytes(_reply));
        }
    }

    /// <summary>
    /// The headers end at the first empty line, and Content-Length tells how much must follow. If
    /// that line begins at 100 and the text has 105 characters, 105 - 100 - 4 = 1 is there, enough
    /// for a body of one byte. Without the header, as in a GET, the end of the headers is enough.
    /// </summary>
    private static bool IsWhole(string request)
    {
        var end = request.IndexOf("\r\n\r\n", StringComparison.Ordinal);
        if (end < 0)
            return false;
        var length = request.Split("\r\n").FirstOrDefault(line => line.StartsWith("Content-Length: "))?["Content-Length: ".Length..];
        return length is null || request.Length - end - 4 >= int.Parse(length);
    }
}
