/*
 * Asks the update service for a file list, compares it with the copy on the device and downloads
 * the files that differ. StartUpdateCheck starts a chain in which each routine waits for the next:
 * RequestUpdateInfo, ParseUpdateInfo, DownloadJson, ParseJson, then DownloadOneFile for each
 * missing file. The order matters because the steps share fields: ParseUpdateInfo sets the server
 * folder and the reboot flag, and ParseJson resets the byte counts. Web requests go through Fetch,
 * which ends only when a reply passes its check.
 */
using System.Collections;
using Hearth;
using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using zr;

namespace KilnFirstPass;

/// <summary>One file of a list; its name may include folders.</summary>
public sealed class DownloadFileInfo
{
    public string FileName = "";
    public string FileCRC = "";

    [JsonProperty("FileSizeInBytes")] public long FileSize;
}

/// <summary>Keeps one kind of resource up to date using a list of files; an earlier method that the current start-up does not use.</summary>
/// <param name="resType">Kind of resource, numbered as in the update service.</param>
/// <param name="jsonFilePath">Path of the local list of files.</param>
/// <param name="localFilePath">Folder for the files.</param>
public sealed class ResUpdateManager(int resType, string jsonFilePath, string localFilePath)
{
    private const float Megabyte = 1024 * 1024;

    private string _server = "";
    private bool _needsReboot;
    /// <summary>
    /// Set when a file could not be written; ParseJson then keeps the old list and skips the
    /// reboot.
    /// </summary>
    private bool _hasMissedFile;
    /// <summary>
    /// Listed bytes of the files already fetched in this run; with _total it gives the progress
    /// over all files, not just the current one.
    /// </summary>
    private long _here;
    private long _total;

    /// <summary>The list of files, in its form on the server and on this device.</summary>
    private sealed class ListFile
    {
        public int Version { get; set; }

        public List<DownloadFileInfo> FileList { get; set; } = [];
    }

    private static NewInitSceneLoader Screen => NewInitSceneLoader.Instance!;

    public void StartUpdateCheck() => Screen.StartRoutine(RequestUpdateInfo());

    /// <summary>
    /// Adds "&amp;res_v=0" once for each kind above 2: kind 4 gets it twice, kinds up to 2 not at
    /// all.
    /// </summary>
    public string GetUpdateUrl() =>
        PQOSManager.getOSBridge().getUpdateCheckUrl() + string.Concat(Enumerable.Repeat("&res_v=0", Math.Max(resType - 2, 0))) + "&server_id=0";

    /// <summary>Updates the files. After each failed request, the player confirms another attempt.</summary>
    public IEnumerator RequestUpdateInfo()
    {
        Screen.SetProcessText(LocalizeManager.Instance.Localize?.GetServerVersion ?? "");
        Screen.SetProcess(0.25f);
        var reply = "";
        yield return Fetch(GetUpdateUrl(), bytes => bytes.Length > 0, bytes => reply = CommonTool.BytesToUtf8(bytes));
        yield return ParseUpdateInfo(reply);
    }

    public IEnumerator ParseUpdateInfo(string reply)
    {
        var answer = JsonText.ParseObject(reply);
        var args = answer?["args"] as JObject;
        // If several entries have this type, the last one counts.
        var offer = (args?["update_cfg"] as JArray)?.OfType<JObject>().LastOrDefault(entry => (string?)entry["type"] == "res" + resType);
        var (url, md5) = ((string?)offer?["url"] ?? "", ((string?)offer?["targetMd5"] ?? "").ToLowerInvariant());
        // The order of the cases picks the message: a bad result is reported before missing args,
        // and those before a missing address or digest. ToString lets the result be the number 1
        // or the text "1".
        var fault = answer?["result"]?.ToString() switch
        {
            null => "result is null",
            not "1" => "result is invaild",
            _ when args is null => "args is null",
            _ when url.Length == 0 || md5.Length == 0 => "can not get res" + resType,
            _ => "",
        };
        if (fault.Length > 0)
        {
            yield return OnFail("[ResUpdateManager][ParseUpdateInfo]" + fault);
            yield break;
        }
        _needsReboot = (string?)offer!["must"]?.ToString() == "1";
        // Keeps the list's address up to its last slash, since the files are fetched relative to
        // the list's folder. Without a slash, Max prevents a negative length and the result is cut
        // to nothing.
        _server = CommonTools.ConvertUrlToHttps(url[..Math.Max(url.LastIndexOf('/'), 0)]);
        yield return DownloadJson(url, md5);
    }

    public IEnumerator DownloadJson(string url, string md5)
    {
        var list = "";
        // The digest comparison is exact, so md5 must be in the letter case that GetMD5 returns;
        // ParseUpdateInfo passes it in lower case.
        yield return Fetch(
            CommonTools.ConvertUrlToHttps(url), bytes => CommonTool.GetMD5(bytes) == md5, bytes => list = CommonTool.BytesToUtf8(bytes));
        yield return ParseJson(list);
    }

