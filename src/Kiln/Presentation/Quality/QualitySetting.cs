using Hearth;
using MobilePostProcessing;
using zr.ui.wui;

namespace zr;

/// <summary>The graphics level, from 1 (low) to 4 (highest), and what depends on it, such as shaders, resolution and visible players.</summary>
[ScriptVisible]
public partial class QualitySetting : Singleton<QualitySetting>
{
    public const int Low = 1;
    public const int Mid = 2;
    public const int High = 3;
    public const int Acme = 4;

    // Visible and tracked other players at each level; set from the tables when the instance is created.
    public static int MaxPlayerLow = 3;
    public static int MaxPlayerMid = 15;
    public static int MaxPlayerHigh = 20;
    public static int MaxPlayerAcme = 30;
    public static int MaxPlayerProcessLow = 10;
    public static int MaxPlayerProcessMid = 30;
    public static int MaxPlayerProcessHigh = 40;
    public static int MaxPlayerProcessAcme = 50;

    private static int _acmeAntiAliasing;

    // The highest levels at which these options are on by default.
    private static int _outlineLevel = 1;
    private static int _dynamicBoneLevel = 1;

    private static bool _usesPostProcessing;
    private static bool _isAcme;

    /// <summary>Receives the new level.</summary>
    public Action<int>? OnGLChanged;

    static QualitySetting() => Kiln.Singletons.Register(() =>
        (AdviceGraphicLevel, UseScore, _deviceScore, _usesPostProcessing, _isAcme) = (0, 0, null, false, false));

    public QualitySetting()
    {
        MaxPlayerLow = Count("GAME_MAX_PLAYER_LOW");
        MaxPlayerMid = Count("GAME_MAX_PLAYER_MID");
        MaxPlayerHigh = Count("GAME_MAX_PLAYER_HIGH");
        MaxPlayerAcme = Count("GAME_MAX_PLAYER_ACME");
        MaxPlayerProcessLow = Count("GAME_MAX_PLAYER_PROCESS_LOW");
        MaxPlayerProcessMid = Count("GAME_MAX_PLAYER_PROCESS_MID");
        MaxPlayerProcessHigh = Count("GAME_MAX_PLAYER_PROCESS_HIGH");
        MaxPlayerProcessAcme = Count("GAME_MAX_PLAYER_PROCESS_ACME");
        _acmeAntiAliasing = GameConstHelper.GetInt("GAME_ANTI_ALIASING_OPTION");
        _outlineLevel = GameConstHelper.GetInt("GAME_DEFAULT_OPEN_ACTOR_OUTLINE_QUALITY");
        _dynamicBoneLevel = GameConstHelper.GetInt("GAME_DEFAULT_OPEN_DYNAMIC_BONE_QUALITY");
    }

    /// <summary>Stored in the player's options; setting the level does not save them.</summary>
    public static int GraphicLevel
    {
        get => GlobalSettings.Instance.GraphicLevel is var level && level == Acme && Const.PCReleaseChannel == PCReleaseChannelType.QQGame
            ? High
            : level;
        set
        {
            GlobalSettings.Instance.GraphicLevel = value;
            SetEngineQuality(value);
            Const.QualityLevel = value - 1;
            IsAcmeGraphicQuality = value == Acme;

            var engine = Application.Rendering.Quality;
            engine.Level = value;
            (engine.ShaderDetailLimit, engine.GraphicsTier) =
                value >= High && Const.HAVE_HIGH_GRAPHIC_LEVEL ? (600, 2) : value >= Mid ? (400, 1) : (300, 0);
            Instance.OnGLChanged?.Invoke(value);
        }
    }

    public static int AdviceMaxPlayerCount => GraphicLevel switch
    {
        Mid => MaxPlayerMid,
        High => MaxPlayerHigh,
        >= Acme => MaxPlayerAcme,
        _ => MaxPlayerLow,
    };

    public static int AcmeMaxPlayerCount => MaxPlayerAcme;

    /// <summary>The player's choice, limited by the level.</summary>
    public static int MaxPlayerCount
    {
        get => Math.Min(AdviceMaxPlayerCount, GlobalSettings.Instance.MaxPlayerCount);
        set => GlobalSettings.Instance.MaxPlayerCount = Math.Min(AdviceMaxPlayerCount, value);
    }

    public static bool IsUseMobilePostProcessing
    {
        get => _usesPostProcessing;
        set => UpdateUseMobilePostProcessing(_usesPostProcessing = value);
    }

    public static bool IsAcmeGraphicQuality
    {
        get => _isAcme;
        set
        {
            IsUseMobilePostProcessing = _isAcme = value;
            if (value)
                SetScreenResolution(1920, 1080);
            else
                SetScreenResolution(1280, 720);
        }
    }

    public static int GetMaxPlayerProcessCount() => GraphicLevel switch
    {
        Mid => MaxPlayerProcessMid,
        High => MaxPlayerProcessHigh,
        Acme => MaxPlayerProcessAcme,
        _ => MaxPlayerProcessLow,
    };

    /// <summary>The look that an actor may show on a part: at the lowest level, other players have no wings.</summary>
    public static uint CheckAvatarCapacity(Actor? actor, DBAvatarPart.BODY_PART body_part, uint equip_id) =>
        actor == null || (body_part == DBAvatarPart.BODY_PART.WING && GraphicLevel < Mid && !actor.IsLocalPlayer && !actor.IsClientModel())
            ? 0
            : equip_id;

    /// <param name="minMemory">Megabytes that the device must exceed; 0 for a cut-scene that plays on every device.</param>
    public static bool SkipTimeline(long minMemory) => minMemory != 0 && Application.Device.MemoryMegabytes <= minMemory;

    public static void UpdateUseMobilePostProcessing(bool b)
    {
        SetCameraPostProcessing(Camera.Main, b);
        SetCameraPostProcessing(UIMainCtrl.MainCam, b);
        foreach (var camera in UISceneManager.Instance.GetUISceneCameras().Values)
            SetCameraPostProcessing(camera, b);
    }

    public static void SetCameraPostProcessing(Camera? cam, bool isAntiAliasing)
    {
        if (cam.IsAlive())
            cam.GetComponent<MobilePostProcessingBehaviour>()?.Enabled = isAntiAliasing;
    }

    /// <summary>Sets the resolution to about this many pixels, in the window's proportions and never above its own.</summary>
    public static void SetScreenResolution(int design_width, int design_height) =>
        Application.Screen.Design = (design_width, design_height);

    public static void SetEngineQuality(int level) => Application.Rendering.Quality.Index = Math.Max(level - Mid, 0);

    /// <summary>Called after each scene load; does nothing.</summary>
    public static void SetSceneGL(int level)
    {
    }

    public static bool IsVeryLowIPhone() => false;

    /// <summary>Requests a new selection of visible players.</summary>
    public void SetDirty() => CullManager.Instance.SetDirty();

    private static int Count(string constant) => (int)GameConstHelper.GetUint(constant);
}
