/*
 * Applies the server's team messages to the state that the other parts of TeamManager read and
 * edit: team ids, members, applicants, target and matching flags. RegisterAllMessage ties each
 * message type to a handler. Handlers that alter state do so before they fire the CE_TEAM_*
 * events, so that a listener reads the new values. The player's own requests leave the member list
 * alone; it changes here, once the server reports it.
 */
using Net;
using zr.ui.wui;

namespace zr;

/// <summary>What the server reports about the team.</summary>
public partial class TeamManager
{
    /// <summary>
    /// Any other result shows the failure tip.
    /// </summary>
    private const uint ApplicationSent = 1;

    /// <summary>A member who leaves for any other reason was expelled.</summary>
    private const uint OfOwnWill = 1;

    public void RegisterAllMessage()
    {
        var game = Game.Instance;
        game.On<S2CTeamInfo>(OnInfo);
        game.On<S2CTeamApply>(answer => Tip(answer.result == ApplicationSent ? "TEAM_APPLY_SUCCESS" : "TEAM_APPLY_FAIL"));
        game.On<S2CTeamApplyInfo>(OnApplicants);
        game.On<S2CTeamAddMember>(OnMemberAdded);
        game.On<S2CTeamLeave>(OnLeft);
        game.On<S2CTeamBeRejected>(answer => Tip("TEAM_REJECT_TIPS", TextHelper.PlainName(answer.leader_name)));
        game.On<S2CTeamPromote>(OnPromoted);
        game.On<S2CTeamInvite>(OnInviteSent);
        game.On<S2CTeamBeInvite>(OnInvited);
        game.On<S2CTeamHandleInvite>(OnInviteAnswered);
        game.On<S2CTeamTarget>(OnTarget);
        game.On<S2CTeamMemberInfo>(OnMemberChanged);
        game.On<S2CTeamSetMatch>(OnMatchSet);
        game.On<S2CTeamError>(OnError);
    }