    /// <summary>Downloads new and changed files, and saves the list once all of them have arrived.</summary>
    public IEnumerator ParseJson(string json)
    {
        var wanted = JsonConvert.DeserializeObject<ListFile>(json) ?? new ListFile();
        var here = ReadLocalList();
        var known = (here?.FileList ?? []).Select(static file => (file.FileName, file.FileCRC)).ToHashSet();
        // Without a local list the comparison with null is false, so every listed file is missing.
        // With local version 5, a list of version 5 or lower downloads nothing; version 6
        // downloads the files whose pair of name and CRC is not known, so a changed CRC is enough.
        var missing = here?.Version >= wanted.Version
            ? []
            : wanted.FileList.FindAll(file => !known.Contains((file.FileName, file.FileCRC)));
        (_here, _total, _hasMissedFile) = (0, missing.Sum(static file => file.FileSize), false);
        foreach (var file in missing)
            yield return DownloadOneFile(file.FileName, file.FileCRC, file.FileSize);
        // The old list stays, so that the next start downloads the files that could not be written.
        if (_hasMissedFile)
            yield break;
        WriteLocalList(json);
        if (missing.Count > 0 && _needsReboot)
            PQOSManager.getOSBridge().reboot();
    }

    public IEnumerator DownloadOneFile(string name, string crc, long size)
    {
        // A name that gives no path below the folder is skipped without setting _hasMissedFile, so
        // it does not hold back the new list.
        if (SafePath.Below(localFilePath, name) is not { } path)
        {
            GameDebug.LogError("[ResUpdateManager][DownloadOneFile]the list names a file outside: " + name);
            yield break;
        }
        Screen.SetProcess(0);
        Screen.SetProcessText(zr.TextHelper.DBDownloading);
        // Slashes go out as encoded backslashes: "a/b c.pak" becomes "a%5Cb%20c.pak".
        var address = $"{_server}/{name.Replace(" ", "%20").Replace("/", "%5C")}";
        yield return Fetch(
            address, bytes => HashHelper.ComputeCRC32(bytes) == crc.ToLowerInvariant(), bytes => OnRemoteFileDownload(path, bytes), size);
        // Fetch has ended, so the right bytes came; the size counts even if writing them failed.
        _here += size;
    }

    public void OnRemoteFileDownload(string path, byte[] bytes)
    {
        try
        {
            SafeFile.WriteAllBytes(path, bytes);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The failure is only noted, so that the remaining files are still downloaded.
            _hasMissedFile = true;
            GameDebug.LogError($"[ResUpdateManager][OnRemoteFileDownload]error, filePath:{path}, msg:{failure.Message}");
        }
    }

    /// <summary>Null if the list cannot be read; everything is then downloaded.</summary>
    private ListFile? ReadLocalList()
    {
        try
        {
            return JsonConvert.DeserializeObject<ListFile>(File.ReadAllText(jsonFilePath));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }

    private void WriteLocalList(string json)
    {
        try
        {
            SafeFile.WriteAllText(jsonFilePath, json);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogError("[ResUpdateManager][ParseJson]write json file error, " + failure.Message);
        }
    }

    private void ShowProgress(WebRequest request, long size)
    {
        var bytes = request.Progress * size + _here;
        // A total of 0 counts as complete and avoids a division by zero. With 3 MB done, half of a
        // 2 MB file loaded and 8 MB in total, the share is 4 / 8, shown as 50%.
        var share = _total < 1 ? 1 : bytes / _total;
        Screen.SetProcess(share);
        Screen.SetProcessText($"{zr.TextHelper.DBDownloading}{(int)(share * 100) % 100}%");
        Screen.SetProcessRatio(FormattableString.Invariant($"{bytes / Megabyte:0.00}M/{_total / Megabyte:0.00}M"));
    }

    /// <summary>Repeats the request until the right bytes have arrived.</summary>
    private IEnumerator Fetch(string url, Func<byte[], bool> isRight, Action<byte[]> take, long size = 0)
    {
        while (true)
        {
            using var request = WebRequest.Get(url);
            while (!request.Done)
            {
                if (size > 0)
                    ShowProgress(request, size);
                yield return null;
            }
            if (request.Error is null && isRight(request.Bytes))
            {
                take(request.Bytes);
                yield break;
            }
            GameDebug.LogError($"[ResUpdateManager] {url}: {request.Error ?? "check failed"}");
            // The message about a failed check appears only when a file with a size arrived with
            // wrong content; other failures show the general one.
            var question = request.Error is null && size > 0 ? LocalizeManager.Instance.Localize?.Md5Failed ?? "" : zr.TextHelper.DBInitFailed;
            yield return Screen.ShowRoutine(question, zr.TextHelper.BtnConfirm);
        }
    }

    private IEnumerator OnFail(string reason)
    {
        GameDebug.LogError(reason);
        yield return Screen.ShowRoutine(zr.TextHelper.DBInitFailed, zr.TextHelper.BtnConfirm);
        // Starts again from the update check, as the reply itself was unusable.
        yield return RequestUpdateInfo();
    }
}
