using System.Collections;
using Hearth;
using Kiln.Protocol;
using KilnFirstPass;

namespace zr;

public partial class DBManager
{
    private const int ReadersPerFrame = 10;

    /// <summary>Share of the start-up bar that the tables fill.</summary>
    private const float ProgressShare = 0.8f;

    /// <summary>The bundle in the table archive; null until the archive is open.</summary>
    public Bundle? DBBundle { get; private set; }

    /// <summary>The start-up routine: registers and loads the readers, each only once.</summary>
    public IEnumerator Load()
    {
        if (!_isRegistered)
        {
            DBRegister.RegisterAllDB();
            _isRegistered = true;
        }

        var screen = NewInitSceneLoader.Instance;
        screen?.SetProcess(0);
        BuriedPointHelper.ReportOnce(BuriedPointConst.firstLaunchBegin, "prepare_first_launch_begin");
        screen?.SetProcessText(AuditManager.Instance.Open ? TextHelper.LoadingNotice : TextHelper.InitDataNotice);

        IsLoadAllFinished = false;
        yield return LoadAllDBAsset();
        yield return null;
        IsLoadAllFinished = true;
        BuriedPointHelper.ReportOnce(BuriedPointConst.firstLaunchEnd, "prepare_first_launch_end");
    }

    /// <summary>Opens the archive and loads the readers registered since the last call; one that fails does not stop the others.</summary>
    public IEnumerator LoadAllDBAsset()
    {
        // Without room for its tables, the game would go on with old ones or none, so the player is asked to make some.
        var screen = NewInitSceneLoader.Instance;
        while (!InstallArchive() && screen.IsAlive())
            yield return screen.AskForSpace();
        OpenArchive(PQOSManager.getOSBridge().getGameResPath() + ResNameMapping.Instance.GetTableFileName(false));
        yield return null;

        while (screen.IsAlive() && !OpenDatabases())
            yield return screen.AskForSpace();
        for (var i = 1; i <= _toLoad.Count; i++)
        {
            LoadReader(_toLoad[i - 1]);
            if (i % ReadersPerFrame != 0)
                continue;

            var progress = i * ProgressShare / _toLoad.Count;
            screen?.SetProcess(progress);
            screen?.SetProcessRatio($"{(int)(progress * 100)}/100");
            yield return null;
        }
        _toLoad.Clear();
        screen?.AutoProcess(ProgressShare, TextHelper.LoadingNotice, 0);
    }

    /// <summary>A text file of the archive by name; folder and extension are ignored.</summary>
    public string LoadDBFile(string fileName)
    {
        if (DBBundle == null)
        {
            GameDebug.LogError("DB asset is null!!!");
            return "";
        }
        var file = DBBundle.Load<TextAsset>(Path.GetFileNameWithoutExtension(fileName));
        var text = file?.Text ?? "";
        EngineObject.DestroyNow(file);
        return text;
    }

    public Stream? LoadBinaryFileToStream(string fileName)
    {
        if (DBBundle == null)
        {
            GameDebug.LogError("LoadBinaryFileToStream file_text is null!!!");
            return null;
        }
        var bytes = ReadMember(DBBundle, Path.GetFileNameWithoutExtension(fileName));
        return bytes == null ? null : new MemoryStream(bytes, writable: false);
    }

    /// <summary>On a phone, the archive is installed from outside.</summary>
    /// <returns>False if the disk has no room for the archive; any other failure is only logged.</returns>
    private static bool InstallArchive()
    {
        try
        {
            (PQOSManager.getOSBridge() as ComputerBridge)?.InstallTables();
            return true;
        }
        catch (Exception e)
        {
            GameDebug.LogError($"[LoadAllDBAsset]install: {e.Message}");
            return !zpatch.FullDisk.Caused(e);
        }
    }

    /// <summary>If the archive is missing or cannot be unpacked, the one already open stays.</summary>
    private void OpenArchive(string path)
    {
        if (!File.Exists(path))
        {
            GameDebug.LogError($"[LoadAllDBAsset]{path} is not exist.");
            return;
        }

        var bytes = Unpack(path);
        if (bytes is not { Length: > 0 })
        {
            GameDebug.LogError("[LoadAllDBAsset]Unzip table failed.");
            return;
        }

        DBBundle?.Close(destroyAssets: true);
        DBBundle = Bundle.Open(bytes);
        if (DBBundle == null)
            GameDebug.LogError("[LoadAllDBAsset]Create assetbundle failed.");
    }

    private static byte[]? Unpack(string archive)
    {
        try
        {
            return Utils.ZipClass.GetInstance().UnZipFileToMemoryEx(archive, KilnSettings.Current.Tables.ArchivePassword);
        }
        catch (Exception e)
        {
            GameDebug.LogError($"[LoadAllDBAsset]{archive} {e.Message}");
            return null;
        }
    }

    /// <summary>The bytes of a file in a bundle, which keeps no copy of them.</summary>
    private static byte[]? ReadMember(Bundle bundle, string name)
    {
        var file = bundle.Load<TextAsset>(name);
        EngineObject.DestroyNow(file);
        return file?.Bytes;
    }

    private void LoadReader(string key)
    {
        try
        {
            _readers[key].Load();
        }
        catch (Exception e)
        {
            GameDebug.LogError($"[LoadAllDBAsset]{key} {e}");
        }
    }
}
