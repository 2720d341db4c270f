using Hearth;
using Newtonsoft.Json.Linq;

namespace zr;

/// <summary>Selects texts and resource paths for the current language.</summary>
[ScriptVisible]
public sealed class LocalizeManager : Tessel.Singleton<LocalizeManager>
{
    /// <summary>Texts of the start-up screens; null for a language without them.</summary>
    public ILocalize? Localize;

    /// <summary>Replacements for a path, by language. Paths that differ only in letter case are the same.</summary>
    private readonly Dictionary<string, Dictionary<LanguageType, string>> _paths = new(StringComparer.OrdinalIgnoreCase);

    private LanguageType[] _languages = [];

    public string GetLocalizationCfgFilePath(LanguageType lang) => $"Assets/Res/{lang}.txt";

    /// <summary>Sets the texts of the current language, and the languages of the current region.</summary>
    public void Init()
    {
        Localize = Const.Language switch
        {
            LanguageType.TRADITIONAL_CHINESE => new TraditionalChineseLocalize(),
            LanguageType.KOREAN => new KoreanLocalize(),
            LanguageType.ENGLISH => new EnglishLocalize(),
            LanguageType.ASIAN_ENGLISH or LanguageType.VIETNAMESE or LanguageType.THAI => null,
            _ => new SimpleChineseLocalize(),
        };
        _languages = Const.Region switch
        {
            RegionType.KOREA => [LanguageType.KOREAN],
            RegionType.HKTW => [LanguageType.TRADITIONAL_CHINESE],
            RegionType.SEASIA =>
                [LanguageType.SIMPLE_CHINESE, LanguageType.ASIAN_ENGLISH, LanguageType.THAI, LanguageType.VIETNAMESE],
            RegionType.EUROPE => [LanguageType.ENGLISH],
            _ => [],
        };
    }

    /// <summary>Replaces the path with that of the current language, if there is one.</summary>
    public void LocalizePath(ref string path)
    {
        if (_paths.TryGetValue(path, out var others) && others.TryGetValue(Const.Language, out var other))
            path = other;
    }

    /// <summary>The path in all languages of the region; only the path itself if there are no others.</summary>
    public List<string> RegionLocalizePaths(string path)
    {
        var found = new List<string>();
        if (_paths.TryGetValue(path, out var others))
        {
            foreach (var language in _languages)
            {
                if (others.TryGetValue(language, out var other))
                    found.Add(other);
            }
        }
        if (found.Count == 0)
            found.Add(path);
        return found;
    }

    /// <summary>Adds the paths of a language file; the first entry for a path and language stays.</summary>
    public void ParseLocalizationData(string? content)
    {
        if (string.IsNullOrEmpty(content))
            return;
        foreach (var (path, others) in JObject.Parse(content))
        {
            var known = _paths.GetValueOrDefault(path) ?? [];
            foreach (var (language, other) in (JObject)others!)
                known.TryAdd(Enum.Parse<LanguageType>(language), (string)other!);
            if (path.Length > 0)
                _paths[path] = known;
        }
    }

    /// <summary>Reads the region's language files again from the working folder.</summary>
    public void InitLocalizationResMapData()
    {
        _paths.Clear();
        foreach (var file in GetAllRegionLocalizationCfgFilePath())
            ParseLocalizationData(File.ReadAllText(file));
    }

    public List<string> GetAllRegionLocalizationCfgFilePath() =>
        _languages.Select(GetLocalizationCfgFilePath).Where(File.Exists).ToList();
}
