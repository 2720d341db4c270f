using Hearth;
using Net;
using zr.ui;
using zr.ui.wui;

namespace zr;

/// <summary>The player's requests to the server. None of them waits for an answer.</summary>
public partial class TeamManager
{
    /// <summary>Answers to applications and invitations.</summary>
    private const uint Accept = 1, Refuse = 2;

    private const float SecondsBetweenMatches = 3;

    private float _secondsSinceMatch;

    public void BuildTeam() => NetClient.BaseClient.Send(new C2STeamBuild { target_id = TargetId, min_lv = TargetMinLevel, max_lv = TargetMaxLevel });

    /// <returns>False if the player already has a team.</returns>
    public bool Apply(uint teamId)
    {
        if (HaveTeam)
        {
            Tip("TEAM_HAVE_TEAM_CAN_NOT_APPLY");
            return false;
        }

        NetClient.BaseClient.Send(new C2STeamApply { team_id = teamId });
        return true;
    }

    /// <param name="choice">1 lets them in.</param>
    /// <param name="uuids">Applicants.</param>
    public void HandleApply(uint choice, List<uint>? uuids)
    {
        if (uuids is not { Count: > 0 })
            return;
        if (choice == Accept && (IsFull || IsReachTargetMemberLimit))
        {
            Tip("TEAM_IS_FULL");
            return;
        }

        var request = new C2STeamHandleApply { choice = choice };
        request.uuids.AddRange(uuids);
        NetClient.BaseClient.Send(request);
        request.uuids.ForEach(RemoveApplyInfo);
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_APPLY_INFO_CHANGED);
    }

    /// <summary>Asks the player first.</summary>
    public void LeaveTeam() => UIWidgetHelp.Instance.ShowNoticeDlg(
        UINoticeWindow.EWindowType.WT_OK_Cancel, TextHelper.GetConstText("TEAM_LEAVE_CONFIRM"), _ => LeaveTeamImmediate(), null);

    public void LeaveTeamImmediate() => NetClient.BaseClient.Send(new C2STeamLeave());

    public void Expel(uint uuid) => NetClient.BaseClient.Send(new C2STeamExpel { uuid = uuid });

    public void Promote(uint uuid) => NetClient.BaseClient.Send(new C2STeamPromote { uuid = uuid });

    public void Intro(uint teamId) => NetClient.BaseClient.Send(new C2STeamIntro { team_id = teamId });

    /// <summary>The target changes once the server has answered. Without a target, the search for players stops.</summary>
    public void SetTarget(uint targetId, uint minLv, uint maxLv)
    {
        NetClient.BaseClient.Send(new C2STeamTarget { target_id = targetId, min_lv = minLv, max_lv = maxLv });
        if (targetId == 0 && _isAutoMatchingPlayer)
            MatchPlayer(false);
    }

    public void MatchPlayer(bool isMatch) => NetClient.BaseClient.Send(new C2STeamSetMatch { auto_match = isMatch ? 1u : 0 });

    /// <summary>Starts or stops looking for a team: the server is asked now, and again every few seconds.</summary>
    public void MatchTeam(bool isMatch)
    {
        IsAutoMatchingTeam = isMatch;
        if (IsAutoMatchingTeam)
            MatchTeamImpl();
    }

    public void MatchTeamImpl()
    {
        if (PlatformSelectedTargetId == 0)
        {
            GameDebug.LogError("Match team error!!! target id is zero!!!");
            return;
        }

        NetClient.BaseClient.Send(new C2STeamAutoMatch { target_id = PlatformSelectedTargetId });
        MatchingTeamTargetId = PlatformSelectedTargetId;
    }

    public void Update()
    {
        if (!_isAutoMatchingTeam || (_secondsSinceMatch += Application.Clock.Delta) < SecondsBetweenMatches)
            return;
        MatchTeamImpl();
        _secondsSinceMatch = 0;
    }

    /// <returns>False if the player decides about applicants himself.</returns>
    private bool AgreeByItself()
    {
        if (!IsAutoAgree || !SceneHelp.Instance.IsInWildInstance())
            return false;
        HandleApply(Accept, ApplyList.ConvertAll(applicant => applicant.brief?.uuid ?? 0));
        return true;
    }
}
