using Hearth;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>Sends reports to the publisher's analytics under one name. Only the synchronous report waits for the service.</summary>
public sealed class Brightline : IDisposable
{
    private readonly BrightlineImpl _worker;

    /// <param name="host">Base address, without a slash at the end.</param>
    /// <param name="appKey">Name of the sender.</param>
    /// <param name="appSec">Signs the reports; never logged.</param>
    /// <param name="globalParams">Members added to every record that lacks them.</param>
    /// <param name="clock">Measures the time until the cache file and the heartbeat are sent again.</param>
    public Brightline(string host, string appKey, string appSec, JObject? globalParams, TimeProvider? clock = null)
    {
        var cacheFile = $"{Application.Folders.Persistent}/Brightline/Cache_{appKey}.json";
        _worker = new BrightlineImpl(host, appKey, appSec, DeviceInfoUtil.ToHashtable(), globalParams, cacheFile, clock ?? TimeProvider.System);
        _worker.Start();
    }

    /// <summary>Writes the record to the cache file, from which it goes to the service within a minute.</summary>
    public void Report(BrightlineBuilder builder) => _worker.Cache(builder);

    public void ReportImmediately(BrightlineBuilder builder) => _worker.SendSoon(builder);

    /// <summary>Blocks until the service has answered or the request has failed.</summary>
    public void ReportImmediatelySync(BrightlineBuilder builder) => _worker.SendNow(builder);

    public void ReportAllCacheFileDatas() => _worker.RequestFlush();

    /// <summary>Sends the record at once and then every minute, in place of an earlier heartbeat.</summary>
    public void StartHeartBeat(BrightlineBuilder builder)
    {
        _worker.HeartBeat = builder.Clone();
        ReportImmediately(builder);
    }

    public void Dispose() => _worker.Dispose();
}
