using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A monster, from its spawning to its death; a respawned one is a new beast.</summary>
public sealed class Beast(uint uuid, ActorRow actor, BeastRow habits, LevelNode? node, GameClock clock) : Unit(uuid, actor, clock)
{
    /// <summary>A side that no player has.</summary>
    private const uint BeastSide = 2;

    private const uint BossColor = 2;

    private readonly uint _born = (uint)clock.Seconds;

    public BeastRow Habits { get; } = habits;

    /// <summary>The node that spawned the beast; null if it was spawned without one.</summary>
    public LevelNode? Node { get; } = node;

    public Vector2 Home { get; init; }

    public bool IsBoss => Actor.Color == BossColor;

    /// <summary>The player that the beast is chasing or fighting.</summary>
    public Player? Foe { get; internal set; }

    /// <summary>The damage that each player has done since the beast last went home to heal.</summary>
    public Dictionary<Player, long> Attackers { get; } = [];

    /// <summary>Players who have hurt the beast and are still on its map: its death counts for all of them.</summary>
    public IEnumerable<Player> Victors => Attackers.Keys.Where(player => player.Map == Map);

    public override uint Side => BeastSide;

    internal BeastPlan Plan { get; } = new();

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
