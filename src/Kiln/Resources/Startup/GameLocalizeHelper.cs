/*
 * Loads a language file as a text asset within a coroutine, then has LocalizeManager add its path
 * replacements.
 */
using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Loads the asset paths that a language replaces.</summary>
public static class GameLocalizeHelper
{
    public static IEnumerator CoLoadLocalizeFile(string path)
    {
        var handle = new AssetResource();
        yield return MainGame.GlobalComp!.load_asset(path, typeof(TextAsset), handle);
        // A missing asset ends the routine without a message here; the error below concerns an
        // empty or non-text one.
        if (handle.asset == null)
            yield break;

        if (handle.asset is TextAsset { Text.Length: > 0 } file)
        {
            LocalizeManager.Instance.ParseLocalizationData(file.Text);
            handle.destroy();
        }
        else
        {
            GameDebug.LogError("加载本地化文件失败：" + path);
        }
    }
}
