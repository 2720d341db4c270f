using Hearth;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json.Linq;

namespace zr;

/// <summary>Has a web service translate what players say to each other.</summary>
[ScriptVisible]
public class TranslateManager : Singleton<TranslateManager>
{
    /// <summary>The translation, and the name of its source language; each reply overwrites both.</summary>
    private readonly object?[] _result = new object?[2];

    public void GetTranslation(string content, Action<object?[]>? cb) => GetTranslation(content, Const.Language, cb);

    /// <param name="content">In any language.</param>
    /// <param name="to_lang">For English, pass <see cref="LanguageType.ASIAN_ENGLISH"/>; <see cref="LanguageType.ENGLISH"/> is not accepted.</param>
    /// <param name="cb">Gets the translation and the name of the source language; not called after a failure.</param>
    public void GetTranslation(string content, LanguageType to_lang, Action<object?[]>? cb)
    {
        // The key is part of the address, which therefore stays out of the log.
        var service = KilnSettings.Current.Chat;
        var url = $"{service.TranslateAddress}language/translate/v2/"
            + $"?q={Uri.EscapeDataString(content)}&target={CodeOf(to_lang)}&key={service.TranslateKey}";
        MainGame.HttpRequest?.POST(url, [], (_, _, error, reply, _) =>
        {
            if (!string.IsNullOrEmpty(error))
                GameDebug.LogError("翻译错误：" + error);
            else if (TryRead(reply))
                cb?.Invoke(_result);
        });
    }

    /// <param name="lang_abbr">As the service writes it, such as "en".</param>
    public string ConvertToLanguageName(string? lang_abbr) =>
        string.IsNullOrEmpty(lang_abbr) ? "" : TextHelper.GetConstText($"LANG_NAME_{lang_abbr.ToUpperInvariant()}");

    /// <summary>The number by which game servers know a language.</summary>
    public uint ConvertToServerLang(LanguageType lang) => lang switch
    {
        LanguageType.TRADITIONAL_CHINESE => GameConst.LANG_CHT,
        LanguageType.KOREAN => GameConst.LANG_KOREAN,
        LanguageType.ASIAN_ENGLISH => GameConst.LANG_ENGLISH,
        LanguageType.VIETNAMESE => GameConst.LANG_VIETNAMESE,
        LanguageType.THAI => GameConst.LANG_THAI,
        _ => GameConst.LANG_DEFAULT,
    };

    /// <summary>Does nothing: nothing of a session is kept.</summary>
    public void Reset()
    {
    }

    private static string CodeOf(LanguageType lang) => lang switch
    {
        LanguageType.SIMPLE_CHINESE => "zh-CN",
        LanguageType.TRADITIONAL_CHINESE => "zh-TW",
        LanguageType.KOREAN => "ko",
        LanguageType.ASIAN_ENGLISH => "en",
        LanguageType.VIETNAMESE => "vi",
        LanguageType.THAI => "th",
        _ => throw new ArgumentOutOfRangeException(nameof(lang)),
    };

    private bool TryRead(string reply)
    {
        if ((JsonText.ParseObject(reply)?["data"] as JObject)?["translations"] is not JArray { First: JObject first })
            return false;

        (_result[0], _result[1]) = (TextOf("translatedText"), ConvertToLanguageName(TextOf("detectedSourceLanguage")));
        return true;

        string? TextOf(string name) => (first[name] as JValue)?.Value as string;
    }
}
