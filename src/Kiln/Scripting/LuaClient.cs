using System.Collections;
using Hearth;
using Kiln.Protocol;
using KilnEngine;

/// <summary>Loads the script archives, starts the scripts and updates them every frame.</summary>
[ScriptVisible]
public partial class LuaClient : Behaviour
{
    private const string ScriptArchive = "Assets/LuaPack/lua_scripts.bytes";
    private const string DataArchive = "Assets/LuaPack/lua_db.bytes";

    public static LuaClient? Instance { get; private set; }

    /// <summary>A password for the script archives, which nothing uses yet.</summary>
    [ScriptHidden]
    public static string BundlePassword => KilnSettings.Current.Scripts.BundlePassword;

    public void Init() => StartRoutine(InitRoutine());

    /// <summary>Loads and starts the scripts. If an archive is missing, the game goes on without scripts.</summary>
    public IEnumerator InitRoutine()
    {
        yield return LoadRoutine();
        yield return null;
        LuaScriptMgr.Instance.OnBundleLoaded();
    }

    /// <summary>Replaces the archives; modules that have run do not run again.</summary>
    public void Reload() => StartRoutine(LoadRoutine());

    public IEnumerator LoadRoutine()
    {
        var scripts = new AssetResource();
        var data = new AssetResource();
        yield return Load(ScriptArchive, scripts);
        if (scripts.asset != null)
            yield return Load(DataArchive, data);

        TakeArchives(scripts.asset as TextAsset, data.asset as TextAsset);
        scripts.destroy();
        data.destroy();
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnUpdate() => LuaScriptMgr.Instance.Update();

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    private static IEnumerator Load(string path, AssetResource handle) =>
        ResourceLoader.Instance!.load_asset(path, typeof(TextAsset), handle);

    private static void TakeArchives(TextAsset? scripts, TextAsset? data)
    {
        if (scripts == null)
            GameDebug.LogError("LoadRoutine load lua scripts asset failed.");
        else if (data == null)
            GameDebug.LogError("LoadRoutine load lua db asset failed.");
        else
            LuaScriptMgr.Instance.ReloadBytes(scripts.Bytes, data.Bytes);
    }
}
