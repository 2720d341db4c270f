/*
 * Maps a material type to the path of its emoji text asset; values other than EquipTips, even
 * undefined ones, get the default path.
 */
using Hearth;

/// <summary>A text with small pictures and links.</summary>
public partial class EmojiText : Label
{
    public enum EmojiMaterialType
    {
        Default = 0,
        EquipTips = 2,
    }

    public static string GetEmojiTextName(EmojiMaterialType type) => type == EmojiMaterialType.EquipTips
        ? "Assets/Res/L_UI/Textures/Emoji/Output/emoji_equipTips.txt"
        : "Assets/Res/L_UI/Textures/Emoji/Output/emoji.txt";
}
