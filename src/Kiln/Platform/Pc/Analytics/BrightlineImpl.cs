using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>The thread behind a <see cref="Brightline"/>: keeps the cache file, signs and sends, and follows the service's clock.</summary>
public sealed class BrightlineImpl(
    string host, string appKey, string appSec, JObject device, JObject? globalParams, string cacheFile, TimeProvider clock) : IDisposable
{
    private const int Accepted = 200;

    /// <summary>Short, because a test's clock does not wake the thread.</summary>
    private const int LongestPauseMilliseconds = 100;

    /// <summary>Limit of the records in the cache file; beyond it, the oldest are dropped.</summary>
    private const int MostCached = 500;

    private static readonly TimeSpan _tick = TimeSpan.FromMinutes(1);

    /// <summary>Guards the queues of records.</summary>
    private readonly Lock _lock = new();
    private readonly Queue<BrightlineBuilder> _toCache = [];
    private readonly Queue<BrightlineBuilder> _toSend = [];
    private readonly CancellationTokenSource _stop = new();
    private readonly AutoResetEvent _wake = new(initialState: false);
    private Thread? _thread;
    private long _lastTick;
    private bool _isFlushWanted;
    private volatile BrightlineBuilder? _heartBeat;

    /// <summary>Milliseconds that this machine's clock is ahead of the service's.</summary>
    private long _offset;

    /// <summary>The record of which a copy is sent every minute.</summary>
    internal BrightlineBuilder? HeartBeat { set => _heartBeat = value; }

    private static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    private long Offset => Interlocked.Read(ref _offset);

    /// <summary>The thread never keeps the program from ending.</summary>
    public void Start()
    {
        _lastTick = clock.GetTimestamp();
        if (_thread is not null)
            return;
        _thread = new Thread(Work) { IsBackground = true, Name = "reports of " + appKey };
        _thread.Start();
    }

    /// <summary>Unix milliseconds on the service's clock.</summary>
    public long GetTimestampMillis() => Now - Offset;

    public void Log(string text, bool isThread) => Debug.Log($"BrightlineImpl, mAppKey:{appKey}, {text}", isThread);

    /// <summary>Ends the thread, and cancels what is being sent.</summary>
    public void Dispose()
    {
        _stop.Cancel();
        _wake.Set();
        _thread?.Join();
    }

    internal void Cache(BrightlineBuilder builder) => Put(_toCache, builder);

    internal void SendSoon(BrightlineBuilder builder) => Put(_toSend, builder);

    internal void SendNow(BrightlineBuilder builder)
    {
        builder.ResetTime(Offset);
        Send(Envelope(builder.ToHashtable()));
    }

    internal void RequestFlush()
    {
        Volatile.Write(ref _isFlushWanted, true);
        _wake.Set();
    }

    private void Put(Queue<BrightlineBuilder> queue, BrightlineBuilder builder)
    {
        lock (_lock)
        {
            builder.ResetTime(Offset);
            queue.Enqueue(builder);
        }
        _wake.Set();
    }

    private BrightlineBuilder? Take(Queue<BrightlineBuilder> queue)
    {
        lock (_lock)
            return queue.TryDequeue(out var builder) ? builder : null;
    }

    private void Work()
    {
        Guarded("", AskForTime);
        var pass = Pass;
        while (!_stop.IsCancellationRequested)
        {
            Guarded("", pass);
            _wake.WaitOne(LongestPauseMilliseconds);
        }
    }

    /// <summary>A flush includes everything reported before the request.</summary>
    private void Pass()
    {
        var isFlushWanted = Interlocked.Exchange(ref _isFlushWanted, false);
        while (Take(_toCache) is { } cached)
            Guarded("sadd to cache file ", () => AddToCacheFile(cached));
        if (isFlushWanted)
            Guarded("send all cache file datas ", Flush);
        while (Take(_toSend) is { } urgent)
            Send(Envelope(urgent.ToHashtable()));
        if (clock.GetElapsedTime(_lastTick) < _tick)
            return;

        _lastTick = clock.GetTimestamp();
        RequestFlush();
        if (_heartBeat is { } beat)
            SendSoon(beat.Clone());
    }

    private void Guarded(string doing, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            Debug.LogError($"BrightlineImpl thread {doing}exception, mAppKey:{appKey}, msg:{failure.Message}", isThread: true);
        }
    }

    /// <summary>Asks for the service's time, and corrects the time of records that were reported meanwhile.</summary>
    private void AskForTime()
    {
        var reply = JsonText.ParseObject(NetTools.HttpGetRequest(host, _stop.Token));
        lock (_lock)
        {
            if (!FollowClock(reply) && !_stop.IsCancellationRequested)
                Debug.LogError("Brightline error, can not get server timestamp!!!");
            foreach (var early in _toCache.Concat(_toSend))
                early.time -= Offset;
        }
    }

    private bool FollowClock(JObject? reply)
    {
        if (reply?.Long("timestamp") is not (> 0 and var timestamp))
            return false;
        Interlocked.Exchange(ref _offset, Now - timestamp);
        return true;
    }

    /// <summary>A damaged file is replaced.</summary>
    private void AddToCacheFile(BrightlineBuilder builder)
    {
        var records = (File.Exists(cacheFile) ? JsonText.ParseArray(File.ReadAllText(cacheFile)) : null) ?? [];
        records.Add(builder.ToHashtable());
        SafeFile.WriteAllText(cacheFile, new JArray(records.TakeLast(MostCached)).ToString(Formatting.None));
    }

    /// <summary>Sends the cache file, which stays until the service has accepted it.</summary>
    private void Flush()
    {
        if (!File.Exists(cacheFile))
            return;

        var text = File.ReadAllText(cacheFile);
        var records = text.Length == 0 ? [] : JsonText.ParseArray(text) ?? throw new InvalidDataException("the cache file is not a list");
        var envelopes = new JArray(records.OfType<JObject>().Select(Envelope));
        if (envelopes.Count == 0 || Send(envelopes))
            File.Delete(cacheFile);
    }

    private JObject Envelope(JObject record)
    {
        var data = new JObject(record);
        data.Remove("what");
        foreach (var (key, value) in globalParams ?? [])
            data.TryAdd(key, value);
        return new JObject
        {
            ["when"] = GetTimestampMillis(),
            ["who"] = appKey,
            ["platform"] = "pc",
            ["what"] = record["what"],
            ["context"] = new JObject { ["computer"] = device.DeepClone(), ["data"] = data },
        };
    }

    /// <returns>Whether the service has accepted the records.</returns>
    private bool Send(JToken envelopes)
    {
        var json = envelopes.ToString(Formatting.None);
        var sign = CommonTools.GetMD5(CommonTools.GetMD5(json) + appSec);
        var body = Convert.ToBase64String(CommonTools.DeflateCompressString(json));
        if (JsonText.ParseObject(NetTools.HttpPostRequest($"{host}/pc?sign={sign}&c=1", body, _stop.Token)) is not { } reply)
            return false;

        FollowClock(reply);
        var status = reply.Int("status");
        if (status != Accepted)
            Debug.LogError("BrightlineImpl post error, status:" + status);
        return status == Accepted;
    }
}
