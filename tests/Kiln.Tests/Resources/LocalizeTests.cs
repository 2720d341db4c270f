/*
 * Checks how a start picks a language and what follows from it for asset paths and start-up texts.
 * Const.Language is the shared state, set through Const.SetRegion in the first test and directly
 * in the others. LocalizeManager.Instance depends on it when a path is localized, so one manager
 * gives different paths after a change.
 */
using System.Globalization;
using Hearth;
using zr;

namespace Kiln.Tests.Resources;

/// <summary>What the region and the language decide at a start.</summary>
public sealed class LocalizeTests : GameTest
{
    /// <summary>
    /// A chosen language goes before the system's: THAI on en-GB gives THAI. In SEASIA, English
    /// becomes ASIAN_ENGLISH if the system is not English, as with ENGLISH on th-TH.
    /// </summary>
    [Theory]
    [InlineData(RegionType.CHINA, "", "en-GB", LanguageType.SIMPLE_CHINESE)]
    [InlineData(RegionType.KOREA, "", "en-GB", LanguageType.KOREAN)]
    [InlineData(RegionType.SEASIA, "", "en-GB", LanguageType.ENGLISH)]
    [InlineData(RegionType.SEASIA, "", "zh-TW", LanguageType.ASIAN_ENGLISH)]
    [InlineData(RegionType.SEASIA, "ENGLISH", "th-TH", LanguageType.ASIAN_ENGLISH)]
    [InlineData(RegionType.SEASIA, "THAI", "en-GB", LanguageType.THAI)]
    public void A_region_implies_a_language(RegionType region, string chosen, string system, LanguageType language)
    {
        AssemblyBridge.Instance.ComponentEmployer = new ZComponent();
        Application.Device.Language = new CultureInfo(system);
        PQOSManager.getOSBridge().setLocaleLanguage(chosen);
        Const.SetRegion(region);
        Assert.Equal(language, Const.Language);
    }

    [Fact]
    public void Paths_are_replaced_by_language_and_the_first_entry_counts()
    {
        var paths = LocalizeManager.Instance;
        paths.ParseLocalizationData("""{ "Assets/Res/Sign.png": { "ENGLISH": "Assets/Res/En.png" } }""");
        // The second text adds THAI to the same key but does not replace the ENGLISH path.
        paths.ParseLocalizationData("""{ "Assets/Res/Sign.png": { "ENGLISH": "Assets/Res/Other.png", "THAI": "Assets/Res/Thai.png" } }""");
        // Korean has no entry, so the path comes back untouched; the other two are found although
        // their case differs from the key's.
        Assert.Equal("assets/res/sign.PNG", In(LanguageType.KOREAN));
        Assert.Equal("Assets/Res/En.png", In(LanguageType.ENGLISH));
        Assert.Equal("Assets/Res/Thai.png", In(LanguageType.THAI));

        string In(LanguageType language)
        {
            Const.Language = language;
            var path = "assets/res/sign.PNG";
            paths.LocalizePath(ref path);
            return path;
        }
    }

    [Fact]
    public void Scripts_read_the_start_up_texts()
    {
        Const.Language = LanguageType.ENGLISH;
        LocalizeManager.Instance.Init();
        var read = LuaScriptMgr.Instance.DoString("return zr.LocalizeManager.Instance.Localize.BtnRetry", "test");
        Assert.Equal([LocalizeManager.Instance.Localize!.BtnRetry], read);
    }
}
