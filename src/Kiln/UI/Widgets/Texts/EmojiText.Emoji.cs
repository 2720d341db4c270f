using System.Text.RegularExpressions;
using Hearth;

/// <summary>Small pictures in the text, taken from one large picture by means of a map.</summary>
public partial class EmojiText
{
    private const string EquipTipsMark = "EquipTips";

    /// <summary>Replaces a picture's tag in texts whose pictures are already known.</summary>
    private const string Placeholder = "[A]";

    [ScriptVisible]
    public enum EmojiMaterialType
    {
        None = 0,
        Default = 1,
        EquipTips = 2,
    }

    /// <summary>A picture's place, as fractions of the large one, and the number of characters that represent it.</summary>
    [ScriptVisible]
    public record struct EmojiInfo(float x, float y, float size, int len);

    private static readonly Dictionary<EmojiMaterialType, Dictionary<string, EmojiInfo>> _maps = [];

    /// <summary>Pictures by the index of their first character.</summary>
    private readonly Dictionary<int, EmojiInfo> _emoji = [];

    /// <summary>Pictures found by <see cref="GenerateEmojiCache"/>, for a text with placeholders.</summary>
    private readonly Dictionary<int, EmojiInfo> _emojiCache = [];

    static EmojiText() => Kiln.Singletons.Register(_maps.Clear);

    private Dictionary<string, EmojiInfo> EmojiMap => GetEmojiIndex(GetMaterialType(Material.Name));

    public static string GetEmojiTextName(EmojiMaterialType type) => type == EmojiMaterialType.EquipTips
        ? "Assets/Res/L_UI/Textures/Emoji/Output/emoji_equipTips.txt"
        : "Assets/Res/L_UI/Textures/Emoji/Output/emoji.txt";

    public static EmojiMaterialType GetMaterialType(string materialName) =>
        materialName.Contains(EquipTipsMark, StringComparison.Ordinal) ? EmojiMaterialType.EquipTips : EmojiMaterialType.Default;

    /// <summary>The pictures by tag; empty until the game has loaded the map.</summary>
    public static Dictionary<string, EmojiInfo> GetEmojiIndex(EmojiMaterialType type)
    {
        if (_maps.TryGetValue(type, out var known))
            return known;
        var file = AssemblyBridge.Instance.ComponentEmployer?.GetEmojiTxt((int)type);
        return file is null ? [] : _maps[type] = EmojiMapFile.Read(file.Text, GetEmojiTextName(type));
    }

    /// <summary>Finds the pictures once, for a text that will be shortened or measured.</summary>
    /// <returns>The text with placeholders, to be set as this label's text.</returns>
    public string GenerateEmojiCache(string text)
    {
        _emojiCache.Clear();
        // The same placeholders may now stand for other pictures.
        MarkMeshDirty();
        if (string.IsNullOrEmpty(text) || !RichText)
            return text;
        var map = EmojiMap;
        var saved = 0;
        foreach (Match tag in EmojiPattern().Matches(LinkPattern().Replace(text, "$1")))
        {
            if (!map.TryGetValue(tag.Value, out var emoji))
                continue;
            _emojiCache[tag.Index - saved] = emoji with { len = Placeholder.Length };
            saved += tag.Length - Placeholder.Length;
            text = text.Replace(tag.Value, Placeholder);
        }
        return text;
    }

    private void FindEmoji()
    {
        _emoji.Clear();
        if (!RichText)
            return;
        foreach (var (place, emoji) in _emojiCache)
            _emoji[place] = emoji;
        if (_emojiCache.Count > 0 || !Text.Contains('['))
            return;
        var map = EmojiMap;
        if (map.Count == 0)
            return;
        foreach (Match tag in EmojiPattern().Matches(Text))
            if (map.TryGetValue(tag.Value, out var emoji))
                _emoji[tag.Index] = emoji with { len = tag.Length };
    }

    [GeneratedRegex(@"\[[0-9A-Za-z]+?\]")]
    private static partial Regex EmojiPattern();
}
