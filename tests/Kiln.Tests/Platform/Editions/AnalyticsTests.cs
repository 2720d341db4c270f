/*
 * Runs the Brightline client against the base class's web server and checks the reports that
 * arrive. The constructor makes the service answer the time request and accept every report; a
 * test changes the second answer when it wants a refusal. Posts picks the reports out of all
 * requests, Sent unpacks their bodies into envelopes, and DataOf and ActionOf reach into one
 * envelope. Sending goes on beside the test, so tests step the game until a condition holds before
 * they compare.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using Corvid;
using Hearth;
using Newtonsoft.Json.Linq;
using zr;

namespace Kiln.Tests.Platform;

/// <summary>What reaches the reporting service and when, and what is kept until it does.</summary>
public sealed class AnalyticsTests : PcTest
{
    /// <summary>The service's clock is decades behind this machine's.</summary>
    private const long ServiceTime = 1_000_000, Hour = 3_600_000;

    /// <summary>
    /// Stands still until a test calls Pass, so the minute of a client made by NewClient cannot run
    /// out while a test is stepping.
    /// </summary>
    private readonly Minutes _clock = new();

    public AnalyticsTests()
    {
        // The client asks this address for the time; the dates checked below follow this answer
        // and not the machine's clock.
        Answer("/test", $$"""{"timestamp":{{ServiceTime}}}""");
        Answer("/test/pc", """{"status":200}""");
    }

    private static string CacheFile => Application.Folders.Persistent + "/Brightline/Cache_app.json";

    /// <summary>
    /// The time request goes to /test alone, so the filter on "/pc" leaves it out of the counts.
    /// </summary>
    private (string Address, string Body)[] Posts => [.. Web.Requests.Where(request => request.Address.Contains("/pc"))];

    /// <summary>All envelopes so far.</summary>
    private JToken[] Sent => [.. Posts.Select(post => JToken.Parse(Unpack(post.Body))).SelectMany(sent => sent as JArray ?? [sent])];

    [Fact]
    public void A_record_is_wrapped_signed_and_dated_by_the_services_clock()
    {
        using var client = NewClient();
        // The record's own "c" must win over the "global" that NewClient gives the client, while
        // "sc", which the record lacks, is filled in from there.
        client.ReportImmediately(new BrightlineLoginBuilder { new_ = 1, extend = new JObject { ["c"] = "own" } });
        StepUntil(() => Posts.Length > 0);

        // The signature is the MD5 of the body's MD5 followed by the secret, taken over the JSON
        // text before it is compressed and turned into Base64.
        Assert.Equal($"/test/pc?sign={CommonTool.GetMD5(CommonTool.GetMD5(Unpack(Posts[0].Body)) + "secret")}&c=1", Posts[0].Address);
        // The null expected for context.data.what shows that "what" moves to the envelope and is
        // not repeated in the data.
        string[] paths = ["who", "platform", "what", "context.data.what",
            "context.data.new", "context.data.c", "context.data.sc", "context.computer.os"];
        Assert.Equal(["app", "pc", "login", null, "1", "own", "global", "0"], paths.Select(path => (string?)Sent[0].SelectToken(path)));
        // An hour of room allows for a slow run, yet is far too little for a date from the
        // machine's clock to pass.
        Assert.InRange((long)Sent[0]["when"]!, ServiceTime, ServiceTime + Hour);
        Assert.InRange((long)DataOf(Sent[0])["time"]!, ServiceTime - Hour, ServiceTime + Hour);
    }

    [Fact]
    public void Cached_records_are_sent_every_minute_until_they_are_accepted()
    {
        Answer("/test/pc", """{"status":500}""");
        using var client = NewClient();
        client.Report(Event("kept"));
        StepUntil(() => File.Exists(CacheFile));
        // The file exists and nothing was posted, so Report only stores; the next minute sends.
        Assert.Empty(Posts);
        _clock.Pass();
        // The refusal must leave the file in place, which is why "kept" is sent a second time and
        // appears twice at the end.
        StepUntilLogged("post error, status:500");

        Answer("/test/pc", """{"status":200}""");
        _clock.Pass();
        StepUntil(() => !File.Exists(CacheFile));
        Assert.Equal(["kept", "kept"], Sent.Select(ActionOf));
    }

    [Fact]
    public void A_full_cache_drops_its_oldest_record()
    {
        // Records "0" to "499" fill the cache. Adding "newest" pushes out "0", which leaves 500
        // records from "1" to "newest".
        SafeFile.WriteAllText(CacheFile, new JArray(Enumerable.Range(0, 500).Select(number => Event($"{number}").ToHashtable())).ToString());
        using var client = NewClient();
        client.Report(Event("newest"));
        client.ReportAllCacheFileDatas();
        StepUntil(() => Posts.Length > 0);
        var actions = Sent.Select(ActionOf).ToArray();
        Assert.Equal((500, "1", "newest"), (actions.Length, actions[0], actions[^1]));
    }

    [Fact]
    public void A_damaged_cache_is_logged_and_replaced()
    {
        // This is valid JSON but an object, where the cache should hold an array as in the test
        // above.
        SafeFile.WriteAllText(CacheFile, "{}");
        using var client = NewClient();
        client.ReportAllCacheFileDatas();
        StepUntilLogged("send all cache file datas exception, mAppKey:app");
        client.Report(Event("fresh"));
        client.ReportAllCacheFileDatas();
        StepUntil(() => Posts.Length > 0);
        Assert.Equal(["fresh"], Sent.Select(ActionOf));
    }

    [Fact]
    public void The_latest_heartbeat_is_sent_every_minute()
    {
        using var client = NewClient();
        client.StartHeartBeat(Event("first"));
        client.StartHeartBeat(Event("second"));
        // Each StartHeartBeat sends at once, which makes two posts. The second call also replaces
        // the first event, so the minute adds one post and not two.
        StepUntil(() => Posts.Length == 2);
        _clock.Pass();
        StepUntil(() => Posts.Length == 3);
        Assert.Equal(["first", "second", "second"], Sent.Select(ActionOf));
    }

    [Fact]
    public void A_service_that_never_answers_holds_up_neither_the_game_nor_its_end()
    {
        // The system completes the connection, but nobody accepts it or replies, so the request
        // stays open.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        var client = new Brightline($"http://{silent.LocalEndpoint}", "app", "secret", null);
        client.ReportImmediately(Event("lost"));
        client.ReportAllCacheFileDatas();
        // Waits until a connection has come in, so that Dispose meets a request under way and not
        // one still to be made.
        StepUntil(silent.Pending);
        client.Dispose();

        // Code still waiting for the request would log its failure now.
        Debug.Update();
        App.Step(0.01f);
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_maker_gets_reports_of_checkpoints_and_the_publisher_of_roles()
    {
        Begin(PCReleaseChannelType.Steam);
        (GlobalConfig.Instance.LoginInfo.AccName, GlobalConfig.Instance.LoginInfo.Level) = ("ash", "9");
        // The parameter is JSON inside a string. Its step is kept, but its uid "other" gives way
        // to the account name "ash".
        Bridge.brightlineEventWithAction("""{"action":"checkpoint","parameter":"{\"step\":\"5\",\"uid\":\"other\"}"}""");
        BrightlineManager.Instance.BrightlineReportKestrelSDKEvent(BrightlineKestrelSDKEvent.HeartBeat);
        BrightlineManager.Instance.BrightlineReportKestrelSDKEvent(BrightlineKestrelSDKEvent.ExitGame);
        // No step lies between the exit report and this check, so event 4 must have arrived by the
        // time the call returns.
        Assert.Contains(Sent, envelope => (int?)DataOf(envelope)["event"] == 4);
        StepUntil(() => Posts.Length == 4);

        // A missing member joins as empty text, hence the runs of spaces in the expected lines.
        // They are sorted because the order of arrival is not fixed.
        string[] members = ["action", "step", "event", "role_level", "uid", "appid", "gn"];
        Assert.Equal(
            ["kestrelsdk event event  4 9 0 123 ", "kestrelsdk event event  5 9 0 123 ",
                "kestrelsdk startup     0 123 ", "pelora event checkpoint 5   ash 123 vrel"],
            Sent.Select(sent => $"{sent["who"]} {sent["what"]} {string.Join(' ', members.Select(name => DataOf(sent)[name]))}")
                .Order(StringComparer.Ordinal));
    }

    private static BrightlineEventBuilder Event(string action) => new() { action = action };

    private static JToken DataOf(JToken envelope) => envelope["context"]!["data"]!;

    private static string? ActionOf(JToken envelope) => (string?)DataOf(envelope)["action"];

    private static string Unpack(string body) =>
        new StreamReader(new ZLibStream(new MemoryStream(Convert.FromBase64String(body)), CompressionMode.Decompress)).ReadToEnd();

    private Brightline NewClient() => new(Pc.Reporting.TestAddress, "app", "secret", new JObject { ["c"] = "global", ["sc"] = "global" }, _clock);

    /// <summary>A clock that moves by whole minutes.</summary>
    private sealed class Minutes : TimeProvider
    {
        private long _seconds;

        /// <summary>
        /// One tick is one second, so the 60 that Pass adds make a minute.
        /// </summary>
        public override long TimestampFrequency => 1;

        public override long GetTimestamp() => Interlocked.Read(ref _seconds);

        public void Pass() => Interlocked.Add(ref _seconds, 60);
    }
}
