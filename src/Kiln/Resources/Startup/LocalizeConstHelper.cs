using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Values that depend on a region or a language.</summary>
[ScriptVisible]
public static class LocalizeConstHelper
{
    public static LanguageType GetLanguage(RegionType region) => region switch
    {
        RegionType.KOREA => LanguageType.KOREAN,
        RegionType.HKTW => LanguageType.TRADITIONAL_CHINESE,
        RegionType.EUROPE => LanguageType.ENGLISH,
        RegionType.SEASIA => ChosenLanguage(),
        _ => LanguageType.SIMPLE_CHINESE,
    };

    /// <summary>Folder of the start-up canvas among the built-in resources.</summary>
    public static string GetRegionInitCanvasPath(RegionType region) =>
        "Core/Init" + (region == RegionType.CHINA ? "" : "_" + region);

    public static string GetLangSuffixStrByLangType(LanguageType language)
    {
        if (LocalizeConst.C_LanguageSuffixes.TryGetValue(language, out var suffix))
            return suffix;
        GameDebug.LogError("GetLangSuffixStrByLangType Error! language type:" + language);
        return "";
    }

    /// <summary>The game's language for a device's language.</summary>
    public static LanguageType ConvertLanguageType(CultureInfo system) => FromSystem(system) ?? LanguageType.SIMPLE_CHINESE;

    /// <summary>The language for a player's choice, in regions with several languages.</summary>
    public static LanguageType ConvertLanguageType(string name) => Enum.Parse<LanguageType>(name) switch
    {
        LanguageType.SIMPLE_CHINESE => LanguageType.SIMPLE_CHINESE,
        LanguageType.VIETNAMESE => LanguageType.VIETNAMESE,
        LanguageType.THAI => LanguageType.THAI,
        _ => LanguageType.ASIAN_ENGLISH,
    };

    private static LanguageType ChosenLanguage()
    {
        var chosen = AssemblyBridge.Instance.ComponentEmployer?.getLocaleLanguage() ?? "";
        GameDebug.LogError("获得OS语言：" + chosen);
        if (chosen.Length > 0)
            return ConvertLanguageType(chosen);
        return FromSystem(Application.Device.Language) is { } known and not LanguageType.TRADITIONAL_CHINESE
            ? known
            : LanguageType.ASIAN_ENGLISH;
    }

    /// <summary>Reads the name, such as "en-GB", because .NET knows nothing else of a language on systems without ICU.</summary>
    private static LanguageType? FromSystem(CultureInfo system) => system.Name.Split('-')[0] switch
    {
        "en" => LanguageType.ENGLISH,
        "vi" => LanguageType.VIETNAMESE,
        "th" => LanguageType.THAI,
        "zh" when IsTraditional(system) => LanguageType.TRADITIONAL_CHINESE,
        "zh" => LanguageType.SIMPLE_CHINESE,
        _ => null,
    };

    private static bool IsTraditional(CultureInfo chinese) =>
        chinese.Name.Contains("Hant") || chinese.Name is "zh-TW" or "zh-HK" or "zh-MO";
}

/// <summary>Suffixes of files that exist once per language.</summary>
public static class LocalizeConst
{
    public static readonly Dictionary<LanguageType, string> C_LanguageSuffixes = new()
    {
        [LanguageType.SIMPLE_CHINESE] = "",
        [LanguageType.TRADITIONAL_CHINESE] = "TraChinese",
        [LanguageType.KOREAN] = "Korean",
        [LanguageType.VIETNAMESE] = "Viet",
        [LanguageType.THAI] = "Thai",
        [LanguageType.ASIAN_ENGLISH] = "AsiaEng",
        [LanguageType.ENGLISH] = "Eng",
    };
}
