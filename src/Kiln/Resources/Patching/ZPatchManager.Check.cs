using System.Collections;
using System.Globalization;
using Hearth;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json.Linq;
using zr;

namespace zpatch;

/// <summary>Asks the update service what there is.</summary>
public sealed partial class ZPatchManager
{
    /// <summary>Kinds of resources, as the update service counts them.</summary>
    internal const int PackListKind = 3, BundleListKind = 4;

    /// <summary>Characters of a strange reply that the player sees.</summary>
    private const int LongestExcerpt = 40;

    /// <summary>Bytes of the service's reply and of the pack list, and of the bundle list.</summary>
    internal const int LongestReply = 16 << 20, LongestBundleList = 256 << 20;

    private string _updateCheckUrl = "";

    /// <summary>Folder of the bundles on the server, and that of the packs.</summary>
    private string _serverUrl = "";
    private string _packServerUrl = "";

    /// <summary>Of the bundle list on this device; 0 for none.</summary>
    public int LocalVersion { get; private set; }

    /// <summary>Of the list that the server has named last.</summary>
    public int ServerVersion { get; private set; }

    /// <summary>By kind of resource, 1 to 4.</summary>
    public Dictionary<int, int> LatestVersionInfo { get; set; } = [];

    /// <param name="url">With the beginning of its query.</param>
    public void SetUpdateCheckUrl(string url) => _updateCheckUrl = url;

    /// <summary>Bundles come from another server.</summary>
    public void OverrideServerUrl(string url) => _serverUrl = url;

    /// <summary>Finds out what there is. Afterwards the patcher is ready, or the progress tells an error.</summary>
    public IEnumerator Init(PatchProgress progress)
    {
        if (State != EPatchState.None)
        {
            GameDebug.LogError("Can't Prepare for patch! mState == " + State);
            yield break;
        }
        // A failed try may have planned downloads from an older pack list.
        _requests.Clear();
        _contexts.Clear();
        State = EPatchState.Preparing;
        progress.Error = "";
        progress.LacksSpace = false;
        yield return StartRoutine(InitRoutine(progress));
        // Lists that nobody expected end it in its middle.
        if (State == EPatchState.Preparing)
            Fail(progress, Texts?.ReadResConfigFailedAsesetBundleNull);
    }

    public IEnumerator InitRoutine(PatchProgress progress)
    {
        if (!TryMakeFolder(progress))
            yield break;
        if (!IsBinPatch)
            yield return LoadLocalVersionRoutine(progress);
        yield return GetServerVersionRoutine(progress);
        if (!progress.HasError && !IsBinPatch)
            yield return Load0PakRoutine(progress);
        if (!progress.HasError)
            State = EPatchState.Ready;
    }

    public IEnumerator GetServerVersionRoutine(PatchProgress progress)
    {
        progress.BeginStep(Texts?.GetServerVersion, 3);
        var url = CommonTools.ConvertUrlToHttps(
            $"{_updateCheckUrl}&res_v=0&res_v=0&server_id={GrayServerManager.Instance.GetLoginServer()}");
        using var request = Ask(url, LongestReply);
        yield return request;
        if (request.Error is { } error)
        {
            Fail(progress, Texts?.GetServerVersionFailed, error);
            yield break;
        }

        progress.Current++;
        if (ReadReply(request.Text, progress) is not { } offers)
            yield break;
        progress.Current++;
        foreach (var offer in offers)
        {
            if (!TryRead(offer, out var kind, out var version))
                continue;
            LatestVersionInfo[kind] = version;
            if (kind is PackListKind or BundleListKind)
                ServerVersion = version;
            if (kind == PackListKind)
                yield return TakePackOffer(offer, progress);
            if (kind == BundleListKind)
            {
                yield return TakeBundleOffer(offer, progress);
                yield break;
            }
        }
        if (!progress.HasError)
            Fail(progress, Texts?.GetServerVersionFailedNotReturnRes4, url);
    }

    /// <summary>For development: takes the bundles that lie beside the project.</summary>
    public IEnumerator GetLocalServerVersionRoutine(PatchProgress progress)
    {
        progress.BeginStep(Texts?.GetBundleInfo, 3);
        ServerVersion = 0;
        LatestVersionInfo.Clear();
        var folder = Application.Folders.Data[..^"/Hearth".Length] + "/Bundles/Win";
        _serverUrl = "file://" + folder;
        progress.Current = 2;
        var md5 = CalcMd5(folder + "/0.pak");
        if (md5 != CalcMd5(Folder + "/0.pak"))
            yield return Update0PakRoutine(progress, _serverUrl + "/0.pak", md5);
        progress.Current++;
    }

