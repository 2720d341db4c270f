/*
 * Turns an item's attributes into text for its tip and adds up their scores. A minimum and a
 * maximum attack are two attributes but appear as one range, so AttackRanges joins them and
 * BesideAttack yields the rest. GetEquipCustomBaseDes and GetEquipBaseDes build finished text that
 * way, whereas GetEquipBaseDesItemArray takes its attack group from the DBAttrs table and returns
 * separate fields. The methods keep no state between calls.
 */
using Hearth;

namespace zr.Equip;

/// <remarks>The base attributes of equipment as lines of its tip, and their scores.</remarks>
public static partial class EquipHelper
{
    /// <summary>A line of a tip.</summary>
    [ScriptVisible]
    public class AttributeDescItem
    {
        public string PropName = "";
        public string ValueStr = "";
        /// <summary>
        /// The attribute's id, which is also the sort key; the attack line uses the first id of its
        /// group.
        /// </summary>
        public uint PropSortId;

        /// <summary>Whether the name is a text with the value's placeholder in its middle.</summary>
        public bool IsMiddle;
    }

    /// <summary>The ids of a minimum and a maximum attack.</summary>
    private readonly record struct AttackPair(uint Min, uint Max);

    private static readonly AttackPair _equipAttack = new(GameConst.AR_MIN_ATTACK_EQUIP, GameConst.AR_MAX_ATTACK_EQUIP);
    private static readonly AttackPair _baseAttack = new(GameConst.AR_MIN_ATTACK_BASE, GameConst.AR_MAX_ATTACK_BASE);
    private static readonly AttackPair _finalAttack = new(GameConst.AR_MIN_ATTACK, GameConst.AR_MAX_ATTACK);
    /// <summary>
    /// The order sets the order of the lines in GetEquipCustomBaseDes. BesideAttack leaves out the
    /// ids of these pairs, so a new pair belongs here too.
    /// </summary>
    private static readonly AttackPair[] _attackPairs = [_equipAttack, _baseAttack, _finalAttack];

    /// <summary>A name of two characters is spread to the width of four.</summary>
    public static string GetEquipBaseAttrOri(uint baseId)
    {
        // A missing table or row gives an empty name. "AB" becomes "A", four spaces, "B", while
        // names of other lengths stay as they are.
        var name = DBBattlePower.Instance?.GetBattlePowerInfo(baseId)?.name ?? "";
        return name.Length == 2 ? $"{name[0]}    {name[1]}" : name;
    }

    /// <summary>The ranges of attack, then the attributes that are no attack.</summary>
    public static List<string> GetEquipCustomBaseDes(ActorAttribute attr) =>
    [
        .. AttackRanges(attr, _attackPairs).Select(range => range.Low == range.High
            ? ConstFormat("CODE_TEXT_LOCALIZATION_49", range.High)
            : ConstFormat("CODE_TEXT_LOCALIZATION_50_2", range.Low, range.High)),
        .. BesideAttack(attr).Select(other => $"{other.OrigName} +{other.ValuesFormat}"),
    ];

    /// <summary>One range of attack, then a line for each attribute that is no attack.</summary>
    /// <param name="color">An opening colour tag, or nothing.</param>
    public static string GetEquipBaseDes(ActorAttribute attr, string? color)
    {
        var isColoured = !string.IsNullOrEmpty(color);
        // The order of the pairs is a priority here, since only the first range is used: with both
        // final and equipment attack present, the final one is shown. A pair of 10 and 10 is
        // written as one number, 10 and 15 as a range.
        var attacks = AttackRanges(attr, _baseAttack, _finalAttack, _equipAttack).Select(range =>
            (isColoured, range.Low == range.High) switch
            {
                (true, true) => ConstFormat("CODE_TEXT_LOCALIZATION_53", color, range.High),
                (true, false) => ConstFormat("CODE_TEXT_LOCALIZATION_54", color, range.Low, range.High),
                (false, true) => ConstFormat("CODE_TEXT_LOCALIZATION_51", range.High),
                (false, false) => ConstFormat("CODE_TEXT_LOCALIZATION_50", range.Low, range.High),
            });
        var lines = BesideAttack(attr).Select(other => isColoured ? $"{color}{other.Name}</color>\n" : other.Name + "\n");
        // Without a complete pair the text starts with the other attributes. The query is lazy, so
        // only the range that is used gets formatted.
        return attacks.FirstOrDefault("") + string.Concat(lines);
    }

