using Kiln;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>Identifies the game to the publisher, as the channel's file says, and holds the logged-in account.</summary>
public class SDKConfig
{
    /// <summary>Base address of the publisher's service, ending with a slash.</summary>
    public string Host = "";

    /// <summary>Signs the requests; never logged.</summary>
    public string AppKey = "";
    public int AppId;

    /// <summary>The publisher's number of the channel.</summary>
    public string Gcid = "";
    public string SubChannel = "";
    public string ExtChannel = "";

    public long UserId;
    public string ChannelUserId = "";

    /// <summary>Proves the login; never logged.</summary>
    public string Token = "";

    public string Pt = "pc";
    public string Version = "1.0.0";
    public string Platform = "pc";
    public string OS = "3";
    public string Pkg = "";
    public string OrderID = "";
    public string VerifyEnvironment = "production";

    /// <param name="filePath">A file that holds a JSON object.</param>
    /// <param name="key">The member of the object that describes this channel.</param>
    public SDKConfig(string filePath, string key) => InitWithFile(filePath, key);

    /// <summary>Values read before a failure are kept.</summary>
    protected virtual void InitWithFile(string filePath, string key)
    {
        try
        {
            if (JsonText.ParseObject(File.ReadAllText(filePath))?[key] is not JObject channel)
                throw new InvalidDataException($"{filePath} has no object \"{key}\"");
            Host = channel.Text("Host");
            AppKey = channel.Text("AppKey");
            AppId = (int?)channel["AppId"] ?? 0;
            Gcid = channel.Text("Gcid");
            SubChannel = channel.Text("SubChannel");
            ExtChannel = channel.Text("ExtChannel");
        }
        catch (Exception failure)
        {
            Debug.LogError("Init kestrel_qq_game_sdk_config error, " + failure.Message);
        }
    }
}
