/*
 * Lets the real client form teams with Eve, a second player whom the tests script through her own
 * connection. The client acts through TeamManager or the team's window, Eve sends raw requests or
 * follows TeamManners, and the server answers both. Waits that depend on her go through
 * eve.StepUntil. The last test needs no second player, as it hands the server's messages to the
 * client directly.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.ui.wui;
using Team = zr.TeamManager;

namespace Kiln.Play.Tests.Social;

/// <summary>Teams of the real client and a scripted player, on the real server.</summary>
public sealed class TeamTests
{
    /// <summary>
    /// In expressions within this class, Kiln is this number and hides the namespace of the same
    /// name.
    /// </summary>
    private const uint Slipmere = 1002, Kiln = 2001, LakeTarget = 1, KilnTarget = 3, RedPoint = 103, Stranger = 77, IntoTheKiln = 114;

    [Fact]
    public void A_team_is_founded_by_an_invitation_changes_its_leader_and_is_left()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SetLevel(player, 8) });
        using var eve = new Companion(game);
        var (team, her) = (Team.Instance, eve.Client.Uuid);
        // Has to come before the invitation, as it makes her answer what the team asks of her.
        TeamManners.Follow(eve.Client);
        OpenWindow(game);
        game.StepUntil(() => game.Find("Other1") is not null, "lists who is near");
        game.Shot("team-alone");
        game.Click("Other1/FirstButton");
        eve.StepUntil(() => game.Find("Member2") is not null && game.Find("Other1") is null, "has her in the team");
        Assert.True(team.MeIsLeader && team.IsMember(her));
        Assert.False(team.Invite(her));
        // The figure on the map carries a team id of its own, which is checked apart from the list
        // of members.
        eve.StepUntil(() => ActorManager.Instance!.GetPlayer(her)?.TeamId == team.TeamId, "knows her figure as a member");

        eve.Client.Main.Send(new C2SNwarJump { dungeon_id = Slipmere });
        eve.StepUntil(() => game.Read("Member2/Note")!.Contains("Slipmere"), "follows her to the lake");
        team.SetTarget(KilnTarget, 0, 0);
        eve.StepUntil(() => TeamHelper.GetTeamTargetInstanceId() == Kiln, "has the target");
        game.Step(0.5f);
        game.Shot("team");

        game.Click("Member2/FirstButton");
        eve.StepUntil(() => team.IsLeader(her), "lets her lead");
        // She leads now, so the server must refuse this and both stay in the team.
        team.Expel(her);
        eve.StepUntil(() => game.Sees("Only the leader"), "is refused");
        game.CutLink();
        // Without this wait, the next one could be met by the team remembered from before the cut,
        // and would not show that the server sent it again.
        game.StepUntil(() => !team.HaveTeam, "loses the link");
        eve.StepUntil(() => team.IsLeader(her) && team.MemberCount == 2, "knows its team again");
        eve.StepUntil(() => game.ServerPlayer.IsPresent, "is back on the map");
        eve.Step(2);

        team.LeaveTeam();
        // LeaveTeam only asks; the notice's button confirms it. The wait then covers both sides,
        // the client's team and the server's list, which must be empty.
        game.Click("UINoticeWindow/OKButton");
        eve.StepUntil(() => !team.HaveTeam && !game.Lockstep.Ask(() => game.Server.Get<Teams>().All.Any()), "ends the team");
    }

    [Fact]
    public void Applicants_are_answered_and_a_member_is_sent_off()
    {
        using var game = WorldGame.Enter();
        using var eve = new Companion(game);
        var (team, refusals) = (Team.Instance, 0);
        // Counts the refusals on her side, so that the test sees the answer arrive and not just
        // the button being clicked.
        eve.Client.On<S2CTeamBeRejected>(_ => refusals++);
        team.BuildTeam();
        eve.StepUntil(() => team.HaveTeam, "founds a team");

        Apply();
        eve.StepUntil(() => RedPointDataMgr.Instance.GetRedPointVisible(RedPoint), "lights the button");
        OpenWindow(game);
        game.Shot("team-requests");
        game.Click("Other1/SecondButton");
        eve.StepUntil(() => refusals == 1, "refuses her");
        Assert.False(RedPointDataMgr.Instance.GetRedPointVisible(RedPoint));

        // From here on applicants join without a question, so the second application must leave
        // nothing in ApplyList.
        game.Click("AgreeCheck");
        Apply();
        eve.StepUntil(() => team.MemberCount == 2, "lets her in unasked");
        Assert.Empty(team.ApplyList);
        game.Click("Member2/SecondButton");
        eve.StepUntil(() => team.MemberCount == 1 && game.Sees("was sent off"), "sends her off");

        var leavings = 0;
        // Listens only now, after the members' changes above, so that a leave message counted here
        // can come from the restart alone. None may come.
        Game.Instance.On<S2CTeamLeave>(_ => leavings++);
        game.RestartServer();
        Assert.Equal(0, leavings);

        void Apply() => eve.Client.Main.Send(new C2STeamApply { team_id = team.TeamId });
    }

    [Fact]
    public void The_search_goes_on_until_a_team_is_found_and_an_invitation_to_one_that_is_gone_is_explained()
    {
        using var game = WorldGame.Enter();
        using var eve = new Companion(game);
        var team = Team.Instance;
        eve.Client.Main.Send(new C2STeamInvite { uuids = { game.ServerPlayer.Uuid } });
        // She leaves straight after inviting, which ends the team, yet the invitation stays with
        // the client. Accepting it must bring an explanation.
        eve.Client.Main.Send(new C2STeamLeave());
        eve.StepUntil(() => team.BeInvitedInfos.Count == 1, "is invited");
        team.HandleAllInvites(Teams.Accept, 0);
        eve.StepUntil(() => game.Sees("That team is no more"), "is told");

        team.PlatformSelectedTargetId = LakeTarget;
        team.MatchTeam(true);
        // The search has to run for a while without a match before she founds a team, or the test
        // would not show that it goes on.
        eve.Step(1);
        TeamManners.Lead(eve.Client, LakeTarget);
        eve.StepUntil(() => team.IsLeader(eve.Client.Uuid), "is matched");
        Assert.False(team.IsAutoMatchingTeam);
        Assert.Equal(3u, TeamHelper.GetTeamTargetMemberLimit());
    }

    [Fact]
    public void A_team_enters_the_kiln_together_or_not_at_all_whatever_its_target()
    {
        using var game = WorldGame.Enter();
        using var eve = new Companion(game);
        // Here she is the server's player object, because her tasks and her map are read on the
        // server; the first test keeps only her id.
        var (team, her) = (Team.Instance, game.Server.Get<Players>().Find(eve.Client.Uuid)!);
        TeamManners.Lead(eve.Client, LakeTarget);
        game.OnServer((master, _) => master.SkipToTask(her, IntoTheKiln, accept: true));
        team.PlatformSelectedTargetId = LakeTarget;
        team.MatchTeam(true);
        eve.StepUntil(() => team.HaveTeam, "joins her");

        // The team's target is the lake, but the request names the kiln. She is ready and he is
        // not, so nobody goes: she is still in the field.
        eve.Client.Main.Send(new C2SDungeonStart { dungeon_id = Kiln });
        eve.StepUntil(() => game.Sees("cannot go in: <color=#ff5454>Ash</color> is not ready"), "names who cannot enter");
        Assert.True(her.Map!.Instance.IsField);

        game.OnServer((master, player) => master.SkipToTask(player, IntoTheKiln, accept: true));
        eve.Client.Main.Send(new C2SDungeonStart { dungeon_id = Kiln });
        eve.StepUntil(() => team.TeamMembers.TrueForAll(member => member.dungeon_id == Kiln), "has both in the kiln");
        Assert.Same(her.Map, game.ServerPlayer.Map);
        eve.StepUntil(() => game.Read("Rolling")?.Contains("has taken you along") == true, "reads on arrival who took him there");
        eve.Step(3);
        game.Shot("taken-along");
        // On arrival both face the same way, within an angle of 1.
        Assert.InRange(Vectors.Angle(game.Player.ForwardDir, ActorManager.Instance!.GetPlayer(her.Uuid)!.ForwardDir), 0, 1);
    }

    [Fact]
    public void Invitations_cool_down_and_those_received_survive_a_reconnect()
    {
        using var game = WorldGame.Enter();
        var team = Team.Instance;
        game.Receive(new S2CTeamInvite { uuid = Stranger, name = [] });
        team.Invite([Stranger]);
        // The server's message starts the wait for one person, and inviting a list starts the wait
        // for everybody.
        Assert.Equal((29u, 29u), (team.GetInviteCD(Stranger), team.GetInviteAllCD()));
        game.Step(28.5f);
        Assert.True(team.Invite(Stranger));
        // After 28.5 seconds the person can be invited again, but this call does not restart the
        // common wait, which reads 0. Two seconds later the same call does, and even an empty list
        // is enough for that.
        team.Invite([]);
        Assert.Equal(0u, team.GetInviteAllCD());
        game.Step(2);
        team.Invite([]);
        Assert.Equal(29u, team.GetInviteAllCD());

        // Both invitations come from the same inviter for team 9, so the later one replaces the
        // earlier and its target is kept.
        foreach (var target in new[] { LakeTarget, KilnTarget })
            game.Receive(new S2CTeamBeInvite
            {
                team_id = 9,
                target_id = target,
                inviter = new() { brief = new() { uuid = Stranger, name = "Ida"u8.ToArray() } },
            });
        // With true the invitations stay and only the wait of 29 seconds is cleared; with false
        // the invitations go as well.
        team.Reset(ignore_reconnect: true);
        Assert.Equal(KilnTarget, Assert.Single(team.BeInvitedInfos).target_id);
        Assert.Equal(0u, team.GetInviteAllCD());
        team.Reset(ignore_reconnect: false);
        Assert.Empty(team.BeInvitedInfos);
    }

    private static void OpenWindow(WorldGame game)
    {
        // The number of the red point is also the id of the main button that opens this window.
        game.Click(game.ScreenPointOf(WorldGame.Shown<UISysConfigBtn>().First(button => button.UIMainBtnId == RedPoint).SceneObject));
        game.StepUntil(() => UIManager.Instance.GetWindow("UITeamWindow") is not null, "opens the team's window");
        game.Step(0.5f);
    }
}
