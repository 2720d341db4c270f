using System.Text.RegularExpressions;

namespace zr;

/// <summary>The stricter list for names in Korea, which ignores letter case.</summary>
public partial class SensitiveWordsFilterPlayerName : Singleton<SensitiveWordsFilterPlayerName>
{
    private readonly WordTrie _words = new();

    public void AddSensitiveWord(string sensitiveWord) => _words.Add(ToLowerWord(sensitiveWord));

    /// <summary>Converts the caller's text to lower case and returns it masked.</summary>
    public string Filter(ref string raw) => _words.MaskAll(raw = ToLowerWord(raw));

    public string GetFilterString(string raw) => Filter(ref raw);

    public bool IsHaveSensitiveWords(string raw) => _words.IsIn(ToLowerWord(raw));

    public string ToLowerWord(string word) => word.ToLowerInvariant();

    public bool IsInputUserNameLegal(string input) => KoreanName().IsMatch(input);

    public string ReplaceEmoji(string input) => SensitiveWordsFilter.Surrogates().Replace(input, "");

    [GeneratedRegex(@"^[\uAC00-\uD7A3_a-zA-Z0-9]+\z")]
    private static partial Regex KoreanName();
}
