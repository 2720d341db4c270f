using Kiln.Sample.Server;
using Net;
using zr;

namespace Sample.Tests.Server.World;

/// <summary>Teams that look for players.</summary>
public sealed class TeamTests : WorldTest
{
    [Fact]
    public void A_full_team_does_not_look_for_players()
    {
        const uint lakeForThree = 1;
        var seek = new C2STeamSetMatch { auto_match = 1 };
        var (leader, player) = Enter("ash");
        Assert.Equal(0, Request(leader, new C2STeamBuild { target_id = lakeForThree }));
        Assert.Equal(0, Request(leader, seek));
        var team = Server.Get<Teams>().Of(player)!;

        ScriptedPlayer[] others = [Enter("eve").Client, Enter("ida").Client];
        foreach (var other in others)
        {
            Assert.True(team.IsMatching);
            Request(other, new C2STeamAutoMatch { target_id = lakeForThree });
        }
        Assert.Equal((3, false), (team.Members.Count, team.IsMatching));
        Assert.Equal(ErrorCode.ERR_TEAM_MEMBER_FULL, Request(leader, seek));

        Request(others[0], new C2STeamLeave());
        Assert.Equal(0, Request(leader, seek));
    }
}
