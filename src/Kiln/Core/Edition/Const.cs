using Hearth;
using Kiln;
using Kiln.Protocol;

namespace zr;

/// <summary>Settings that the client needs before any table is loaded.</summary>
[ScriptVisible]
public static partial class Const
{
    /// <summary>Frames per second that the component LockFrame sets.</summary>
    public const int G_FPS = 30;

    /// <summary>Limit of the frames per second in the start-up scene.</summary>
    public const int MAX_FPS = 300;

    /// <summary>Region in which the game is published; <see cref="SetRegion"/> also sets its language.</summary>
    public static RegionType Region = RegionType.CHINA;
    public static LanguageType Language = LanguageType.SIMPLE_CHINESE;

    /// <summary>The graphics level minus 1; -1 until the level is set.</summary>
    public static int QualityLevel = -1;
    public static bool HAVE_HIGH_GRAPHIC_LEVEL = true;

    public static string SCN_VERSION = typeof(Application).Assembly.GetName().Version!.ToString(3);
    public static bool IsUseAot;
    public static bool IsUWATest;

    /// <summary>The program came with all patches; otherwise each patch is downloaded when needed.</summary>
    public static bool IsFullApp;

    static Const() => Singletons.Register(Reset);

    /// <summary>The developer tools are on. Only the settings decide this, never a script.</summary>
    public static bool IsDevelopmentBuild => KilnSettings.Current.Developer.Tools;

    /// <summary>Key for encrypted requests to the control server and for their replies. It is also the initial vector.</summary>
    public static string CS_URL_KEY => KilnSettings.Current.ControlServer.UrlKey;
    public static string CS_URL_IV => KilnSettings.Current.ControlServer.UrlKey;

    /// <summary>Text from which the real password of the table archive is made.</summary>
    public static string ZIP_FILE_PASSWORD => KilnSettings.Current.Tables.ArchivePassword;

    public static string LanguageName() => Language.ToString();

    /// <param name="language">Name of a <see cref="LanguageType"/>.</param>
    public static void SetLanguage(string language) => SetLanguage(Enum.Parse<LanguageType>(language));

    public static void SetLanguage(LanguageType language)
    {
        Language = language;
        AssemblyBridge.Instance.ComponentEmployer?.setLocaleLanguage(LanguageName());
    }

    /// <summary>The language that the region implies.</summary>
    public static LanguageType GetLanguage() => LocalizeConstHelper.GetLanguage(Region);

    /// <summary>Sets the region and its language, without notifying the platform.</summary>
    public static void SetRegion(RegionType region)
    {
        Region = region;
        Language = GetLanguage();
    }

    /// <summary>The region that the program was built for.</summary>
    public static RegionType GetConfigRegion()
    {
        var config = JsonText.ParseObject(File.ReadAllText(Application.Folders.Resources + "/Localize/localize_config.txt"));
        return (string?)config?["region"] is { Length: > 0 } name ? Enum.Parse<RegionType>(name) : RegionType.CHINA;
    }

    private static void Reset()
    {
        (Region, Language, QualityLevel, HAVE_HIGH_GRAPHIC_LEVEL) = (RegionType.CHINA, LanguageType.SIMPLE_CHINESE, -1, true);
        IsUseAot = IsUWATest = IsFullApp = false;
        ResetEdition();
        ResetFolders();
    }
}
