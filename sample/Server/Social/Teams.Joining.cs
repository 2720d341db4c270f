/*
 * Takes players into teams; applications, invitations and matching all end in Join. Open requests
 * wait in the team's Applicants and Guests, and an answer removes the entry first, so each can be
 * answered only once. WhyNot runs when a request is made and again in Join, because the team may
 * have filled up, or the newcomer found another team, in between.
 */
using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>The three ways to join: applying, being invited, and matching.</summary>
public sealed partial class Teams
{
    public const uint Accept = 1, Refuse = 2;

    public ushort Apply(Player player, uint teamId)
    {
        if (Find(teamId) is not { } team)
            return ERR_TEAM_DISSOLVE;
        if (WhyNot(team, player) is > 0 and var error)
            return error;
        if (!team.Suits(player))
            return ERR_TEAM_LV_LIMIT;

        // Applying again adds no second entry, but the player is confirmed and the leader sent the
        // list once more.
        if (!team.Applicants.Contains(player))
            team.Applicants.Add(player);
        player.Send(new S2CTeamApply { result = 1, team_id = teamId });
        team.TellApplicants();
        return 0;
    }

    public ushort AnswerApplicant(Player leader, uint uuid, uint choice)
    {
        if (LedBy(leader) is not { } team)
            return ERR_DUNGEON_NOT_TEAM_LEADER;
        // Remove is part of the test: it fails if the application is gone, and otherwise uses it
        // up, even if Join then returns an error.
        if (_players.Find(uuid) is not { } applicant || !team.Applicants.Remove(applicant))
            return ERR_TEAM_CANCEL_APPLY;
        if (choice == Accept)
            return Join(team, applicant);

        applicant.Send(new S2CTeamBeRejected { leader_uuid = leader.Uuid, leader_name = leader.Brief.name, teamid = team.Id });
        return 0;
    }

    /// <summary>Any member may invite; a player without a team founds one by inviting.</summary>
    public ushort Invite(Player inviter, uint uuid)
    {
        if (_players.Find(uuid) is not { } guest || guest == inviter)
            return ERR_TEAM_TARGET_OFFLINE;
        if (Of(guest) is not null)
            return ERR_TEAM_TARGET_IN_TEAM;

        // The guest is checked first, so that inviting someone who is offline or in a team founds
        // none.
        var team = Of(inviter) ?? FoundUnasked(inviter);
        if (WhyNot(team, guest) is > 0 and var error)
            return error;

        // A second invitation to the same guest replaces the inviter, so a refusal goes to whoever
        // asked last.
        team.Guests[guest] = inviter;
        inviter.Send(new S2CTeamInvite { uuid = uuid, name = guest.Brief.name, type = 1 });
        guest.Send(new S2CTeamBeInvite { team_id = team.Id, inviter = Team.IntroOf(inviter), target_id = team.Target.target_id });
        return 0;
    }

    public ushort AnswerInvitation(Player guest, C2STeamHandleInvite answer)
    {
        // Refusing an invitation that no longer exists is no error, since the guest gets what he
        // wants; only accepting it fails.
        if (Find(answer.team_id) is not { } team || !team.Guests.Remove(guest, out var inviter))
            return answer.choice == Accept ? ERR_TEAM_DISSOLVE : default;
        if (answer.choice == Accept)
            return Join(team, guest);

        inviter.Send(new S2CTeamHandleInvite { choice = Refuse, uuid = guest.Uuid, name = guest.Brief.name, type = answer.type });
        return 0;
    }

    public ushort SetMatching(Player leader, bool isMatching)
    {
        if (LedBy(leader) is not { } team)
            return ERR_DUNGEON_NOT_TEAM_LEADER;
        // Only switching on is refused in a full team; switching off works at any size.
        if (isMatching && IsFull(team))
            return ERR_TEAM_MEMBER_FULL;

        team.IsMatching = isMatching;
        team.Send(new S2CTeamSetMatch { auto_match = isMatching ? 1u : 0 });
        return 0;
    }

    /// <summary>Puts the player into the first team that suits him. If there is none, nothing is answered, and his client asks again.</summary>
    public void Match(Player player, uint target)
    {
        // The conditions include all that Join checks, so its result can be ignored.
        if (All.FirstOrDefault(team =>
            team.IsMatching && team.Target.target_id == target && team.Suits(player) && WhyNot(team, player) == 0) is { } found)
            Join(found, player);
    }

    private Team FoundUnasked(Player leader)
    {
        var team = Found(leader, new S2CTeamTarget());
        var info = team.Info();
        info.auto_build = 1;
        leader.Send(info);
        return team;
    }

    private ushort WhyNot(Team team, Player newcomer)
    {
        if (Of(newcomer) is not null)
            return ERR_TEAM_TARGET_IN_TEAM;
        return IsFull(team) ? ERR_TEAM_MEMBER_FULL : default;
    }

    private ushort Join(Team team, Player newcomer)
    {
        if (WhyNot(team, newcomer) is > 0 and var error)
            return error;

        team.Applicants.Remove(newcomer);
        team.Guests.Remove(newcomer);
        Mark(newcomer, team.Id);
        // Sent before the newcomer is added, so only the older members get it. He gets the whole
        // team instead, after matching has stopped: with a limit of 5, the fifth member already
        // reads auto_match as 0.
        team.Send(new S2CTeamAddMember { member = Team.MemberOf(newcomer) });
        team.Members.Add(newcomer);
        if (IsFull(team))
            StopMatching(team);
        newcomer.Send(team.Info());
        return 0;
    }
}
