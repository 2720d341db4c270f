namespace Kiln.Sample.Server;

/// <summary>The unit's life and buffs, and their effect on its attributes.</summary>
public abstract partial class Unit
{
    private const float SlowestShare = 0.1f;

    public Attributes Attributes { get; set; } = new();

    /// <summary>Changed through <see cref="Life"/>, which informs the clients.</summary>
    public long Health { get; internal set; }

    public bool IsAlive => Health > 0;

    public long MostHealth => Attributes[Attributes.MostHealth];

    /// <summary>Units on the same side never fight each other.</summary>
    public abstract uint Side { get; }

    public List<Buff> Buffs { get; } = [];

    /// <summary>When each skill can be cast again.</summary>
    public Dictionary<uint, long> ReadyAt { get; } = [];

    /// <summary>When the unit last gave or took damage.</summary>
    public long LastFought { get; internal set; }

    public float Attack =>
        Attributes[Attributes.Attack] * (1 + ShareOf(BuffRow.Attack) + (float)Attributes[Attributes.SkillRaise] / Attributes.Whole);

    public float Defence => Attributes[Attributes.Defence] * Math.Max(0, 1 + ShareOf(BuffRow.Defence));

    /// <summary>1 for the normal speed of the unit's kind.</summary>
    public float SpeedScale => Math.Max(SlowestShare, (float)Attributes[Attributes.SpeedScale] / Attributes.Whole + ShareOf(BuffRow.Speed));

    /// <summary>Units per second.</summary>
    public float Speed => Actor.Speed * SpeedScale;

    public bool CanAct => IsPresent && IsAlive && !Has(BuffRow.Stunned);

    /// <summary>Whether a buff gives the unit this status.</summary>
    public bool Has(string status)
    {
        foreach (var buff in Buffs)
        {
            if (buff.Row.Status == status)
                return true;
        }
        return false;
    }

    /// <summary>The total of one effect, over all buffs and their layers.</summary>
    public float ShareOf(string effect)
    {
        var share = 0f;
        foreach (var buff in Buffs)
            share += buff.Row.ShareOf(effect) * buff.Layers;
        return share;
    }
}
