/*
 * Checks how teams fill up by matching, enter an instance together and break up when the server
 * closes. Unite builds a team through the same messages and server calls that players cause, and
 * the tests then compare the members' maps. In the long test each step depends on who is inside,
 * outside or fallen after the step before, so its order matters.
 */
using System.Numerics;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Sample.Tests.Server.World;

using Player = Kiln.Sample.Server.Player;

/// <summary>Teams that look for players, and go into the Kiln together.</summary>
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
            // Checked before each arrival: with one and with two members the team still looks for
            // more, and the third ends the search.
            Assert.True(team.IsMatching);
            Request(other, new C2STeamAutoMatch { target_id = lakeForThree });
        }
        Assert.Equal((3, false), (team.Members.Count, team.IsMatching));
        Assert.Equal(ErrorCode.ERR_TEAM_MEMBER_FULL, Request(leader, seek));

        Request(others[0], new C2STeamLeave());
        // The search does not resume by itself when a place is free; the leader asks again.
        Assert.Equal(0, Request(leader, seek));
    }

    [Fact]
    public void Who_goes_in_joins_the_one_who_is_inside_unless_he_fell_there_for_good_and_a_leader_takes_along_the_others()
    {
        const uint kiln = 2001, kilnTask = 114;
        // Must be subscribed before anyone enters, as it brings each arriving player to the task
        // that the test needs for going in.
        Server.Get<Players>().Entered += player => Master.SkipToTask(player, kilnTask);
        var ((leader, first), (early, second), (late, third)) = (Enter("ash"), Enter("eve"), Enter("ida"));
        Unite(leader, first, second, third);

        Assert.Equal(0, Request(early, new C2SDungeonStart { dungeon_id = kiln }));
        var inside = second.Map;
        // Moves the second player away from where he arrived, so that the check below would notice
        // if the leader's entry placed him anew.
        Do(() => Master.Put(second, kiln, early.Position + 3 * Vector2.UnitY));
        var place = second.Position;
        Assert.Equal(0, Request(leader, new C2SDungeonStart { dungeon_id = kiln }));
        Step();
        // The third player sent no request; the leader took him along.
        Assert.Equal((inside, inside, place), (first.Map, third.Map, second.Position));

        GoOutAndIn(late);
        Assert.Equal(inside, third.Map);

        // Uses up the revivals: with 2 of them there are three deaths and two returns, as the
        // first revive is sent while he still lives. He ends up dead with none left.
        for (var fall = 0; fall <= inside!.Instance.Revivals; fall++)
        {
            late.Map.Send(new C2SNwarRevive());
            Step();
            Do(() => Master.Kill(third, third));
        }
        GoOutAndIn(leader);
        // The fallen player has not left, so he still holds the instance for the leader.
        Assert.Equal((inside, inside), (first.Map, third.Map));
        Request(late, new C2SDungeonExit());
        GoOutAndIn(leader);
        // Once he has left, the leader no longer takes him along to where he fell for good.
        Assert.Equal((inside, false), (first.Map, third.Map == inside));
        GoOutAndIn(late);
        // His own request succeeds, but opens another instance.
        Assert.NotEqual(inside, third.Map);

        void GoOutAndIn(ScriptedPlayer client)
        {
            Request(client, new C2SDungeonExit());
            Assert.Equal(0, Request(client, new C2SDungeonStart { dungeon_id = kiln }));
            Step();
        }
    }

    [Fact]
    public void When_the_server_closes_nobody_reads_how_his_team_breaks_up()
    {
        var ((leader, first), (member, second)) = (Enter("ash"), Enter("eve"));
        Unite(leader, first, second);
        var (left, errors) = (Collect<S2CTeamLeave>(member), Collect<S2CSysError>(member));
        Do(() => Server.Get<ClosingTime>().Announce(1));
        Step(2);
        Assert.Equal(ErrorCode.ERR_SERVER_MANTAIN, errors.Single().err_code);
        // The client learns of the closing by exactly one error, and not by a notice about the
        // team.
        Assert.Empty(left);
    }

    private void Unite(ScriptedPlayer leader, Player first, params Player[] others)
    {
        Request(leader, new C2STeamBuild());
        foreach (var other in others)
        {
            // The team id is read on the server after the team was built; the leader then accepts
            // each applicant by his uuid.
            Do(() => Server.Get<Teams>().Apply(other, first.Brief.team_id));
            Request(leader, new C2STeamHandleApply { uuids = { other.Uuid }, choice = Teams.Accept });
        }
    }
}
