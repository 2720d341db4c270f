using Net;
using Timer = Utils.Timer;

namespace zr;

/// <summary>Invitations: those that the player has received, and how long he must wait between his own.</summary>
public partial class TeamManager
{
    /// <summary>Milliseconds.</summary>
    private const float InviteCooldown = 30_000, Second = 1000;

    /// <summary>Type of an automatic refusal.</summary>
    private const uint Automatic = 1;

    private readonly Dictionary<uint, Timer> _inviteCooldowns = [];
    private Timer? _inviteAllCooldown;

    /// <summary>Invitations received, at most one from each team.</summary>
    public List<S2CTeamBeInvite> BeInvitedInfos { get; set; } = [];

    public bool IsAutoRejectInvite { get; set; }

    /// <returns>False while the cooldown for that player is running.</returns>
    public bool Invite(uint uuid)
    {
        if (GetInviteCD(uuid) is > 0 and var seconds)
        {
            Tip("TEAM_INVITE_IN_CD", seconds);
            return false;
        }

        NetClient.BaseClient.Send(new C2STeamInvite { uuids = { uuid } });
        return true;
    }

    /// <summary>Invites all but those who were invited recently. Inviting several players has a cooldown of its own.</summary>
    public void Invite(List<uint> uuids)
    {
        if (_inviteAllCooldown is { } running)
        {
            Tip("TEAM_INVITE_IN_CD", (uint)(running.Remain / Second));
            return;
        }

        var request = new C2STeamInvite();
        request.uuids.AddRange(uuids.Where(uuid => GetInviteCD(uuid) == 0));
        NetClient.BaseClient.Send(request);
        _inviteAllCooldown = new Timer(InviteCooldown, false, Second, OnInviteAllCooling);
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_INVITE_ALL_CD_CHANGED);
    }

    /// <summary>Cooldown in seconds.</summary>
    public uint GetInviteCD(uint uuid) => SecondsLeft(_inviteCooldowns.GetValueOrDefault(uuid));

    /// <summary>Cooldown in seconds.</summary>
    public uint GetInviteAllCD() => SecondsLeft(_inviteAllCooldown);

    /// <summary>Starts or restarts a player's cooldown.</summary>
    public void AddInviteCD(uint uuid)
    {
        _inviteCooldowns.GetValueOrDefault(uuid)?.Destroy();
        _inviteCooldowns[uuid] = new Timer(InviteCooldown, false, InviteCooldown, remain =>
        {
            if (remain <= 0)
                _inviteCooldowns.Remove(uuid);
        });
    }

    /// <param name="choice">2 refuses.</param>
    /// <param name="teamId">The team that sent the invitation.</param>
    /// <param name="type">1 for an automatic refusal.</param>
    public void HandleInvite(uint choice, uint teamId, uint type)
    {
        Answer(choice, teamId, type);
        RemoveBeInvitedInfo(teamId);
    }

    public void HandleAllInvites(uint choice, uint type)
    {
        foreach (var invitation in BeInvitedInfos)
            Answer(choice, invitation.team_id, type);
        ClearBeInvitedInfos();
    }

    public void RemoveBeInvitedInfo(uint teamId)
    {
        if (BeInvitedInfos.RemoveAll(invitation => invitation.team_id == teamId) > 0)
            ClientEventMgr.Fire(ClientEvent.CE_TEAM_BE_INVITED);
    }

    /// <summary>Removes by team id, in spite of its name, and fires the event even if nothing has changed.</summary>
    public void RemoveBeInvitedInfosByIndex(int teamId)
    {
        BeInvitedInfos.RemoveAll(invitation => invitation.team_id == teamId);
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_BE_INVITED);
    }

    public void RemoveAllBeInvitedInfos() => ClearBeInvitedInfos();

    public void ClearBeInvitedInfos()
    {
        BeInvitedInfos.Clear();
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_BE_INVITED);
    }

    private static void Answer(uint choice, uint teamId, uint type) =>
        NetClient.BaseClient.Send(new C2STeamHandleInvite { choice = choice, team_id = teamId, type = type });

    /// <summary>The last two seconds count as 0.</summary>
    private static uint SecondsLeft(Timer? cooldown) => (uint)Math.Max(0, (int)((cooldown?.Remain ?? 0) / Second) - 1);

    private void OnInviteAllCooling(float remain)
    {
        if (remain <= 0)
            StopInviteAllCooldown();
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_INVITE_ALL_CD_CHANGED);
    }

    private void StopInviteAllCooldown()
    {
        _inviteAllCooldown?.Destroy();
        _inviteAllCooldown = null;
    }

    /// <summary>Timers survive a reconnect, and an old one would end the player's next cooldown.</summary>
    private void StopCooldowns()
    {
        foreach (var cooldown in _inviteCooldowns.Values)
            cooldown.Destroy();
        _inviteCooldowns.Clear();
        StopInviteAllCooldown();
    }

    private void OnInviteSent(S2CTeamInvite message)
    {
        if (message.type != 0)
            Tip("TEAM_HAVE_INVITED", TextHelper.PlainName(message.name));
        AddInviteCD(message.uuid);
    }

    private void OnInvited(S2CTeamBeInvite invitation)
    {
        if (IsAutoRejectInvite)
        {
            HandleInvite(Refuse, invitation.team_id, Automatic);
            return;
        }

        if (BeInvitedInfos.Find(other => other.team_id == invitation.team_id) is { } held)
            held.target_id = invitation.target_id;
        else
            BeInvitedInfos.Add(invitation);
        ClientEventMgr.Fire(ClientEvent.CE_TEAM_BE_INVITED);
    }

    private static void OnInviteAnswered(S2CTeamHandleInvite answer)
    {
        if (answer.choice == Refuse)
            Tip(answer.type == Automatic ? "TEAM_AUTO_REJECT_TIPS" : "TEAM_REJECT_INVITE", TextHelper.PlainName(answer.name));
    }
}
