using Newtonsoft.Json;

namespace zr;

/// <summary>Reports milestones to the analytics of the publisher SDK.</summary>
public static partial class BuriedPointHelper
{
    /// <summary>Only one region reports these.</summary>
    public static void ReportQrtAppsflyerEvnet(string eventName, string argKey, object argValue)
    {
        if (Const.Region != RegionType.SEASIA)
            return;

        PQOSManager.getOSBridge().doAction2SDK(JsonConvert.SerializeObject(new
        {
            action = "reportEvent",
            parameter = new { action = eventName, extmap = new Dictionary<string, object> { [argKey] = argValue } },
        }));
    }
}
