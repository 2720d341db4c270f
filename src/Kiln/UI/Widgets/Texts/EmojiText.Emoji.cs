using System.Text.RegularExpressions;
using Hearth;

/// <summary>Small pictures in the text, which come from one large picture by a map.</summary>
public partial class EmojiText
{
    private const string EquipTipsMark = "EquipTips";

    /// <summary>Stands for a picture in texts whose pictures were found before.</summary>
    private const string Placeholder = "[A]";

    [ScriptVisible]
    public enum EmojiMaterialType
    {
        None = 0,
        Default = 1,
        EquipTips = 2,
    }

    /// <summary>Where a picture lies, as parts of the large one, and how many characters stand for it.</summary>
    [ScriptVisible]
    public record struct EmojiInfo(float x, float y, float size, int len);

    private static readonly Dictionary<EmojiMaterialType, Dictionary<string, EmojiInfo>> _maps = [];

    /// <summary>Pictures by the character where they begin.</summary>
    private readonly Dictionary<int, EmojiInfo> _emoji = [];

    /// <summary>Found by the layout, for a text that holds placeholders.</summary>
    private readonly Dictionary<int, EmojiInfo> _emojiCache = [];

    static EmojiText() => Kiln.Singletons.Register(_maps.Clear);

    private Dictionary<string, EmojiInfo> EmojiMap => GetEmojiIndex(GetMaterialType(Material.Name));

    public static string GetEmojiTextName(EmojiMaterialType type) => type == EmojiMaterialType.EquipTips
        ? "Assets/Res/L_UI/Textures/Emoji/Output/emoji_equipTips.txt"
        : "Assets/Res/L_UI/Textures/Emoji/Output/emoji.txt";

    public static EmojiMaterialType GetMaterialType(string materialName) =>
        materialName.Contains(EquipTipsMark, StringComparison.Ordinal) ? EmojiMaterialType.EquipTips : EmojiMaterialType.Default;

    /// <summary>The pictures by their tags; empty until the game has loaded the map.</summary>
    public static Dictionary<string, EmojiInfo> GetEmojiIndex(EmojiMaterialType type)
    {
        if (_maps.TryGetValue(type, out var known))
            return known;
        var file = AssemblyBridge.Instance.ComponentEmployer?.GetEmojiTxt((int)type);
        return file is null ? [] : _maps[type] = EmojiMapFile.Read(file.Text, GetEmojiTextName(type));
    }

    /// <summary>Finds the pictures once, for a text that is to be shortened or measured.</summary>
    /// <returns>The text with placeholders, to be set as this one's.</returns>
    public string GenerateEmojiCache(string text)
    {
        _emojiCache.Clear();
        // Other pictures may stand in the same placeholders.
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
