/*
 * Turns team requests into calls on Teams, which holds the teams and their rules, and builds the
 * lists of teams and nearby players itself. Requests that name several players go through ForEach,
 * which merges the results into one code. Both lists and such requests are cut to LongestList
 * entries. SendAll serves the login as well as a client that asks for its team again.
 */
using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 22.</summary>
public sealed class TeamMessages(Teams teams) : MessageModule
{
    /// <summary>Teams or players per message.</summary>
    private const int LongestList = 20;

    public override int Number => 22;

    public override void Register(MessageRouter router)
    {
        router.On<C2STeamInfo>((player, _) => SendAll(player));
        router.On<C2STeamList>(List);
        router.On<C2STeamNearbyUser>((player, _) => ListNearby(player));
        // An unknown team id is still answered, with an empty intro.
        router.On<C2STeamIntro>((player, request) => player.Send(new S2CTeamIntro { team_intro = teams.Find(request.team_id)?.Intro() }));
        router.OnRefusable<C2STeamBuild>((player, request) => teams.Build(player, Target(request.target_id, request.min_lv, request.max_lv)));
        router.OnRefusable<C2STeamTarget>((player, request) => teams.SetTarget(player, Target(request.target_id, request.min_lv, request.max_lv)));
        router.OnRefusable<C2STeamApply>((player, request) => teams.Apply(player, request.team_id));
        // One choice applies to all the uuids. ForEach drops duplicates, handles the first 20 and
        // returns the highest code: results 0, 7 and 0 give 7, and an empty list gives 0.
        router.OnRefusable<C2STeamHandleApply>(
            (player, request) => ForEach(request.uuids, uuid => teams.AnswerApplicant(player, uuid, request.choice)));
        router.OnRefusable<C2STeamInvite>((player, request) => ForEach(request.uuids, uuid => teams.Invite(player, uuid)));
        router.OnRefusable<C2STeamHandleInvite>(teams.AnswerInvitation);
        router.OnRefusable<C2STeamSetMatch>((player, request) => teams.SetMatching(player, request.auto_match != 0));
        router.On<C2STeamAutoMatch>((player, request) => teams.Match(player, request.target_id));
        router.OnRefusable<C2STeamLeave>((player, _) => teams.Leave(player));
        router.OnRefusable<C2STeamExpel>((player, request) => teams.Expel(player, request.uuid));
        router.OnRefusable<C2STeamPromote>((player, request) => teams.Promote(player, request.uuid));
    }

    public override void SendAll(Player player)
    {
        // A player without a team is sent no team info, and only a leader is told of applicants.
        if (teams.Of(player) is { } team)
            player.Send(team.Info());
        teams.LedBy(player)?.TellApplicants();
    }

    private static S2CTeamTarget Target(uint id, uint least, uint most) => new() { target_id = id, min_lv = least, max_lv = most };

    /// <summary>Continues after a refusal, and reports only one error.</summary>
    private static ushort ForEach(List<uint> uuids, Func<uint, ushort> act) => uuids.Distinct().Take(LongestList).Select(act).DefaultIfEmpty().Max();

    /// <summary>Target 0 means any target.</summary>
    private void List(Player player, C2STeamList request)
    {
        // The type and target are copied from the request into the answer.
        var list = new S2CTeamList { type = request.type, target_id = request.target_id };
        // The player's own team is left out. If he has none, Of gives null, which equals no team,
        // so nothing is left out on that account.
        var others = teams.All.Where(team => team != teams.Of(player) && (request.target_id == 0 || team.Target.target_id == request.target_id));
        list.team_list.AddRange(others.Take(LongestList).Select(team => team.Intro()));
        player.Send(list);
    }

    /// <summary>Lists players without a team on the player's map, the nearest first.</summary>
    private void ListNearby(Player player)
    {
        // A player who is on no map still gets an answer, with an empty list.
        var free = player.Map?.Players.Where(other => other != player && teams.Of(other) is null) ?? [];
        var list = new S2CTeamNearbyUser();
        // Sorting has to come before Take; the other way round, the list would hold any 20 players
        // in order instead of the 20 nearest.
        list.list.AddRange(free.OrderBy(other => other.Position.DistanceTo(player.Position)).Take(LongestList).Select(Team.IntroOf));
        player.Send(list);
    }
}
