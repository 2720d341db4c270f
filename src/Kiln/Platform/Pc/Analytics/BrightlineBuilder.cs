using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>One record for the reporting service. Once reported, it belongs to the reporting thread.</summary>
public class BrightlineBuilder
{
    /// <summary>Kind of the record.</summary>
    public string what = "";

    /// <summary>Unix milliseconds on the service's clock.</summary>
    public long time;

    /// <summary>Further members; null until one is added.</summary>
    public JObject? extend;

    public void PutExtend(string key, JToken? value) => (extend ??= [])[key] = value;

    /// <param name="offset">Milliseconds that this machine's clock is ahead of the service's.</param>
    public void ResetTime(long offset) => time = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() - offset;

    public override string ToString() => ToHashtable().ToString(Formatting.None);

    public virtual void Merge(BrightlineBuilder other)
    {
        foreach (var (key, value) in other.extend ?? [])
            PutExtend(key, value);
    }

    /// <summary>Copies kind and members, but not the time.</summary>
    public virtual BrightlineBuilder Clone()
    {
        var copy = (BrightlineBuilder)MemberwiseClone();
        (copy.time, copy.extend) = (0, null);
        copy.Merge(this);
        return copy;
    }

    public virtual JObject ToHashtable()
    {
        var table = new JObject { ["what"] = what, ["time"] = time };
        foreach (var (key, value) in extend ?? [])
            table[key] = value;
        return table;
    }
}

/// <summary>Reports an event.</summary>
public class BrightlineEventBuilder : BrightlineBuilder
{
    public string action = "";

    public BrightlineEventBuilder() => what = "event";

    public override JObject ToHashtable() => new(base.ToHashtable()) { ["action"] = action };
}

/// <summary>Reports an account's login.</summary>
public class BrightlineLoginBuilder : BrightlineBuilder
{
    /// <summary>When the account was made.</summary>
    public long rtime;

    /// <summary>1 at the account's first login.</summary>
    public int new_;

    /// <summary>How the account logged in.</summary>
    public int lway;

    public BrightlineLoginBuilder() => what = "login";

    public override JObject ToHashtable() => new(base.ToHashtable()) { ["rtime"] = rtime, ["new"] = new_, ["lway"] = lway };
}

/// <summary>Reports the end of a session, with the common fields only.</summary>
public class BrightlineLogoutBuilder : BrightlineBuilder
{
    public BrightlineLogoutBuilder() => what = "logout";
}

/// <summary>Reports that the player is still playing, with the common fields only.</summary>
public class BrightlineHeartBeatBuilder : BrightlineBuilder
{
    public BrightlineHeartBeatBuilder() => what = "heartbeat";
}

/// <summary>Reports that the program has been started, with the common fields only.</summary>
public class BrightlineStartupBuilder : BrightlineBuilder
{
    public BrightlineStartupBuilder() => what = "startup";
}