    public static List<AttributeDescItem> GetEquipBaseDesItemArray(ActorAttribute attr, bool needSort)
    {
        var table = DBManager.Instance.GetDB<DBAttrs>();
        var items = new List<AttributeDescItem>();
        // Matches only a group with at least one member; otherwise there is no attack line.
        if (table?.GetAtkGroupItem(attr) is { ItemArray: [var first, ..] group })
        {
            // A group of one, or a second attribute that is absent, counts as 0.
            var second = group.Count > 1 ? attr.GetAttr(group[1].Id)?.Value ?? 0 : 0;
            items.Add(new AttributeDescItem
            {
                PropName = ConstFormat("COMMON_ATTR_ATTACK_GROUP_NAME"),
                ValueStr = table.GetGroupStr(attr[first.Id].Value, second),
                PropSortId = first.Id,
            });
        }

        foreach (var (id, attribute) in attr)
        {
            // Members of the group are already covered by the line above. Without the table
            // nothing counts as a member, and attack attributes are listed one by one.
            if (table?.IsAtkGroupAttr(id) == true || attribute is not DefaultActorAttribute other)
                continue;

            // For a middle text the name still holds its placeholder, and the reader of the item
            // has to put ValueStr in.
            items.Add(new AttributeDescItem
            {
                PropName = other.IsMiddleDes ? other.Desc : other.OrigName,
                ValueStr = other.ValuesFormat,
                PropSortId = id,
                IsMiddle = other.IsMiddleDes,
            });
        }
        // Unsorted, the attack line comes first and the others follow in the order of attr.
        // Sorted, it moves to the place of its id. Ids do not repeat, so the unstable sort does no
        // harm.
        if (needSort)
            items.Sort((a, b) => a.PropSortId.CompareTo(b.PropSortId));
        return items;
    }

    /// <summary>
    /// Each score is cast to int before it is added, so a fraction is lost per attribute: 1.6 and
    /// 1.6 would give 2, not 3. Types without a case of their own use the general Score, and a sum
    /// beyond the range of int throws.
    /// </summary>
    public static int GetEquipBaseAttrScoreByType(AttrScoreGType type, ActorAttribute baseAttr) =>
        baseAttr.Values.OfType<DefaultActorAttribute>().Sum(attribute => (int)(type switch
        {
            AttrScoreGType.EquipBase => attribute.GetEquipScore(),
            AttrScoreGType.EquipStrength => attribute.GetEquipStrengthScore(),
            AttrScoreGType.EquipBaptize => attribute.GetEquipBaptizeScore(),
            _ => attribute.Score,
        }));

    /// <summary>
    /// A pair counts only if both ids are present; a lone minimum gives no range.
    /// </summary>
    private static IEnumerable<(long Low, long High)> AttackRanges(ActorAttribute attr, params AttackPair[] pairs) =>
        pairs.Where(pair => attr.ContainsKey(pair.Min) && attr.ContainsKey(pair.Max))
            .Select(pair => (attr[pair.Min].Value, attr[pair.Max].Value));

    /// <summary>
    /// Attack ids are dropped even if their partner is missing, and so are values that are not a
    /// DefaultActorAttribute.
    /// </summary>
    private static IEnumerable<DefaultActorAttribute> BesideAttack(ActorAttribute attr) =>
        attr.Where(entry => !_attackPairs.Any(pair => entry.Key == pair.Min || entry.Key == pair.Max))
            .Select(entry => entry.Value).OfType<DefaultActorAttribute>();

    /// <summary>
    /// The text goes through string.Format even without values, so a literal brace in it has to be
    /// doubled.
    /// </summary>
    private static string ConstFormat(string key, params object?[] values) => string.Format(TextHelper.GetConstText(key), values);
}
