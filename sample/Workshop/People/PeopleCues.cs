/*
 * Holds one table of cues for each vocation. A cue names a clip, the second in it at which the
 * effect begins, and the effect's path; one clip may have several. A figure takes its table when
 * it is made, as Shard.Make does, and Person.ToModel hands it on only for a whole person, not for
 * a single part.
 */
namespace Workshop;

/// <summary>The effects and camera shakes that go with each vocation's movements; the same for both genders.</summary>
internal static class PeopleCues
{
    /// <summary>
    /// Must stay above the tables: static fields are set in the order of the text, and a table set
    /// earlier would take in an empty cue.
    /// </summary>
    private static readonly Cue _dodge = new("dodge", 0, "Skill/Dust") { InWorld = true };

    /// <summary>
    /// At 0.53 seconds skill_3 sets off a ring, a quake and streaks together. The streaks are a
    /// Jolt with another effect, so they too last 0.4 seconds and are for the local player only.
    /// </summary>
    public static readonly Cue[] Warden =
    [
        _dodge,
        new("attack_1", 0.2f, "Skill/SwingHammer") { Life = 0.4f },
        new("attack_2", 0.2f, "Skill/SwingHammerBack") { Life = 0.4f },
        new("attack_3", 0.43f, "Skill/GroundRing") { InWorld = true, Scale = 0.4f },
        new("skill_1", 0, "Skill/Dust") { InWorld = true },
        new("skill_1", 0.33f, "Skill/SwingHammer") { Life = 0.4f },
        new("skill_3", 0.53f, "Skill/GroundRing") { InWorld = true, Life = 1.5f },
        Jolt("attack_3", 0.43f),
        Jolt("skill_1", 0.4f),
        Quake("skill_3", 0.53f),
        Jolt("skill_3", 0.53f) with { Effect = "Skill/Streaks" },
        Quake("skill_4", 0.7f),
    ];

    public static readonly Cue[] Emberwright =
    [
        _dodge,
        new("attack_1", 0.15f, "Skill/SwingStaff") { Life = 0.5f },
        new("attack_2", 0.15f, "Skill/SwingStaff") { Life = 0.5f },
        new("attack_3", 0.27f, "Skill/SwingStaff") { Life = 0.5f },
        new("skill_1", 0.27f, "Skill/SwingStaff") { Life = 0.5f },
        new("skill_2", 0.47f, "Skill/FireRing") { InWorld = true, Life = 1.2f },
        new("charge", 0, "Skill/ChargeGlow") { Life = 1.3f },
        Quake("skill_2", 0.5f),
        Jolt("skill_3", 0.2f),
    ];

    /// <summary>
    /// The jolts follow their effects by 0.03 or 0.04 seconds, as in attack_3 with 0.23 and 0.27,
    /// so move both when the timing changes.
    /// </summary>
    public static readonly Cue[] Shard =
    [
        _dodge,
        new("attack_1", 0.13f, "Skill/SwingBlades") { Life = 0.4f },
        new("attack_2", 0.13f, "Skill/SwingBlades") { Life = 0.4f },
        new("attack_3", 0.23f, "Skill/SwingBlades") { Life = 0.4f },
        // The effect begins after the rush, which hides the figure and its effects.
        new("skill_1", 0.2f, "Skill/Flicker") { InWorld = true },
        new("skill_2", 0.2f, "Skill/SplinterStorm") { Life = 1.2f },
        new("skill_3", 0.2f, "Skill/SwingBlades") { Life = 0.4f },
        new("skill_4", 0.13f, "Skill/SwingBlades") { Life = 0.4f },
        Jolt("attack_3", 0.27f),
        Jolt("skill_1", 0.23f),
        Jolt("skill_3", 0.23f),
    ];

    private static Cue Jolt(string clip, float seconds) => new(clip, seconds, "Skill/Jolt") { Life = 0.4f, OnlyLocalPlayer = true };

    /// <summary>
    /// Only the effect differs from a Jolt; a change to Jolt's life or audience changes this as
    /// well.
    /// </summary>
    private static Cue Quake(string clip, float seconds) => Jolt(clip, seconds) with { Effect = "Skill/Quake" };
}