    private bool TryMakeFolder(PatchProgress progress)
    {
        try
        {
            Directory.CreateDirectory(Folder + "/tmp");
            return true;
        }
        catch (Exception failure)
        {
            FailToWrite(progress, Texts?.WriteResConfigFailed, failure);
            return false;
        }
    }

    /// <summary>The list of offers in the reply; none when it is not what it should be.</summary>
    private JArray? ReadReply(string text, PatchProgress progress)
    {
        var answer = JsonText.Parse(Decipher(text));
        if (text.Length == 0)
            Fail(progress, Texts?.GetServerVersionFailed, Texts?.ServerReturnNull ?? "");
        else if (answer is not JObject reply)
            Fail(progress, Texts?.GetServerVersionFailed,
                answer is null ? text[..Math.Min(text.Length, LongestExcerpt)] : "Json Decode Unknown Error");
        else if (reply["result"] is not { } result)
            Fail(progress, Texts?.GetServerVersionFailed, Texts?.JsonResultNotFoundError ?? "");
        else if (ReadResult(result) is var code and not 1)
            Fail(progress, Texts?.GetServerVersionFailedJsonResultZero, code);
        else if (reply["args"] is not JObject args || args["update_cfg"] is not JArray offers || offers.Any(static offer => offer is not JObject))
            Fail(progress, Texts?.GetServerVersionFailed, Texts?.JsonArgsNotFoundError ?? "");
        else
            return offers;
        return null;
    }

    /// <summary>The service's reply in plain text; empty when it is none of its own.</summary>
    internal static string Decipher(string reply) => AssemblyBridge.Instance.ComponentEmployer is { } game && game.IsUserEncryptUrl()
        ? game.AESDecode(reply, Const.CS_URL_KEY, Const.CS_URL_IV)
        : reply;

    /// <summary>1 for success.</summary>
    internal static int ReadResult(JToken result) => result.Type is JTokenType.Integer or JTokenType.Float ? (int)(double)result : 0;

    /// <returns>False for a kind that this client does not know.</returns>
    internal static bool TryRead(JToken offer, out int kind, out int version)
    {
        kind = Text(offer, "type") switch { "res1" => 1, "res2" => 2, "res3" => PackListKind, "res4" => BundleListKind, _ => 0 };
        _ = int.TryParse(Text(offer, "ver"), CultureInfo.InvariantCulture, out version);
        return kind != 0;
    }

    private static string? Text(JToken offer, string member) =>
        (offer as JObject)?[member] is { Type: JTokenType.String } text ? (string?)text : null;

    private IEnumerator TakePackOffer(JToken offer, PatchProgress progress)
    {
        if (!TryReadFile(offer, progress, out var url, out var md5))
            yield break;
        _packServerUrl = FolderOf(url);
        yield return UpdateBinConfigRoutine(progress, url, md5);
        yield return LoadBinConfigRoutine(progress);
    }

    private IEnumerator TakeBundleOffer(JToken offer, PatchProgress progress)
    {
        if (IsBinPatch || !TryReadFile(offer, progress, out var url, out var md5))
            yield break;
        _serverUrl = FolderOf(url);
        if (LocalVersion < ServerVersion)
            yield return Update0PakRoutine(progress, url, md5);
    }

    private bool TryReadFile(JToken offer, PatchProgress progress, out string url, out string md5)
    {
        (url, md5) = (Text(offer, "url") ?? "", (Text(offer, "md5") ?? "").ToLowerInvariant());
        if (md5.Length > 0 && url.Contains('/'))
            return true;
        Fail(progress, Texts?.GetServerVersionFailed, $"{Text(offer, "type")} names no file");
        return false;
    }

    internal static WebRequest Ask(string url, int longestReply) =>
        WebRequest.Get(url, longestReply, KilnSettings.Current.Session.DownloadSilenceSeconds);

    private static string FolderOf(string url) => CommonTools.ConvertUrlToHttps(url[..url.LastIndexOf('/')]);

    /// <summary>Tells the player, in a language without texts at least the bare reason.</summary>
    private void Fail(PatchProgress progress, string? text, params object[] details)
    {
        State = EPatchState.None;
        progress.Error = string.IsNullOrEmpty(text) ? $"Error: {string.Join(", ", details)}" : string.Format(text, details);
    }

    private void FailToWrite(PatchProgress progress, string? text, Exception failure)
    {
        progress.LacksSpace = FullDisk.Caused(failure);
        Fail(progress, text, failure.Message);
    }
}
