using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A monster, from its appearing to its death; one that comes back is another.</summary>
public sealed class Beast(uint uuid, ActorRow actor, BeastRow habits, LevelNode? node, GameClock clock) : Unit(uuid, actor, clock)
{
    /// <summary>No player has it.</summary>
    private const uint BeastSide = 2;

    private const uint BossColor = 2;

    private readonly uint _born = (uint)clock.Seconds;

    public BeastRow Habits { get; } = habits;

    /// <summary>What brought it; none for one that was called from elsewhere.</summary>
    public LevelNode? Node { get; } = node;

    public Vector2 Home { get; init; }

    public bool IsBoss => Actor.Color == BossColor;

    /// <summary>Whom it is after.</summary>
    public Player? Foe { get; internal set; }

    /// <summary>The damage that each player has done since it was last whole.</summary>
    public Dictionary<Player, long> Attackers { get; } = [];

    /// <summary>Those who have hurt it and are still on its map: its death counts for them all.</summary>
    public IEnumerable<Player> Victors => Attackers.Keys.Where(player => player.Map == Map);

    public override uint Side => BeastSide;

    internal BeastPlan Plan { get; } = new();

    public override PkgNwarMove Movement() => WithEnd(base.Movement());

    public override S2CNwarAppear Appearance()
    {
        var appearance = base.Appearance();
        appearance.mon_brief = new PkgMonBrief
        {
            uuid = Uuid,
            actor_id = Actor.Id,
            color = Actor.Color,
            hp = Health,
            side = Side,
            group_id = Node?.Id ?? 0,
            lv = Actor.Level,
            create_time = _born,
            attr_elm = { Attributes.ToWire(Attributes.MostHealth, MostHealth) },
        };
        return appearance;
    }
}
