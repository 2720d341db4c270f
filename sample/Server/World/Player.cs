using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A role in the game. It outlives its connections for a while, so that its player can return.</summary>
public sealed partial class Player(Role role, ActorRow actor, SavedState state, GameClock clock) : Unit(role.Uuid, actor, clock)
{
    /// <summary>The side of all players where there are no kill modes.</summary>
    private const uint CommonSide = 1;

    private const uint WhiteName = 2, YellowName = 3;
    private const uint AppearsDead = 1;

    private readonly RecordWriter _writer = new();

    /// <summary>What others know about the role. After a change call <see cref="BriefChanged"/>.</summary>
    public PkgPlayerBrief Brief => Role.Brief;

    public uint Level => Brief.level;

    public uint Vocation => Brief.rid;

    /// <summary>Changed through <see cref="Life"/>, which informs the clients.</summary>
    public long Energy { get; internal set; }

    public long MostEnergy => Attributes[Attributes.MostEnergy];

    public KillMode KillMode { get; internal set; } = KillMode.Peace;

    /// <summary>Whether the player has recently attacked a peaceful one.</summary>
    public bool IsQuarrelsome => State<Quarrel>().SecondsLeft > 0;

    public override uint Side => Map is { Instance.UsesKillModes: true } ? Uuid : CommonSide;

    /// <summary>The units in the player's view, except himself.</summary>
    public HashSet<Unit> Seen { get; } = [];

    /// <summary>Saves the brief, and makes the clients of the player and of all who see him request it again.</summary>
    public void BriefChanged()
    {
        SaveRole(Role);
        Show(new S2CNwarNewVersion { uuid = Uuid, version = CurrentBrief().version });
    }

    /// <summary>Like BriefChanged, for a change that must show at once: clients get the brief without requesting it.</summary>
    public void ShowBrief()
    {
        SaveRole(Role);
        Show(new S2CNwarLook { brief = CurrentBrief() });
    }

    /// <summary>The brief, brought up to date.</summary>
    /// <remarks>Clients keep briefs, and trust them while the version is the same. So it is a digest of all that the brief says.</remarks>
    public PkgPlayerBrief CurrentBrief()
    {
        Brief.name_color = IsQuarrelsome ? YellowName : WhiteName;
        Brief.battle_power = Attributes[Attributes.BattlePower];
        Brief.bit_states = KillMode.ToBits();
        var war = Brief.war ??= new PkgBriefWar();
        (war.hp, war.side, war.team_id) = (Health, Side, Brief.team_id);
        war.attr_elm.Clear();
        war.attr_elm.Add(Attributes.ToWire(Attributes.MostHealth, MostHealth));
        war.attr_elm.Add(Attributes.ToWire(Attributes.MostEnergy, MostEnergy));
        war.attr_elm.Add(Attributes.ToWire(Attributes.SpeedScale, (long)MathF.Round(SpeedScale * Attributes.Whole)));
        Brief.version = 0;
        Brief.version = Digest(Brief);
        return Brief;
    }

    public override S2CNwarAppear Appearance()
    {
        var appearance = base.Appearance();
        appearance.version = CurrentBrief().version;
        appearance.appear_bit = IsAlive ? 0 : AppearsDead;
        return appearance;
    }

    public override void Show<T>(T message)
    {
        ShowSelf(message);
        ShowOthers(message);
    }

    /// <summary>Sends a message over the map connection, if the player is on the map.</summary>
    public void ShowSelf<T>(T message) where T : IServerMessage
    {
        if (IsPresent)
            Cross?.Send(message);
    }

    private uint Digest(IRecord brief)
    {
        _writer.Truncate(0);
        brief.Write(_writer);
        var hash = new HashCode();
        hash.AddBytes(_writer.Written);
        return (uint)hash.ToHashCode();
    }
}
