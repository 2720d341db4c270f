using Hearth;
using Net;

namespace zr;

/// <summary>The local player's team as reported by the server: members, applicants, target and matching.</summary>
/// <remarks>Records are kept as received. The windows are scripts, which follow the events CE_TEAM_*.</remarks>
[ScriptVisible]
public partial class TeamManager : Singleton<TeamManager>
{
    private const uint FirstTargetType = 1;

    private bool _isAutoMatchingTeam;
    private bool _isAutoMatchingPlayer;

    /// <summary>0 without a team.</summary>
    public uint TeamId { get; set; }

    public uint LeaderId { get; set; }

    /// <summary>Members in the server's order, including the leader.</summary>
    public List<PkgTeamMember> TeamMembers { get; set; } = [];

    /// <summary>Players who ask to join; only the leader knows them.</summary>
    public List<PkgTeamUserIntro> ApplyList { get; set; } = [];

    /// <summary>Whether applicants are let in at once, which happens only on open maps.</summary>
    public bool IsAutoAgree { get; set; }

    /// <summary>Kept for the scripts.</summary>
    public uint TargetType { get; set; } = FirstTargetType;

    /// <summary>A row of "data_team_target"; 0 for no target.</summary>
    public uint TargetId { get; set; }

    public uint TargetMinLevel { get; set; }

    public uint TargetMaxLevel { get; set; }

    /// <summary>Kept for the scripts.</summary>
    public uint PlatformSelectedTargetType { get; set; }

    /// <summary>The target for which to look for a team.</summary>
    public uint PlatformSelectedTargetId { get; set; }

    /// <summary>The target of the last search for a team.</summary>
    public uint MatchingTeamTargetId { get; set; }

    /// <summary>Whether the player is looking for a team. Setting another value also tells him.</summary>
    public bool IsAutoMatchingTeam
    {
        get => _isAutoMatchingTeam;
        set
        {
            if (_isAutoMatchingTeam == value)
                return;
            _isAutoMatchingTeam = value;
            Tip(value ? "TEAM_START_AUTO_MATCHING_TEAM" : "TEAM_STOP_AUTO_MATCHING");
            ClientEventMgr.Fire(ClientEvent.CE_TEAM_AUTO_MATCHING_STATE_CHANGED);
        }
    }

    /// <summary>Whether the team is looking for players. Setting it also tells the player, even without a change.</summary>
    public bool IsAutoMatchingPlayer
    {
        get => _isAutoMatchingPlayer;
        set
        {
            _isAutoMatchingPlayer = value;
            Tip(value ? "TEAM_START_AUTO_MATCHING_PLAYER" : "TEAM_STOP_AUTO_MATCHING");
            ClientEventMgr.Fire(ClientEvent.CE_TEAM_AUTO_MATCHING_STATE_CHANGED);
        }
    }

    public bool HaveTeam => TeamId != 0;

    public int MemberCount => TeamMembers.Count;

    public bool IsFull => MemberCount >= GameConstHelper.GetUint("GAME_TEAM_MEMBER_LIMIT");

    public bool IsReachTargetMemberLimit => MemberCount >= TeamHelper.GetTeamTargetMemberLimit();

    public PkgTeamMember? Leader => GetMember(LeaderId);

    public bool MeIsLeader => LeaderId == OwnUuid;

    /// <summary>A new list.</summary>
    public List<PkgTeamMember> MembersExceptLeader => TeamMembers.FindAll(member => member.brief?.uuid != LeaderId);

    private static uint OwnUuid => Game.Instance.LocalPlayerID.obj_idx;

    public bool IsLeader(uint uuid) => LeaderId != 0 && LeaderId == uuid;

    public bool IsMember(uint uuid) => uuid != 0 && HaveMember(uuid);

    public bool HaveMember(uint uuid) => GetMember(uuid) is not null;

    public PkgTeamMember? GetMember(uint uuid)
    {
        // Called often in fights, so it avoids a closure.
        foreach (var member in TeamMembers)
        {
            if (member.brief?.uuid == uuid)
                return member;
        }

        return null;
    }

    public bool IsInApllyList(uint uuid) => ApplyList.Exists(applicant => applicant.brief?.uuid == uuid);

    public void RemoveApplyInfo(uint uuid)
    {
        if (ApplyList.RemoveAll(applicant => applicant.brief?.uuid == uuid) > 0)
            ClientEventMgr.Fire(ClientEvent.CE_TEAM_APPLY_INFO_CHANGED);
    }

    /// <summary>Updates the team tags over the players' heads.</summary>
    /// <param name="members">Null stands for the members of the team.</param>
    public void UpdateMembersTeamIcon(List<PkgTeamMember>? members)
    {
        if (!HaveTeam)
            Game.Instance.GetLocalPlayer()?.SetHeadIcons(Actor.EHeadIcon.TEAM);
        foreach (var member in members ?? TeamMembers)
            ActorManager.Instance?.GetPlayer(member.brief?.uuid ?? 0)?.SetHeadIcons(Actor.EHeadIcon.TEAM);
    }

    /// <param name="ignore_reconnect">Whether a reconnect follows, in which case the invitations are kept.</param>
    public void Reset(bool ignore_reconnect)
    {
        ForgetTeam();
        ApplyList = [];
        _isAutoMatchingTeam = _isAutoMatchingPlayer = false;
        _secondsSinceMatch = 0;
        PlatformSelectedTargetId = PlatformSelectedTargetType = MatchingTeamTargetId = 0;
        StopCooldowns();
        if (!ignore_reconnect)
            BeInvitedInfos.Clear();
    }

    private void ForgetTeam()
    {
        TeamId = LeaderId = TargetId = TargetMinLevel = TargetMaxLevel = 0;
        TargetType = FirstTargetType;
        TeamMembers = [];
    }

    /// <returns>The text as it is shown.</returns>
    private static string Tip(string key, object? value = null)
    {
        var text = value is null ? TextHelper.GetConstText(key) : string.Format(TextHelper.GetConstText(key), value);
        UINotice.Instance.ShowMessage(text);
        return text;
    }

    /// <summary>A tip that the team's chat may repeat.</summary>
    private static void Announce(string key, string? name = null) =>
        ClientEventMgr.FireWith(ClientEvent.CE_TEAM_SYSTEM_MESSAGE_SHOW, Tip(key, name));
}
