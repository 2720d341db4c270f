/*
 * Offers two independent checks: a word tree, which AddSensitiveWord fills and which masking and
 * lookup read, and a set of patterns that decide which characters a name may contain. The name
 * checks do not consult the word list, so a caller that needs both must ask for both. Words and
 * texts reach the tree unchanged, which makes the word search sensitive to letter case.
 */
using System.Text.RegularExpressions;
using Hearth;

namespace zr;

/// <summary>Masks forbidden words in what players type, and checks whether names are allowed.</summary>
[ScriptVisible]
public partial class SensitiveWordsFilter : Singleton<SensitiveWordsFilter>
{
    private readonly WordTrie _words = new();

    public void AddSensitiveWord(string sensitiveWord) => _words.Add(sensitiveWord);

    /// <summary>
    /// The longest word at a position wins and the search resumes behind it: with "ab" and "abc"
    /// listed, "xabcd" becomes "x***d".
    /// </summary>
    public string Filter(string raw) => _words.MaskAll(raw);

    public string GetFilterString(string raw) => Filter(raw);

    public bool IsHaveSensitiveWords(string raw) => _words.IsIn(raw);

    public bool IsInputUserNameLegal(string input) => IsInputUserNameLegal(input, Const.Region);

    public bool IsInputUserNameLegal(string input, RegionType region) => region switch
    {
        RegionType.SEASIA => SouthEastAsian().IsMatch(input),
        RegionType.KOREA => Korean().IsMatch(input),
        _ => Chinese().IsMatch(input),
    };

    public bool IsInputUserNameLegal(string input, LanguageType lang) => lang switch
    {
        LanguageType.KOREAN => Korean().IsMatch(input),
        LanguageType.ASIAN_ENGLISH => English().IsMatch(input),
        LanguageType.VIETNAMESE => Vietnamese().IsMatch(input),
        LanguageType.THAI => Thai().IsMatch(input),
        _ => Chinese().IsMatch(input),
    };

    /// <summary>Removes every character outside the basic plane.</summary>
    public string ReplaceEmoji(string input) => Surrogates().Replace(input, "");

    /// <summary>
    /// As in the other name patterns, + refuses an empty name, and \z, unlike $, also refuses a
    /// line break at the end.
    /// </summary>
    [GeneratedRegex(@"^[\u0e00-\u0e7f\u0041-\u1ef9\u4e00-\u9fa5_a-zA-Z0-9]+\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex SouthEastAsian();

    [GeneratedRegex(@"^[\uAC00-\uD7A3_a-zA-Z0-9]+\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Korean();

    [GeneratedRegex(@"^[\u4e00-\u9fa5_a-zA-Z0-9]+\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Chinese();

    [GeneratedRegex(@"^[_a-zA-Z0-9]+\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex English();

    [GeneratedRegex(@"^[\u0041-\u1ef9_a-zA-Z0-9]+\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Vietnamese();

    [GeneratedRegex(@"^[\u0e00-\u0e7f_a-zA-Z0-9]+\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Thai();

    /// <summary>
    /// Matches one half of a surrogate pair at a time, so Replace removes both; symbols inside the
    /// basic plane, such as U+2764, stay.
    /// </summary>
    [GeneratedRegex(@"\p{Cs}")]
    internal static partial Regex Surrogates();
}
