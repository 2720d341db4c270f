using System.Collections;
using Hearth;
using Kiln;
using KilnEngine;
using zr;

namespace KilnFirstPass;

/// <summary>The last part of the start-up: loads tables, then the game. Also the shortcut that uses only the package's resources.</summary>
public sealed partial class NewInitSceneLoader
{
    /// <summary>Version of the resources offered by the server; 0 without an update check.</summary>
    public int BundleVersion { get; private set; }

    public AssetBundleInfoRuntime? g_server_bundle_info { get; private set; }

    public AssetPatchInfoRuntime? g_server_patch_info { get; private set; }

    public IEnumerator EntetGameWithoutPatch()
    {
        PatchMgr.InitFileInfo();
        yield return LoadLocalBundleInfo();
        SetProcess(1);
        SetProcessText(zr.TextHelper.UpgradeSuccess);
        yield return EnterGame();
    }

    /// <summary>Uses the package's own bundle list.</summary>
    public IEnumerator LoadLocalBundleInfo()
    {
        var url = ResNameMapping.Instance.GetMappingPath(Const.BUNDLE_FILE_FOLDER_PACKAGE + "/0.pak", Const.BUNDLE_FOLDER_NAME, "0.pak");
        using var request = WebRequest.Get(url);
        yield return request;
        if (request.OpenBundle() is not { } bundle)
        {
            GameDebug.LogError("LoadLocalBundleInfo: the package has no bundle list");
            yield break;
        }

        g_server_bundle_info = bundle.Load<AssetBundleInfoRuntime>(Const.BUNDLE_MAIN);
        g_server_patch_info = bundle.Load<AssetPatchInfoRuntime>(Const.PATCH_MAIN);
        bundle.Close();
        foreach (var item in g_server_bundle_info?.info ?? [])
            item.is_from_install_package_ = true;
        if (g_server_bundle_info is not null && g_server_patch_info is not null)
            PatchMgr.SetBundleAndPatchConfig(g_server_bundle_info, g_server_patch_info);
        _patchUI?.set_version_text("version 1.0");
        yield return Wait.EndOfFrame;
    }

    /// <summary>Ends when assets can be loaded. The game cannot start without them, so after a failure the player may try again or quit.</summary>
    public IEnumerator WaitForAssets(ResourceLoader loader)
    {
        while (!loader.IsReady)
        {
            if (loader.StartFailure is not null)
            {
                yield return AskOrQuit(zr.TextHelper.InitSceneFailed, zr.TextHelper.BtnRetry);
                loader.StartAgain();
            }
            yield return null;
        }
    }

    /// <summary>Asks the player to make room on the disk. Ends when the player wants to go on.</summary>
    internal IEnumerator AskForSpace() => AskOrQuit(zr.TextHelper.InitSceneLackStorage, zr.TextHelper.BtnRetry);

    /// <summary>Loads the tables and runs the game's own start, which destroys this object.</summary>
    public IEnumerator EnterGame()
    {
        DebugTimeMark(8, "enter game start");
        DBTableManager.Instance.Init();
        yield return DBManager.Instance.Load();
        if ((string?)JsonText.ParseObject(DBManager.Instance.LoadDBFile("DB/Common/version.json"))?["version"] is { } version)
            VersionInfoManager.Instance.GameVersion = version;

        // The game's interface has its own event system.
        if (SceneObject.FindFirst<EventSystem>() is { } events)
        {
            events.Enabled = false;
            Destroy(events.SceneObject);
        }
        DebugTimeMark(9, "enter game end");
        Log.Detail("NewInitSceneLoader.EnterGame, mHaveEnterGame:True");
        Log.Written -= OnLog;
        yield return MainGame.EnterGame();
    }
}
