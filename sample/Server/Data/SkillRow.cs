namespace Kiln.Sample.Server;

/// <summary>What a skill requires and how long it takes; times in seconds, lengths in units.</summary>
public sealed class SkillRow
{
    private const uint TargetNeeded = 1;

    public SkillRow(TableRow row, TableFile file)
    {
        Id = row.Id("id");
        LearnedAs = row.Id("parent_skill") is > 0 and var parent ? parent : Id;
        NeedsTarget = row.Id("find_target") == TargetNeeded;
        Range = row.Hundredths("range");
        Cost = row.Number("cost");
        Cooldown = row.Thousandths("cd");
        Duration = row.Thousandths("rigidity_time");
        LongestCharge = row.Thousandths("max_sing_time");
        IsChain = row.Text("target") == "thunder";
        HitDelay = file.Find("data_battle_fx", "id", Id)?.Thousandths("hit_time") ?? 0;
        Outcome = file.Find("rule_skill", "id", Id) is { } outcome ? new SkillOutcome(outcome) : null;

        // A rush ends at its target; a dodge has no target, and goes as far as its speed takes it.
        if (row.Thousandths("casting_move_time") is > 0 and var moveTime)
            RushLength = NeedsTarget ? Range : row.Hundredths("casting_move_speed") * moveTime;

        var volley = file.Find("data_fly_word_mul_cfg", "id", row.Id("mul_words_cfg_id"))?.Groups("multi_bullet_delay");
        var bulletId = volley is [[_, var first], ..] ? (uint)TableRow.NumberOf(first) : row.Id("bullet_id");
        if (!IsChain && file.Find("bullet_trace", "type_idx", bulletId) is { } bullet)
            BulletSpeed = bullet.Hundredths("speed") is > 0 and var speed ? speed : float.PositiveInfinity;
    }

    public uint Id { get; }

    /// <summary>The skill with which this one is learned: for the steps of a combo, the first step.</summary>
    public uint LearnedAs { get; }

    public bool NeedsTarget { get; }

    public float Range { get; }

    public long Cost { get; }

    public float Cooldown { get; }

    /// <summary>Time that the skill takes at normal attack speed.</summary>
    public float Duration { get; }

    /// <summary>0 if the skill is not charged.</summary>
    public float LongestCharge { get; }

    /// <summary>Whether the skill jumps from one foe to the next.</summary>
    public bool IsChain { get; }

    /// <summary>Time from the cast to the blow, or to the start of the bullet.</summary>
    public float HitDelay { get; }

    /// <summary>The furthest that the skill can carry its caster.</summary>
    public float RushLength { get; }

    /// <summary>Null for a skill without bullets.</summary>
    public float? BulletSpeed { get; }

    /// <summary>Null for a skill that hits nobody and gives no buff.</summary>
    public SkillOutcome? Outcome { get; }
}
