namespace zr;

/// <summary>Translates what players say to each other.</summary>
public partial class TranslateManager : Singleton<TranslateManager>
{
    /// <summary>The number that game servers know a language by.</summary>
    public uint ConvertToServerLang(LanguageType lang) => lang switch
    {
        LanguageType.TRADITIONAL_CHINESE => GameConst.LANG_CHT,
        LanguageType.KOREAN => GameConst.LANG_KOREAN,
        LanguageType.ASIAN_ENGLISH => GameConst.LANG_ENGLISH,
        LanguageType.VIETNAMESE => GameConst.LANG_VIETNAMESE,
        LanguageType.THAI => GameConst.LANG_THAI,
        _ => GameConst.LANG_DEFAULT,
    };
}
