/*
 * OnCreated makes this object the single Instance, reads region and quality, finds the windows and
 * hands over to a chain of routines: DeviceInit waits and shows the canvas, Init sets up PatchMgr
 * and the log handler, and StartPatch chooses how the game starts. The order matters: the region
 * decides which canvas is loaded, and PatchMgr is null until Init has run. A missing configuration
 * file or canvas is logged and does not stop the chain.
 */
using System.Collections;
using Hearth;
using Newtonsoft.Json.Linq;
using zpatch;
using zr;

namespace KilnFirstPass;

/// <summary>From the first moment of the first scene to the choice between updating and starting at once.</summary>
public sealed partial class NewInitSceneLoader
{
    private const string ExpectedEngine = "1.0.0";

    /// <summary>Seconds before the canvas appears, so that the device can settle.</summary>
    private const float DeviceSeconds = 0.5f;

    private Transform? _miniGameContainer;

    /// <summary>Resources may be updated.</summary>
    public bool PATCH_ON { get; set; }

    /// <summary>
    /// Set in Init, after the device delay, so StartPatch, Patch and EntetGameWithoutPatch must not
    /// be called earlier.
    /// </summary>
    public ZPatchManager PatchMgr { get; private set; } = null!;

    protected override void OnCreated()
    {
        // A second loader removes only itself and leaves before it changes Instance or the
        // settings. OnDestroyed compares Instance with its own object, so the first loader stays
        // registered.
        if (Instance.IsAlive())
        {
            Destroy(this);
            Log.Error("init scene loader is inited twice!");
            return;
        }
        Instance = this;
        AssemblyBridge.Instance.ComponentEmployer = new ZComponent();
        PcEdition.Begin();
        _ = GlobalSettings.Instance;
        // Must come before FindOrMakeCanvas, which builds the canvas path from Const.Region.
        ReadRegion();
        ReadQuality();
        FindWindows(FindOrMakeCanvas());

        _lastMark = Application.Clock.RealTime;
        if (Application.Program.EngineVersion != ExpectedEngine)
            GameDebug.LogError($"engine {Application.Program.EngineVersion} instead of {ExpectedEngine}");
        SetProcess(0);
        if (_canvas.IsAlive())
            _canvas.Enabled = false;
        Application.Clock.TargetFrameRate = Const.MAX_FPS;
        HttpRequest.Instance = SceneObject.GetOrAddComponent<HttpRequest>();
        StartRoutine(DeviceInit());
    }

    /// <summary>Starts the update. Without one, as in the store-review mode, the game starts with the program's own resources.</summary>
    public void StartPatch()
    {
        _patchUI?.init();
        if (!PATCH_ON || AuditManager.Instance.Open)
        {
            StartRoutine(EntetGameWithoutPatch());
        }
        else if (IsShowMiniGame())
        {
            StartWithMiniGame();
        }
        else
        {
            SetProcessText(zr.TextHelper.StartUpgrade);
            StartRoutine(Patch());
        }
    }

    private static void ReadRegion()
    {
        // Both settings share one try: a region that Enum.Parse rejects also skips the language,
        // and the values already in Const stay. The localization below is set up in either case,
        // with whatever Const then holds.
        try
        {
            var config = ReadConfig("Localize/localize_config");
            if ((string?)config["region"] is { Length: > 0 } region)
                Const.SetRegion(Enum.Parse<RegionType>(region));
            if ((string?)config["language"] is { Length: > 0 } language)
                Const.SetLanguage(language);
        }
        catch (Exception e)
        {
            GameDebug.LogError(e.Message);
        }
        LocalizeManager.Instance.Init();
        PlayerOptions.ApplyLanguage();
    }

