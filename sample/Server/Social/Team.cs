using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Players who stay together. A team lasts while one of them is in the game, and is not saved.</summary>
public sealed class Team(uint id, Player leader)
{
    public uint Id => id;

    public Player Leader { get; set; } = leader;

    /// <summary>Members in the order of joining.</summary>
    public List<Player> Members { get; } = [];

    public S2CTeamTarget Target { get; set; } = new();

    /// <summary>Whether players who look for a team with this target are let in without asking.</summary>
    public bool IsMatching { get; set; }

    public List<Player> Applicants { get; } = [];

    /// <summary>Open invitations: each guest, and who invited him.</summary>
    public Dictionary<Player, Player> Guests { get; } = [];

    public static PkgTeamMember MemberOf(Player player) => new() { dungeon_id = player.Map?.Instance.Id ?? 0, brief = player.CurrentBrief() };

    public static PkgTeamUserIntro IntroOf(Player player) => new() { brief = player.CurrentBrief() };

    /// <summary>A highest level of 0 means no limit.</summary>
    public bool Suits(Player player) => player.Level >= Target.min_lv && (Target.max_lv == 0 || player.Level <= Target.max_lv);

    /// <summary>Sends a message to all members.</summary>
    public void Send<T>(T message) where T : IServerMessage => Members.ForEach(member => member.Send(message));

    public S2CTeamInfo Info()
    {
        var info = new PkgTeamInfo
        {
            team_id = Id,
            leader_id = Leader.Uuid,
            target_id = Target.target_id,
            min_lv = Target.min_lv,
            max_lv = Target.max_lv,
            auto_match = IsMatching ? 1u : 0,
        };
        info.members.AddRange(Members.Select(MemberOf));
        return new S2CTeamInfo { team_info = info };
    }

    /// <summary>The part of the team's data that strangers may see.</summary>
    public PkgTeamIntro Intro()
    {
        var intro = new PkgTeamIntro { team_id = Id, leader_id = Leader.Uuid, target_id = Target.target_id };
        intro.members.AddRange(Members.Select(IntroOf));
        return intro;
    }

    public void TellApplicants()
    {
        var message = new S2CTeamApplyInfo();
        message.apply_list.AddRange(Applicants.Select(IntroOf));
        if (Applicants.Count > 0)
            Leader.Send(message);
    }
}
