using Hearth;

namespace zr;

/// <summary>Picks the texts and resource paths of the current language.</summary>
[ScriptVisible]
public partial class LocalizeManager : Tessel.Singleton<LocalizeManager>
{
    /// <summary>Texts of the start-up screens; none for a language without them.</summary>
    public ILocalize? Localize;

    public static string GetLocalizationCfgFilePath(LanguageType lang) => $"Assets/Res/{lang}.txt";

    /// <summary>Takes over the paths and texts that a language replaces.</summary>
    public void ParseLocalizationData(string content)
    {
    }
}
