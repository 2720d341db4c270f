using System.Net.NetworkInformation;
using Hearth;
using Kiln.Protocol;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kiln;

/// <summary>Prepares code that is slow on first use, alongside the first frames.</summary>
public static class WarmUp
{
    public static void Start() => CodeWarmer.Start(typeof(WarmUp).Assembly, Rehearse);

    /// <summary>Uses the libraries that the start's longest steps need. Runs on another thread, so it must not touch the game's state.</summary>
    private static void Rehearse()
    {
        var json = JsonConvert.SerializeObject(new { text = "", number = 1, list = new[] { "" } });
        _ = JObject.Parse(json).ToString(Formatting.None);
        _ = JsonConvert.DeserializeObject<Sample>(json);
        _ = ProtocolSchema.Parse("enum Kind { Plain = 0; } message Thing { optional uint32 id = 1; repeated Thing parts = 2; }");
        try
        {
            _ = NetworkInterface.GetAllNetworkInterfaces();
        }
        catch (NetworkInformationException)
        {
            // The game will meet the same failure itself.
        }
    }

    private sealed class Sample
    {
        public string Text { get; set; } = "";
        public int Number { get; set; }
        public List<string> List { get; set; } = [];
    }
}
