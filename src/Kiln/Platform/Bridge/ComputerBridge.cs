using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;
using zr;

/// <summary>What every computer has, whoever publishes the game: folders below the player's data, a language and a clipboard.</summary>
public abstract class ComputerBridge : NeutralBridge
{
    private const string LanguageKey = "PlayerSetLang";

    protected abstract string ResourceFolder { get; }

    public override void logout() => PlatformMessage.Send("FinishedLogout");

    public override void userCenter() => GameDebug.LogError("userCenter");

    public override void vibrate(int milliseconds) => GameDebug.Log("vibrate: " + milliseconds);

    /// <summary>The action "bind" succeeds at once; all others do nothing.</summary>
    public override void doAction2SDK(string msg)
    {
        GameDebug.Log(msg);
        if (JsonText.ParseObject(msg)?["action"] is not JValue { Value: "bind" })
            return;

        GlobalConfig.Instance.BindMobileState = 1;
        ClientEventMgr.Fire(ClientEvent.CE_SDK_BIND_MOBILE_SUC);
    }

    public override void copyTextToClipboard(string text) => Application.Device.Clipboard = text;

    public override string getLocaleLanguage() => Application.Preferences.GetText(LanguageKey);

    public override void setLocaleLanguage(string lan)
    {
        Application.Preferences.SetText(LanguageKey, lan);
        Application.Preferences.Save();
    }

    public override string getSDPath() => getGameDocPath();

    public override string getGameDocPath() => Folder(Const.persistentDataPath + "/doc/");

    public override string getGameResPath() => Folder(ResourceFolder);

    /// <summary>Puts the tables that came with the program where the game looks for them. Throws if that fails.</summary>
    public void InstallTables() => PackagedTables.Install(Folder(ResourceFolder));

    /// <summary>A file beside the program, or null.</summary>
    public override byte[]? loadExternalFileData(string fileName)
    {
        try
        {
            return Folders.Find(Application.Folders.Data + "/..", fileName) is { } path ? File.ReadAllBytes(path) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static string Folder(string path)
    {
        Directory.CreateDirectory(path);
        return path;
    }
}
