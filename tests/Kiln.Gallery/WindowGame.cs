using System.Collections;
using Hearth;
using zr;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>Starts as much of the game as its windows need: tables, scripts and the interface of a packed world, without a server.</summary>
public static class WindowGame
{
    /// <param name="world">Full path of the packed world's folder.</param>
    /// <param name="language">Name of a <see cref="LanguageType"/>.</param>
    public static IEnumerator Start(string world, string language = "ENGLISH")
    {
        Const.SetLanguage(language);
        Const.IsFullApp = true;
        Const.BUNDLE_FILE_FOLDER_PACKAGE = Const.BUNDLE_FILE_FOLDER_DISK = $"file://{world}/bundles";
        AssemblyBridge.Instance.ComponentEmployer = new ZComponent();
        LocalizeManager.Instance.Init();
        DBTableManager.Instance.Init();
        yield return DBManager.Instance.Load();
        yield return MainGame.Prepare(MainGame.CreateCore(), null);
        while (!UIManager.Instance.MainCtrl.IsAlive())
            yield return null;
        Game.Instance.mIsInited = true;
        UIManager.Instance.Reset();
        UINotice.Instance.Reset();
        yield return MainGame.PreloadExtra();
    }
}