    private void OnInfo(S2CTeamInfo message)
    {
        // A message without team info leaves the state as it is and fires nothing.
        if (message.team_info is not { } team)
            return;
        // Has to run before TeamId is overwritten, because HaveTeam reads the old id. Going from 0
        // to team 7 drops the invitations; a later report about team 7 keeps them.
        if (!HaveTeam && team.team_id != 0)
            ClearBeInvitedInfos();

        (TeamId, LeaderId, TeamMembers) = (team.team_id, team.leader_id, team.members);
        (TargetId, TargetMinLevel, TargetMaxLevel) = (team.target_id, team.min_lv, team.max_lv);
        (_isAutoMatchingTeam, _isAutoMatchingPlayer) = (false, team.auto_match != 0);
        ClientEventMgr.FireWith(ClientEvent.CE_TEAM_INFO_CHANGED, message.auto_build);
        // The matching flags were set through their fields, which shows no tip but also fires
        // nothing, so the event is fired here.
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_AUTO_MATCHING_STATE_CHANGED);
        UpdateMembersTeamIcon(null);
    }

    private void OnApplicants(S2CTeamApplyInfo message)
    {
        foreach (var applicant in message.apply_list)
        {
            // Applicants without a brief cannot be identified and are skipped, as are those
            // already listed.
            if (applicant.brief is { } brief && !IsInApllyList(brief.uuid))
                ApplyList.Add(applicant);
        }

        // When applicants are accepted automatically, HandleApply fires this event itself after
        // sending the answer.
        if (!AgreeByItself())
            ClientEventMgr.Fire(ClientEvent.CE_TEAM_APPLY_INFO_CHANGED);
    }

    private void OnMemberAdded(S2CTeamAddMember message)
    {
        // A repeated report of the same member must not add him twice.
        if (message.member is not { brief: { } brief } member || HaveMember(brief.uuid))
            return;
        TeamMembers.Add(member);
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_INFO_CHANGED);
        RemoveApplyInfo(brief.uuid);
    }

    private void OnLeft(S2CTeamLeave message)
    {
        var isOfOwnWill = message.reason == OfOwnWill;
        if (message.uuid == OwnUuid)
        {
            Part(isOfOwnWill);
        }
        else if (GetMember(message.uuid) is { } member)
        {
            TeamMembers.Remove(member);
            ClientEventMgr.Fire(ClientEvent.CE_TEAM_INFO_CHANGED);
            Announce(isOfOwnWill ? "TEAM_LEAVE_TIPS" : "TEAM_EXPEL_TIPS", TextHelper.PlainName(member.brief?.name));
        }

        // A departure can free a place, so waiting applicants are tried again. HandleApply returns
        // at once if the list is empty.
        AgreeByItself();
    }

    /// <summary>Runs when the local player has left the team.</summary>
    private void Part(bool isOfOwnWill)
    {
        if (isOfOwnWill)
            DropApplicants();
        // The tip depends on HaveTeam and MemberCount, so it is chosen before ForgetTeam resets
        // both. A count of 1 means that the player was the last member.
        if (HaveTeam)
            Tip(!isOfOwnWill ? "TEAM_ME_EXPEL_TIPS" : MemberCount == 1 ? "TEAM_DISMISS_TIPS" : "TEAM_ME_LEAVE_TIPS");

        // ForgetTeam assigns a new list instead of clearing this one, so the former members are
        // still known when their head icons are updated.
        var former = TeamMembers;
        ForgetTeam();
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_INFO_CHANGED);
        UpdateMembersTeamIcon(former);
    }

    private void OnPromoted(S2CTeamPromote message)
    {
        // Without a team there is no leader, whatever the message says.
        LeaderId = HaveTeam ? message.uuid : 0;
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_INFO_CHANGED);
        UpdateMembersTeamIcon(null);
        if (message.uuid == OwnUuid)
        {
            Announce("TEAM_ME_PROMOTE_TIPS");
            // Set through the field, since the property would also show the tip that matching has
            // stopped.
            _isAutoMatchingPlayer = false;
            ClientEventMgr.Fire(ClientEvent.CE_TEAM_AUTO_MATCHING_STATE_CHANGED);
            return;
        }

        // Somebody else leads now, and applicants are the leader's concern.
        DropApplicants();
        if (GetMember(message.uuid) is { } leader)
            Announce("TEAM_PROMOTE_TIPS", TextHelper.PlainName(leader.brief?.name));
    }

    private void DropApplicants()
    {
        ApplyList.Clear();
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_APPLY_INFO_CHANGED);
    }

    private void OnTarget(S2CTeamTarget target)
    {
        (TargetId, TargetMinLevel, TargetMaxLevel) = (target.target_id, target.min_lv, target.max_lv);
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_TARGET_CHANGED);
    }

    private void OnMemberChanged(S2CTeamMemberInfo message)
    {
        // A message without info keeps the old brief, while dungeon_id is overwritten in either
        // case.
        if (GetMember(message.uuid) is { } member)
            (member.dungeon_id, member.brief) = (message.dungeon_id, message.info ?? member.brief);
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_INFO_CHANGED);
    }

    /// <summary>
    /// Goes through the property, so the player gets a tip and the event fires even if the value is
    /// the same.
    /// </summary>
    private void OnMatchSet(S2CTeamSetMatch message) => IsAutoMatchingPlayer = message.auto_match != 0;

    /// <summary>Shows which member keeps the team out of an instance. The text after his name closes the colour tag.</summary>
    private void OnError(S2CTeamError error)
    {
        if (GetMember(error.uuid) is { } member)
        {
            UINotice.Instance.ShowMessage(
                TextHelper.GetConstText("INSTANCE_CAN_NOT_START_INSTANCE") + TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_83")
                + "<color=#ff5454>" + TextHelper.PlainName(member.brief?.name) + TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_42")
                + DBErrorCode.GetErrorString(error.err_code));
        }

        // Runs even if the uuid belongs to no member and no message was shown; otherwise the wait
        // screen would stay.
        UIManager.Instance.HideWaitScreen();
    }
}
