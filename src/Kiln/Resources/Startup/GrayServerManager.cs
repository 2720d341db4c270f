using System.Buffers.Binary;
using System.Collections;
using Hearth;
using Kiln;
using Kiln.Protocol;
using zpatch;
using zr;

/// <summary>Remembers the server of the last login, which may have newer resources than the others.</summary>
[ScriptVisible]
public sealed class GrayServerManager
{
    private const int Retries = 3;

    private static GrayServerManager? _instance;

    /// <summary>Path of the file with the server's id in four bytes.</summary>
    private readonly string _recordFile = Const.persistentDataPath + "/login.data";
    private int _loginServer;
    private string _updateCheckUrl = "";

    static GrayServerManager() => Singletons.Register(() => _instance = null);

    public static GrayServerManager Instance => _instance ??= new GrayServerManager();

    /// <summary>Resource versions expected by the last checked server, by kind; empty during the check.</summary>
    public Dictionary<int, int> UpdateInfo { get; } = [];

    /// <summary>The last check has ended without a usable answer.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Id of the last login's server; 0 before the first login.</summary>
    public int GetLoginServer() => _loginServer != 0 ? _loginServer : ReadLoginInfo();

    public void RecordLoginServer(int serverId)
    {
        if (serverId != 0)
            WriteLoginInfo(serverId);
    }

    public bool IsSupportGrayServer() => KilnSettings.Current.Platform.StagedServers;

    /// <param name="url">Includes the start of its query.</param>
    public void SetUpdateURL(string url) => _updateCheckUrl = url;

    /// <summary>Asks a server which resources it expects, and gives up after some attempts.</summary>
    public IEnumerator CheckUpdate(int serverID)
    {
        UpdateInfo.Clear();
        HasFailed = false;
        var url = CommonTools.ConvertUrlToHttps($"{_updateCheckUrl}&res_v=0&res_v=0&server_id={serverID}");
        for (var tries = 0; tries <= Retries; tries++)
        {
            if (tries > 0)
                yield return new WaitForSeconds(RetryDelay.After(tries));
            using var request = ZPatchManager.Ask(url, ZPatchManager.LongestReply);
            yield return request;
            var reason = request.Error ?? TakeUpdateInfo(UpdateReply.Read(request.Text));
            if (reason.Length == 0)
                yield break;
            GameDebug.LogError($"GrayServerManager checkupdate error: {reason}");
        }
        HasFailed = true;
    }

    /// <returns>Description of the problem; empty if all is well.</returns>
    private string TakeUpdateInfo(UpdateReply reply)
    {
        // The pack list says nothing about the resources that the game needs.
        foreach (var offer in reply.Offers)
        {
            if (offer is { Kind: > 0 and not UpdateOffer.Packs })
                UpdateInfo[offer.Kind] = offer.Version;
        }

        return reply.Problem switch
        {
            UpdateReply.Fault.None => "",
            UpdateReply.Fault.Empty => "updateinfo is empty",
            UpdateReply.Fault.NoJson or UpdateReply.Fault.NoObject => "can not decode json",
            UpdateReply.Fault.NoResult => "can not find result node",
            UpdateReply.Fault.Refused => "result is not succc",
            _ => "can not find args node",
        };
    }

    private int ReadLoginInfo()
    {
        try
        {
            if (File.Exists(_recordFile))
                _loginServer = BinaryPrimitives.ReadInt32LittleEndian(File.ReadAllBytes(_recordFile));
        }
        catch (Exception e)
        {
            GameDebug.LogError("ReadLoginInfo error:" + e.Message);
        }

        return _loginServer;
    }

    private void WriteLoginInfo(int serverId)
    {
        try
        {
            var record = new byte[sizeof(int)];
            BinaryPrimitives.WriteInt32LittleEndian(record, serverId);
            SafeFile.WriteAllBytes(_recordFile, record);
            _loginServer = serverId;
        }
        catch (Exception e)
        {
            GameDebug.LogError("WriteLoginInfo error:" + e.Message);
        }
    }
}
