/*
 * Checks how replies about game servers turn into lists, roles and the decision to let a player
 * in. Each test sets a reply, calls the list helper with a callback, and steps until the callback
 * has stored its result. Replies mix numbers with texts and leave members out, which the helper
 * must bear.
 */
using zr;

namespace Kiln.Tests.Login;

/// <summary>What the control server says about game servers, and who may enter them.</summary>
public sealed class ServerListTests : ControlServerTest
{
    private static ServerListHelper Servers => ServerListHelper.Instance;

    [Fact]
    public void Servers_are_sorted_and_list_the_accounts_roles()
    {
        // The empty entry and the bare 7 are dropped. The rest is sorted by server_order from high
        // to low, 9, 7, 5, which gives the ids 2, 3, 1. Numbers may also come as text.
        Answer("getAllRecommServer", """
            {"result":1,"args":{"recomms":[{"server_id":1,"server_order":5},{},7,{"server_id":"2","server_order":"9","roles":[{"role_id":4000000000,"gender":"x","roleInfo":{"transfer_lv":2}}]},{"server_id":3,"server_order":7,"roles":[]}]}}
            """);
        List<ServerInfo>? found = null, opening = null;
        Servers.GetAllRecommServer((recommended, willOpen, _) => (found, opening) = (recommended, willOpen));
        StepUntil(() => found != null);
        Assert.Equal([2, 3, 1], found!.Select(server => server.ServerId));
        Assert.Empty(opening!);

        // Server 3 has an empty role list and server 1 has none, so only server 2 counts as having
        // roles.
        var withRoles = Assert.Single(ServerListHelper.GetHaveRoleServerList(found));
        // The role id is larger than a signed 32-bit number can hold, so it needs a wider type.
        // The gender "x" is no number and becomes 0.
        Assert.Equal((4_000_000_000, 0, 2u), (withRoles.RoleList![0].RoleId, withRoles.RoleList[0].gender, withRoles.RoleList[0].TransferLv));
    }

    /// <summary>
    /// Status 3 and 10 keep the player out, while 4 does so only if the reply recommends another
    /// server. Empty args let the player in with the state unchanged. A refusal or an unreadable
    /// reply also leaves the state alone, but keeps the player out.
    /// </summary>
    [Theory]
    [InlineData("""{"result":1,"args":{"status":1}}""", true, EServerState.Smooth)]
    [InlineData("""{"result":1,"args":{"status":"2"}}""", true, EServerState.Full)]
    [InlineData("""{"result":1,"args":{"status":3}}""", false, EServerState.RoleIsFull)]
    [InlineData("""{"result":1,"args":{"status":10,"desc":"asleep"}}""", false, EServerState.Maintaining)]
    [InlineData("""{"result":1,"args":{"status":4}}""", true, EServerState.NotRecomm)]
    [InlineData("""{"result":1,"args":{"status":4,"recomm":{"server_id":2}}}""", false, EServerState.NotRecomm)]
    [InlineData("""{"result":1,"args":[]}""", true, EServerState.Smooth)]
    [InlineData("""{"result":0,"args":{"code":12}}""", false, EServerState.Smooth)]
    [InlineData("nothing", false, EServerState.Smooth)]
    public void The_current_state_decides_who_may_enter(string reply, bool canEnter, EServerState state)
    {
        Answer("getServerState", reply);
        var server = new ServerInfo { ServerId = 1, State = EServerState.Smooth, Desc = "closed" };
        bool? answer = null;
        Servers.CheckServerStateAndEnter(server, (_, mayEnter) => answer = mayEnter);
        StepUntil(() => answer != null);
        Assert.Equal((canEnter, state), (answer, server.State));
        // Only the reply with status 10 brings a desc, so the text "closed" must survive the other
        // ones.
        Assert.Equal(state == EServerState.Maintaining ? "asleep" : "closed", server.Desc);
    }

    [Fact]
    public void Each_request_gets_its_own_answer_and_dropped_ones_get_none()
    {
        // This reply is stored under the full query for region 1, and the next under the bare
        // path, which serves region 2. One has no result and the other has 0, yet both lists are
        // delivered.
        Answer("getServerList?show_marked=3&region_id=1&game_mark=106&account=&did=&app_id=0&device_mark=d", """{"args":[{"server_id":1}]}""");
        Answer("getServerList", """{"result":0,"args":[{"server_id":2}]}""");
        GlobalConfig.Instance.DeviceMark = "d";
        List<string> answers = [];
        Servers.GetServerList(1, _ => answers.Add("dropped"));
        // Drops the callback of the request already made. The next line asks for the same region
        // again and must still be answered.
        Servers.ClearAllCallback();
        Servers.GetServerList(1, list => answers.Add("first " + list![0].ServerId));
        Servers.GetServerList(2, list => answers.Add("second " + list![0].ServerId));
        StepUntil(() => answers.Count == 2);
        // The replies may arrive in either order, so they are sorted before the comparison.
        Assert.Equal(["first 1", "second 2"], answers.Order());
    }
}
