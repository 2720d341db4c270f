using Net;

namespace Kiln.Sample.Server;

/// <summary>Stores a few dodges for each player, which return one after another.</summary>
[Service]
public sealed class Dodges(Tables tables, GameClock clock)
{
    /// <summary>The client counts by itself, and may be this many milliseconds ahead.</summary>
    private const int Slack = 1000;

    /// <summary>Milliseconds from the start of a dodge during which blows miss, so that nobody needs to time it exactly.</summary>
    private const int Evasion = 800;

    private long Most => tables.Id("GAME_DODGE_MOVE_MAX_TIMES");

    private long MillisecondsForEach => (long)(tables.Float("GAME_DODGE_MOVE_CD") * 1000);

    public bool Is(SkillRow skill) => skill.Id == tables.Id("GAME_DODGE_MOVE_SKILL_ID");

    /// <summary>Returns false if no dodge is left. The client's button counts a dodge only when it is answered.</summary>
    public bool Take(Player player)
    {
        var hasOne = LeftAt(player, clock.Now + Slack) > 0;
        var stock = player.Note<Stock>();
        if (hasOne)
            (stock.FullAt, stock.EvadesUntil) = (Math.Max(stock.FullAt, clock.Now) + MillisecondsForEach, clock.Now + Evasion);
        player.ShowSelf(Count(player));
        return hasOne;
    }

    public bool IsEvading(Unit unit) => unit is Player player && player.Note<Stock>().EvadesUntil > clock.Now;

    public S2CNwarDodgeMove Count(Player player)
    {
        var wait = Math.Max(0, player.Note<Stock>().FullAt - clock.Now);
        var next = wait == 0 ? 0 : (clock.Now + (wait - 1) % MillisecondsForEach + 1) / 1000;
        return new S2CNwarDodgeMove { uuid = player.Uuid, times = (uint)LeftAt(player, clock.Now), next_refresh = (uint)next };
    }

    private long LeftAt(Player player, long moment)
    {
        var wait = Math.Max(0, player.Note<Stock>().FullAt - moment);
        return Math.Max(0, Most - (wait + MillisecondsForEach - 1) / MillisecondsForEach);
    }

    private sealed class Stock
    {
        /// <summary>When all dodges are back.</summary>
        public long FullAt { get; set; }

        public long EvadesUntil { get; set; }
    }
}
