using Hearth;

namespace zr;

/// <summary>Kinds of numbers and words that fly up in a fight. Writing them is not built yet.</summary>
[ScriptVisible]
public static partial class FightEffectHelp
{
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

    /// <summary>Which of the window's levels a kind is shown on.</summary>
    public static int GetLayoutLevel(FightEffectType type) => 0;

    /// <summary>Writes the value as this kind shows it.</summary>
    public static void SetEffectValue(FightEffectType effectType, Label valueLabel, long value = 0, bool show_percent = false, string push_str = "")
    {
    }
}
