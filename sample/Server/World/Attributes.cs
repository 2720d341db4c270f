using Net;

namespace Kiln.Sample.Server;

/// <summary>A unit's strength without its buffs, by the attribute numbers of the client's tables.</summary>
public sealed class Attributes
{
    public const uint Attack = 1000, Defence = 1003, MostHealth = 1004, MostEnergy = 1007, BattlePower = 2001;

    /// <summary>In ten-thousandths, like all shares.</summary>
    public const uint SpeedScale = 224, AttackSpeedRaise = 215, SkillRaise = 1016;

    /// <summary>Hundredths of a unit per second.</summary>
    public const uint FinalSpeed = 1024;

    /// <summary>A share of 100 percent.</summary>
    public const int Whole = 10_000;

    private readonly Dictionary<uint, long> _values = new() { [SpeedScale] = Whole };

    public long this[uint id]
    {
        get => _values.GetValueOrDefault(id);
        set => _values[id] = value;
    }

    public IEnumerable<uint> Ids => _values.Keys;

    public static PkgAttrElm ToWire(uint id, long value) => new() { attr = id, value = value };

    public void Add(IEnumerable<(uint Id, long Value)> values, long times = 1)
    {
        foreach (var (id, value) in values)
            this[id] += value * times;
    }
}
