using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Holds the persistent root object "Core" and leads from the start-up scene into the game.</summary>
public static partial class MainGame
{
    /// <summary>Frames per second during play.</summary>
    public const int PlayFrameRate = 30;

    private static ShaderVariantCollection? _shaders;

    static MainGame() => Kiln.Singletons.Register(Forget);

    public static SceneObject? CoreObject { get; private set; }

    public static Heart? HeartBehavior { get; private set; }

    public static DebugUI? DebugUI { get; set; }

    public static DebugWindow? debugWindow { get; set; }

    public static TextAsset? EmojiTxt { get; private set; }

    public static TextAsset? EmojiTxtEquipTips { get; private set; }

    /// <summary>Runs routines that belong to no scene.</summary>
    public static ResourceLoader? GlobalComp => ResourceLoader.Instance;

    public static HttpRequest? HttpRequest => CoreObject?.GetComponent<HttpRequest>();

    public static ResourceLoader? GetGlobalComp() => GlobalComp;

    /// <summary>Shaders that are compiled during the start; null until that is done.</summary>
    public static ShaderVariantCollection? ShaderVarInfo =>
        _shaders ??= GlobalComp?.GetComponent<ShaderVariantInfo>()?.ShaderVariantUsed;

    /// <summary>Sets the version that crash reports name.</summary>
    public static void SetCrashReportSdkVersion(string version) => CrashReporter.Version = version;

    public static void HideDebugUI()
    {
        Disable(DebugUI);
        Disable(CoreObject?.GetComponent<FPSRespond>());
        Disable(CoreObject?.GetComponent<DebugFPS>());
        if (debugWindow.IsAlive())
            debugWindow.SceneObject.SetActive(false);
    }

    private static void Disable(Behaviour? component)
    {
        if (component.IsAlive())
            component.Enabled = false;
    }

    private static void Forget()
    {
        CoreObject = null;
        HeartBehavior = null;
        DebugUI = null;
        debugWindow = null;
        _shaders = null;
        EmojiTxt = EmojiTxtEquipTips = null;
        _deviceAdapted = _extraLoadStarted = false;
    }
}