    private static void ReadQuality()
    {
        try
        {
            // Newtonsoft turns a JSON true into "True", so a boolean and that exact text both
            // match. A missing key or another spelling, such as "true" in quotes, keeps the
            // present value.
            Const.HAVE_HIGH_GRAPHIC_LEVEL = (string?)ReadConfig("QualitySetting/quality_setting_config")["have_high_graphic_level"] switch
            {
                "True" => true,
                "False" => false,
                _ => Const.HAVE_HIGH_GRAPHIC_LEVEL,
            };
        }
        catch (Exception e)
        {
            GameDebug.LogError(e.Message);
        }
    }

    private static JObject ReadConfig(string path) => JObject.Parse(Application.Assets.LoadBuiltIn<TextAsset>(path)?.Text
        ?? throw new FileNotFoundException($"the built-in file \"{path}\" is missing"));

    private static SceneObject? FindOrMakeCanvas()
    {
        if (SceneObject.Find("Canvas") is { } present)
            return present;
        var path = LocalizeConstHelper.GetRegionInitCanvasPath(Const.Region) + "/Canvas";
        if (Application.Assets.LoadBuiltIn<SceneObject>(path) is not { } template)
        {
            GameDebug.LogError("no start-up canvas: " + path);
            return null;
        }

        var canvas = Clone(template);
        canvas.Name = "Canvas";
        ReportFirstStart();
        return canvas;
    }

    private static void ReportFirstStart()
    {
        var preferences = UserPlayerPrefs.Instance;
        if (preferences.GetInt(BuriedPointConst.firstStart, 0) != 0)
            return;
        // The flag is saved before the report, so later starts return above and the event is not
        // sent again while the preferences last.
        preferences.SetInt(BuriedPointConst.firstStart, 1);
        preferences.Save();
        BuriedPointHelper.ReportQrtAppsflyerEvnet("custom_loss", "launchgame_new_firsttime", 1);
    }

    private void FindWindows(SceneObject? canvas)
    {
        // With a null canvas, all four fields become null; SetProcess and the other window methods
        // then log an error through Has and do nothing more.
        _miniGameContainer = canvas?.Transform.Find("MiniGameContainer");
        _patchUI = canvas?.GetComponent<PatchUI>();
        _canvas = _patchUI?.GetComponent<Canvas>();
        _messageBox = canvas?.GetComponentInChildren<MessageBoxUI>();
        _messageBox?.SceneObject.SetActive(false);
    }

    private IEnumerator DeviceInit()
    {
        GlobalSettings.Instance.FringeScreenFit();
        ShowOwnBackground(PQOSManager.getOSBridge().loadExternalFileData("loading_bg.jpg"));
        yield return new WaitForSeconds(DeviceSeconds);
        if (_canvas.IsAlive())
            _canvas.Enabled = true;
        StartRoutine(Init());
    }

    /// <summary>Replaces the canvas's background with a picture next to the program.</summary>
    private void ShowOwnBackground(byte[]? picture)
    {
        if (picture is null || _patchUI?.CustomBackground is not { } background)
            return;
        // The background is touched only after Decode succeeds, so a picture that cannot be
        // decoded leaves the canvas as it was.
        var texture = new Texture(1, 1);
        if (!texture.Decode(picture))
            return;
        background.Texture = texture;
        background.SetNativeSize();

        // Without such a picture, the canvas shows its own.
        background.Enabled = true;
    }

    private IEnumerator Init()
    {
        DebugTimeMark(1, "device init");
        PatchMgr = ZPatchManager.Instance;
        PATCH_ON = true;
        Log.Written += OnLog;
        PQOSManager.getPQOSManager().InitCrashReportSDK();
        // LoadLocalBundleInfo appends "/0.pak" to this folder, so a path with a final slash, such
        // as "/a/b/", is cut to "/a/b" and no double slash arises.
        Const.BUNDLE_FILE_FOLDER_PACKAGE = "jar:file://" + PQOSManager.getOSBridge().getPackageResourcePath().TrimEnd('/');

        // The update begins with a long step, which gets a frame of its own.
        yield return null;
        StartPatch();
    }
}
