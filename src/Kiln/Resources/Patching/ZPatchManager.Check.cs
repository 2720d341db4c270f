using System.Collections;
using Hearth;
using Kiln.Protocol;

namespace zpatch;

/// <summary>Checks with the update service which resources there are.</summary>
public sealed partial class ZPatchManager
{
    /// <summary>Number of characters of an unexpected reply that are shown to the player.</summary>
    private const int LongestExcerpt = 40;

    /// <summary>Limits in bytes: for the service's reply and the pack list, and for the bundle list.</summary>
    internal const int LongestReply = 16 << 20, LongestBundleList = 256 << 20;

    private string _updateCheckUrl = "";

    /// <summary>Addresses of the server's folders for bundles and for packs.</summary>
    private string _serverUrl = "";
    private string _packServerUrl = "";

    /// <summary>Version of the bundle list that this device had before the check; 0 if there was none.</summary>
    public int LocalVersion { get; private set; }

    /// <summary>Version of the list last named by the server.</summary>
    public int ServerVersion { get; private set; }

    /// <summary>Versions by kind of resource, 1 to 4.</summary>
    public Dictionary<int, int> LatestVersionInfo { get; set; } = [];

    /// <param name="url">Includes the start of its query.</param>
    public void SetUpdateCheckUrl(string url) => _updateCheckUrl = url;

    /// <summary>Loads bundles from another server.</summary>
    public void OverrideServerUrl(string url) => _serverUrl = url;

    /// <summary>Checks for updates. Afterwards the patcher is ready, or the progress contains an error.</summary>
    public IEnumerator Init(PatchProgress progress)
    {
        if (State != EPatchState.None)
        {
            GameDebug.LogError("Can't Prepare for patch! mState == " + State);
            yield break;
        }
        // A failed attempt may have planned downloads from an older pack list.
        _requests.Clear();
        _contexts.Clear();
        State = EPatchState.Preparing;
        progress.Error = "";
        progress.LacksSpace = false;
        yield return StartRoutine(InitRoutine(progress));
        // Unexpected lists end the check halfway.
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
        var reply = UpdateReply.Read(request.Text);
        if (reply.Problem != UpdateReply.Fault.None || reply.Offers.Contains(null))
        {
            FailToRead(reply, request.Text, progress);
            yield break;
        }

        progress.Current++;
        foreach (var offer in reply.Offers)
        {
            if (offer is not { Kind: > 0 })
                continue;
            LatestVersionInfo[offer.Kind] = offer.Version;
            if (offer.Kind is UpdateOffer.Packs or UpdateOffer.Bundles)
                ServerVersion = offer.Version;
            if (offer.Kind == UpdateOffer.Packs)
                yield return TakePackOffer(offer, progress);
            if (offer.Kind == UpdateOffer.Bundles)
            {
                yield return TakeBundleOffer(offer, progress);
                yield break;
            }
        }
        if (!progress.HasError)
            Fail(progress, Texts?.GetServerVersionFailedNotReturnRes4, url);
    }

    /// <summary>For development: uses the bundles next to the project.</summary>
    public IEnumerator GetLocalServerVersionRoutine(PatchProgress progress)
    {
        progress.BeginStep(Texts?.GetBundleInfo, 3);
        ServerVersion = 0;
        LatestVersionInfo.Clear();
        var folder = Application.Folders.Data[..^"/Hearth".Length] + "/Bundles/Win";
        _serverUrl = "file://" + folder;
        progress.Current = 2;
        var md5 = DigestOf(folder + "/0.pak");
        if (md5 != DigestOf(Folder + "/0.pak"))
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

    /// <summary>Ends the check with an error about an invalid reply.</summary>
    private void FailToRead(UpdateReply reply, string text, PatchProgress progress)
    {
        if (reply.Problem == UpdateReply.Fault.Refused)
        {
            Fail(progress, Texts?.GetServerVersionFailedJsonResultZero, reply.Result);
            return;
        }

        Fail(progress, Texts?.GetServerVersionFailed, reply.Problem switch
        {
            UpdateReply.Fault.Empty => Texts?.ServerReturnNull ?? "",
            UpdateReply.Fault.NoJson => text[..Math.Min(text.Length, LongestExcerpt)],
            UpdateReply.Fault.NoObject => "Json Decode Unknown Error",
            UpdateReply.Fault.NoResult => Texts?.JsonResultNotFoundError ?? "",
            _ => Texts?.JsonArgsNotFoundError ?? "",
        });
    }

    private IEnumerator TakePackOffer(UpdateOffer offer, PatchProgress progress)
    {
        if (!NamesFile(offer, progress))
            yield break;
        _packServerUrl = FolderOf(offer.Url);
        yield return UpdateBinConfigRoutine(progress, offer.Url, offer.Md5);
        yield return LoadBinConfigRoutine(progress);
    }

    private IEnumerator TakeBundleOffer(UpdateOffer offer, PatchProgress progress)
    {
        if (IsBinPatch || !NamesFile(offer, progress))
            yield break;
        _serverUrl = FolderOf(offer.Url);
        // A world that is packed on another machine counts its versions anew, so a lower or equal one may be the newer list.
        if (LocalVersion != ServerVersion || DigestOf(BundleList) != offer.Md5)
            yield return Update0PakRoutine(progress, offer.Url, offer.Md5);
    }

    private bool NamesFile(UpdateOffer offer, PatchProgress progress)
    {
        if (offer.Md5.Length > 0 && offer.Url.Contains('/'))
            return true;
        Fail(progress, Texts?.GetServerVersionFailed, $"res{offer.Kind} names no file");
        return false;
    }

    internal static WebRequest Ask(string url, int longestReply) =>
        WebRequest.Get(url, longestReply, KilnSettings.Current.Session.DownloadSilenceSeconds);

    private static string FolderOf(string url) => CommonTools.ConvertUrlToHttps(url[..url.LastIndexOf('/')]);

    /// <summary>Ends the check with an error for the player, which consists only of details if the language has no texts.</summary>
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
