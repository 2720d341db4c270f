/*
 * Keeps the running teams in memory and carries out what their members and leaders ask. Membership
 * is held twice, in a team's Members and as team_id in each player's brief, through which Of finds
 * the team; code that changes one must change the other, as Found, Join and Remove do with Mark.
 * Requests reserved for the leader start with LedBy. Events of other services clear a player's
 * team on entering, take him out when he leaves the game, and pass on changes of map or level.
 */
using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>All teams, with their members, leaders and targets. Requests return an error code, or 0.</summary>
[Service]
public sealed partial class Teams
{
    /// <summary>Reasons for leaving.</summary>
    public const uint OfOwnWill = 1, Expelled = 2;

    private readonly Dictionary<uint, Team> _teams = [];
    /// <summary>
    /// Most members by target id; LimitOf covers targets that are not listed.
    /// </summary>
    private readonly Dictionary<uint, uint> _limits;
    private readonly Players _players;
    private readonly Tables _tables;
    /// <summary>
    /// Raised before use, so the first team gets 1 and 0 can stand for no team.
    /// </summary>
    private uint _lastId;

    public Teams(Players players, Travel travel, Growth growth, Tables tables, TableFile file)
    {
        (_players, _tables) = (players, tables);
        _limits = file.ById("data_team_target", "id", row => row.Id("member_limit"));

        // The saved brief may name a team from before the server's restart.
        players.Entered += player => Mark(player, 0);
        players.Left += Forget;
        travel.Arrived += TellChange;
        growth.LevelChanged += TellChange;
    }

    public IEnumerable<Team> All => _teams.Values;

    public Team? Find(uint id) => _teams.GetValueOrDefault(id);

    public Team? Of(Player player) => Find(player.Brief.team_id);

    /// <summary>
    /// Null both for a player without a team and for a member who does not lead, so callers give
    /// one error for both.
    /// </summary>
    public Team? LedBy(Player player) => Of(player) is { } team && team.Leader == player ? team : null;

    public ushort Build(Player player, S2CTeamTarget target)
    {
        if (Of(player) is not null)
            return ERR_TEAM_BUILD;
        if (!IsKnown(target))
            return ERR_BAD_REQUEST;

        player.Send(Found(player, target).Info());
        return 0;
    }

    public ushort Leave(Player player)
    {
        if (Of(player) is not { } team)
            return ERR_TEAM_DISSOLVE;
        Remove(team, player, OfOwnWill);
        return 0;
    }

    public ushort Expel(Player leader, uint uuid) => WithFollower(leader, uuid, (team, member) => Remove(team, member, Expelled));

    public ushort Promote(Player leader, uint uuid) => WithFollower(leader, uuid, HandOver);

    public ushort SetTarget(Player leader, S2CTeamTarget target)
    {
        if (LedBy(leader) is not { } team)
            return ERR_DUNGEON_NOT_TEAM_LEADER;
        if (!IsKnown(target))
            return ERR_BAD_REQUEST;
        // A team that exactly fills the new limit passes: with a limit of 5, five members are
        // accepted and matching then stops, while six are refused.
        if (team.Members.Count > LimitOf(target))
            return ERR_TEAM_MEMBER_FULL;

        // The target is itself the message, so one statement stores it and sends it to the
        // members.
        team.Send(team.Target = target);
        if (IsFull(team))
            StopMatching(team);
        return 0;
    }

    /// <summary>The players who enter an instance together: a leader's whole team, wherever its members are, or else the player alone.</summary>
    /// <returns>Empty if one of them cannot enter; the team learns who it is.</returns>
    public Player[] PartyFor(Player player, InstanceRow instance)
    {
        if (instance.IsField || LedBy(player) is not { } team)
            return [player];

        foreach (var member in team.Members)
        {
            // Whoever is inside already may lie there, or have lost his connection.
            if (Dungeons.IsInside(member, instance) || (member.IsPresent && Travel.WhyNot(member, instance) == 0))
                continue;
            // Everybody in the team reads these texts, after the member's name.
            team.Send(new S2CTeamError { uuid = member.Uuid, err_code = member.IsPresent ? ERR_DUNGEON_MERBER_NOT_OK : ERR_DUNGEON_OFFLINE });
            return [];
        }

        // A copy, so the party stays the same if members join or leave afterwards.
        return [.. team.Members];
    }

    /// <summary>
    /// Target 0 means none in particular and needs no row.
    /// </summary>
    private bool IsKnown(S2CTeamTarget target) => target.target_id == 0 || _limits.ContainsKey(target.target_id);

    private uint LimitOf(S2CTeamTarget target) =>
        _limits.TryGetValue(target.target_id, out var limit) ? limit : _tables.Id("GAME_TEAM_MEMBER_LIMIT");

    private bool IsFull(Team team) => team.Members.Count >= LimitOf(team.Target);

    private Team Found(Player leader, S2CTeamTarget target)
    {
        // The leader is a member from the start. No message goes out here; the callers send him
        // the team's data.
        var team = new Team(++_lastId, leader) { Target = target, Members = { leader } };
        _teams.Add(team.Id, team);
        Mark(leader, team.Id);
        return team;
    }

    private ushort WithFollower(Player leader, uint uuid, Action<Team, Player> act)
    {
        if (LedBy(leader) is not { } team)
            return ERR_DUNGEON_NOT_TEAM_LEADER;
        // The leader does not count as a follower, so he can neither expel nor promote himself.
        if (team.Members.Find(member => member.Uuid == uuid && member != leader) is not { } follower)
            return ERR_TEAM_MEMBER_ERROR;

        act(team, follower);
        return 0;
    }

    private void Remove(Team team, Player member, uint reason)
    {
        // Sent while the member is still listed, so that he hears of it too. If A leads B and C
        // and leaves, all three get this; then B, now first in the list, takes over, and only B
        // and C are told. The last member's departure deletes the team.
        team.Send(new S2CTeamLeave { uuid = member.Uuid, reason = reason });
        team.Members.Remove(member);
        Mark(member, 0);
        if (team.Members.Count == 0)
            _teams.Remove(team.Id);
        else if (team.Leader == member)
            HandOver(team, team.Members[0]);
    }

    /// <summary>A new leader's client assumes that the search for players has ended.</summary>
    private static void HandOver(Team team, Player leader)
    {
        // Set first, because TellApplicants sends to whoever is leader at that moment.
        team.Leader = leader;
        team.Send(new S2CTeamPromote { uuid = leader.Uuid });
        StopMatching(team);
        team.TellApplicants();
    }

    private static void StopMatching(Team team)
    {
        // An empty message has auto_match 0; teams that were not matching are sent nothing.
        if (team.IsMatching)
            team.Send(new S2CTeamSetMatch());
        team.IsMatching = false;
    }

    private void Forget(Player player)
    {
        // The error for a player without a team does not matter here. His applications and
        // invitations may lie with any team, so all are searched.
        Leave(player);
        foreach (var team in All)
        {
            team.Applicants.Remove(player);
            team.Guests.Remove(player);
        }
    }

    private void TellChange(Player player) =>
        Of(player)?.Send(new S2CTeamMemberInfo { uuid = player.Uuid, dungeon_id = player.Map?.Instance.Id ?? 0, info = player.CurrentBrief() });

    private static void Mark(Player player, uint team)
    {
        // An unchanged team is not announced. On entering, a saved id of 7 becomes 0, as numbering
        // starts anew with the server and 7 may now be a different team.
        if (player.Brief.team_id == team)
            return;
        player.Brief.team_id = team;
        player.BriefChanged();
    }
}
