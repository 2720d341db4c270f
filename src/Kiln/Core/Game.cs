using Hearth;
using Net;
using zpatch;
using zr.protocol;

namespace zr;

/// <summary>The central game object: its machine, its frame, its session and the server's clock.</summary>
/// <remarks>First used once the tables are loaded, because it reads texts from them.</remarks>
[ScriptVisible]
public partial class Game : Singleton<Game>, NetClient.IListener, IDisposable
{
    /// <summary>Used until a login window has chosen a server.</summary>
    private const uint NoServerId = 50001;

    private Machine? _machine;

    public enum EGameMode
    {
        /// <summary>No server: the connections are not updated.</summary>
        GM_Debug = 0,
        GM_Net = 1,
    }

    public EGameMode GameMode;

    /// <summary>The game was started in a test scene, without a login.</summary>
    public bool IsSkillEditorScene;
    public string ServerIP = "";
    public int ServerPort;

    /// <summary>Name of the account, as the login gave it.</summary>
    public string Account = "";

    /// <summary>Kept for scripts: the login sends a ticket instead.</summary>
    public string Password = "";
    public uint ServerID = NoServerId;

    /// <summary>The program ends without asking the player.</summary>
    public bool ForceQuitGame;

    /// <summary>The game has already dumped an exception.</summary>
    public bool LogPosted { get; private set; }

    /// <summary>Set at the end of the enter-game routine; until then the frame does nothing.</summary>
    public bool mIsInited { get; internal set; }

    public PackRecorder PackRecorder { get; } = new();

    /// <summary>Called once, from the enter-game routine.</summary>
    public void Init()
    {
        _ = GlobalSettings.Instance;
        NetClient.BaseClient.mListener = this;
        RegisterAllMessage();
        Log.Written += OnLog;
        ZPatchManager.Instance.onPatchFinished += OnPatchFinished;
        VoiceManager.Instance.Init();
    }

    /// <summary>Builds the start-up states; the scripts add those of the world.</summary>
    public Machine.State InitFSM()
    {
        _machine = new Machine();
        var root = new GameInitState(_machine);
        LuaScriptMgr.Instance.CallLuaFunction("Main_InitFSM", _machine, root);
        _machine.SetCurState(root);
        return root;
    }

    public bool IsNetMode() => GameMode == EGameMode.GM_Net;

    public Machine? GetFSM() => _machine;

    public uint GetCurStateId() => _machine?.GetCurState()?.GetID() ?? 0;

    /// <summary>Replaces the component on "Core" with a fresh one.</summary>
    public void ReAddComponent<T>() where T : Component
    {
        var core = MainGame.CoreObject!;
        EngineObject.DestroyNow(core.GetComponent<T>());
        core.AddComponent<T>();
    }

    public void Quit(bool callApplicationQuit)
    {
        GlobalSettings.Instance.Save();
        StopCrossServer();
        StopNetClient();
        DBManager.Instance.CloseAllSqliteDB();
        ClientEventMgr.Fire(ClientEvent.CE_QUIT_GAME);
        LuaScriptMgr.Instance.Destroy();
        if (callApplicationQuit)
            Application.Quit();
        if (ui.wui.UIManager.Instance.MainCtrl is { } windows && windows.IsAlive())
            windows.StopAllRoutines();
    }

    public void RequestAppendInfo()
    {
        GameDebug.Log("RequestAppendInfo");
        NetClient.BaseClient.SendData(NetMsg.MSG_PLAYER_REQUEST_ALL_INFO, new C2SPlayerRequestAllInfo());
        SendPatchId(ZPatchManager.Instance.GetDownloadPatchId());
    }

    public void OnPatchFinished(int patch_id)
    {
        GameDebug.Log($"OnPatchFinished: {patch_id}");
        SendPatchId(patch_id);
    }

    /// <summary>Writes a dump of the game's first exception, and shows every line in the developers' display.</summary>
    public void OnLog(string log, string stackTrace, LogKind type, bool fromMainThread)
    {
        if (type == LogKind.Exception && !LogPosted)
        {
            LogPosted = true;
            PQOSManager.writeCSDmpToFile($"{log}\r\n------Call Stack:------\r\n{stackTrace}------------\r\n");
        }

        if (MainGame.DebugUI.IsAlive())
            MainGame.DebugUI.OnLog(log, stackTrace, type);
    }

    public void Dispose() => Log.Written -= OnLog;

    private static void SendPatchId(int id) =>
        NetClient.BaseClient.SendData(NetMsg.MSG_PLAYER_CURRENT_PATCH_ID, new C2SPlayerCurrentPatchId { patch_id = (uint)id });
}
