using Net;

namespace Kiln.Sample.Server;

/// <summary>Shows the strongest roles of a server to visitors of the village, and remembers whom each visitor has honoured.</summary>
[Service]
public sealed class Statues
{
    private const uint Village = 1001;
    private const int Ranks = 3;

    private readonly Dictionary<uint, List<PkgPlayerBrief>> _bestByServer = [];
    private readonly AccountStore _store;
    private readonly Players _players;

    public Statues(Travel travel, Players players, AccountStore store)
    {
        (_store, _players) = (store, players);
        travel.Arrived += Show;
        players.Left += player => Rank(player.Role.Server, [player]);
    }

    /// <summary>Honours the statue of a rank, each only once. The answer lists all ranks that the player has honoured.</summary>
    public static void Worship(Player player, uint rank)
    {
        var honoured = player.State<S2CPlayerWorship>();
        if (rank is >= 1 and <= Ranks && player.Map?.Instance.Id == Village && !honoured.worshiped.Contains(rank))
        {
            honoured.worshiped.Add(rank);
            player.SaveState<S2CPlayerWorship>();
        }
        player.Send(honoured);
    }

    private void Show(Player player)
    {
        if (player.Map!.Instance.Id != Village)
            return;

        var best = Rank(player.Role.Server, _players.All.Where(other => other.Role.Server == player.Role.Server));
        var message = new S2CWorshipHumanInfo();
        message.humans.AddRange(best.Select((brief, place) => new PkgWorshipHuman { rank = (uint)place + 1, player = brief }));
        message.worshiped.AddRange(player.State<S2CPlayerWorship>().worshiped);
        player.ShowSelf(message);
    }

    /// <summary>The saved roles are read only once; later, only playing roles can rise.</summary>
    private List<PkgPlayerBrief> Rank(uint server, IEnumerable<Player> playing)
    {
        var known = _bestByServer.GetValueOrDefault(server) ?? _store.RolesOn(server).ConvertAll(role => role.Brief);
        return _bestByServer[server] =
        [
            .. playing.Select(player => player.CurrentBrief()).Concat(known).DistinctBy(brief => brief.uuid)
                .OrderByDescending(brief => brief.battle_power).ThenByDescending(brief => brief.level).ThenBy(brief => brief.uuid).Take(Ranks),
        ];
    }
}
