/*
 * Turns fight results into rising numbers and words: a damage effect code becomes a display kind,
 * a panel gets its pace from a database row, a kind gets its level from the layout table, and a
 * label gets its text. The public methods don't call one another, so the caller carries the kind
 * from one to the next. The only state is the cache of paces, which fills on demand and is emptied
 * through Singletons.
 */
using Hearth;
using Kiln;
using static zr.Damage;

namespace zr;

/// <summary>Defines the numbers and words that rise in a fight: their kinds, pace, level and text.</summary>
[ScriptVisible]
public static class FightEffectHelp
{
    /// <summary>
    /// The layout table is searched by these member names, so renaming one loses its level.
    /// SetEffectValue and IsWord test ranges of the numbers, so a new kind's number decides how it
    /// is written.
    /// </summary>
    [ScriptVisible]
    public enum FightEffectType
    {
        none = 0,
        EnemyDamage = 1,
        Attendant_damage = 2,
        CriticEnemyDamage = 3,
        CriticAttendantDamage = 4,
        OurDamage = 5,
        BounceDamage = 6,
        Dodge = 7,
        Parry = 8,
        Invincible = 9,
        Accelerate = 10,
        AddHp = 11,
        AddMp = 12,
        AddExp = 13,
        AddSp = 14,
        AttackSp = 15,
        Immune = 16,
        OneHitKill = 17,
        DamageDrain = 18,
        AbsoluteDoge = 19,
        FollowAttack = 20,
        Mercenary_damage_1 = 21,
        CriticMercenaryDamage_1 = 22,
        Mercenary_damage_2 = 23,
        CriticMercenaryDamage_2 = 24,
    }

    /// <summary>Groups that share a pace.</summary>
    [ScriptVisible]
    public enum FightEffectPanelType
    {
        /// <summary>
        /// The number is also the id of the panel's row in data_fight_effect.
        /// </summary>
        MonsterDamage = 1,
        PlayerDamage = 2,
        DamageEffect = 3,
        BuffTip = 4,
    }

    private static readonly Dictionary<FightEffectPanelType, FightEffectPlayData> _paces = [];

    static FightEffectHelp() => Singletons.Register(_paces.Clear);

    /// <summary>The pace of a panel. A panel without a row has the default pace, and is looked up again next time.</summary>
    public static FightEffectPlayData GetFightEffectPlayData(FightEffectPanelType panel)
    {
        if (_paces.TryGetValue(panel, out var pace))
            return pace;
        if (DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_fight_effect", "id", (uint)panel) is not [var row, ..])
            return new FightEffectPlayData();

        return _paces[panel] = new FightEffectPlayData
        {
            HurryPlayTimeBySeconds = DBTextResource.ParseF(row["hurry_play_time"]),
            NormalPlayDeltaTimeBySeconds = DBTextResource.ParseF(row["normal_play_delta_time"]),
            HurryPlayDeltaTimeBySeconds = DBTextResource.ParseF(row["hurry_play_delta_time"]),
            NormalContainerSize = DBTextResource.ParseI(row["normal_container_size"]),
            HurryContainerSize = DBTextResource.ParseI(row["hurry_container_size"]),
        };
    }

    /// <summary>The window's level on which a kind is shown.</summary>
    public static int GetLayoutLevel(FightEffectType type) =>
        DBManager.Instance.GetDB<DBFightEfffectLayout>()?.GetOneItem(Enum.GetName(type) ?? "")?.Level ?? 0;

    /// <summary>
    /// Codes without a case give none, which SetEffectValue logs as undefined, so check for it
    /// before writing a label.
    /// </summary>
    public static FightEffectType GetFightEffectTypeByDamageEffect(uint kind) => (EDamageEffect)kind switch
    {
        EDamageEffect.DE_BLOCK => FightEffectType.Parry,
        EDamageEffect.DE_CRITIC => FightEffectType.CriticEnemyDamage,
        EDamageEffect.DE_DODGE => FightEffectType.Dodge,
        EDamageEffect.DE_HP_STEAL => FightEffectType.AddHp,
        EDamageEffect.DE_EN_STEAL => FightEffectType.AddMp,
        EDamageEffect.DE_RE_HURT => FightEffectType.BounceDamage,
        EDamageEffect.DE_HURT_RELIEF => FightEffectType.DamageDrain,
        EDamageEffect.DE_SUPER => FightEffectType.Invincible,
        EDamageEffect.DE_KILL => FightEffectType.OneHitKill,
        EDamageEffect.DE_ABSOLUTE_DOGE => FightEffectType.AbsoluteDoge,
        EDamageEffect.DB_FOLLOW_ATTACK => FightEffectType.FollowAttack,
        _ => FightEffectType.none,
    };

    /// <summary>Writes the value in the format of its kind; words keep the label's own text.</summary>
    public static void SetEffectValue(FightEffectType effectType, Label? valueLabel, long value = 0, bool show_percent = false, string push_str = "")
    {
        // Rejects none as well as numbers beyond the last kind; a kind added at the end needs a
        // new upper bound here.
        if (effectType is < FightEffectType.EnemyDamage or > FightEffectType.CriticMercenaryDamage_2)
            GameDebug.LogError($"undefined FightEffectType {effectType}");
        else if (valueLabel != null && !IsWord(effectType))
            valueLabel.Text = TextOf(effectType, value, show_percent);

        // Runs for words too, so the suffix follows the label's own text.
        if (valueLabel != null && !string.IsNullOrEmpty(push_str))
            valueLabel.Text += push_str;
    }

    /// <summary>
    /// The words are 7 to 9 and 16 to 19, since "and" binds tighter than "or"; all other kinds show
    /// a number.
    /// </summary>
    private static bool IsWord(FightEffectType type) =>
        type is >= FightEffectType.Dodge and <= FightEffectType.Invincible or >= FightEffectType.Immune and <= FightEffectType.AbsoluteDoge;

    private static string TextOf(FightEffectType type, long value, bool isPercent)
    {
        // Bounced damage is shown as a loss: 120 becomes -120, and a value already negative stays
        // as it is.
        if (type == FightEffectType.BounceDamage && value > 0)
            value = -value;

        var prefix = type == FightEffectType.Attendant_damage ? TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_25") : "";
        // Zero and negative values get no plus. A FollowAttack of 50 reads 50, but +50% as a
        // percentage, while an AddHp of 50 reads +50.
        var sign = value > 0 && (isPercent || type != FightEffectType.FollowAttack) ? "+" : "";
        return string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{prefix}{sign}{value}{(isPercent ? "%" : "")}");
    }
}
