using System.Text;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>The game servers: lists, names, states, and where the account played last.</summary>
public sealed class ServerListEndpoints(
    ControlServer control, GameServers servers, AccountStore store, SessionHost host, KilnSettings settings) : WebEndpoints
{
    private const int OnlyRegion = 1;
    private const uint NoSuchServer = 3;
    private const int Normal = 0, Recommended = 1, RecommendedAndNew = 3;

    private static readonly object _regions = new[] { new { id = OnlyRegion, name = "Potter's Coast" } };

    public override void Map(IEndpointRouteBuilder routes)
    {
        control.Map(routes, "getAllRegion", _ => ControlReply.Ok(_regions));
        control.Map(routes, "getServerList", request => ControlReply.Ok(Describe(servers.All, request)));
        control.Map(routes, "GetLatelyLoginServerInfo", request => ControlReply.Ok(Describe(ServersOf(request), request)));
        control.Map(routes, "getServerData", TellEverything);
        control.Map(routes, "getAllRecommServer", Recommend);
        control.Map(routes, "getLastLoginServerInfo", TellLast, isAnswerEnciphered: true);
        control.Map(routes, "getServerState", TellState);
        control.Map(routes, "client/serverList", _ =>
            ControlReply.Ok(servers.All.Select(server => new { server_id = server.ListId, s_id = server.Id, name = server.Name })));
        control.Map(routes, "channel/list", _ => ControlReply.Ok(new[] { new { id = 1, name = "Kiln", title = "kiln" } }));
    }

    private ControlReply TellEverything(ControlRequest request) => ControlReply.Ok(new
    {
        region_list = _regions,
        server_list = Describe(servers.All, request),
        last_login = new { server_id = servers.Find(store.LastServerOf(AccountOf(request)))?.ListId ?? 0 },
    });

    private ControlReply Recommend(ControlRequest request) => ControlReply.Ok(new
    {
        recomms = Describe(servers.All.Where(server => servers.StateOf(server) == ServerState.Smooth), request),
        toOpen = Describe(servers.All.Where(server => servers.StateOf(server) == ServerState.WillOpen), request),
        logins = Describe(ServersOf(request), request),
    });

    private ControlReply TellLast(ControlRequest request)
    {
        var account = control.CheckAccount(request);
        if (account == 0)
            return ControlReply.LogOut();

        return ControlReply.Ok(servers.Find(store.LastServerOf(account)) is { } last ? Describe(last, store.RolesOf(account)) : new { });
    }

    private ControlReply TellState(ControlRequest request) => servers.FindListed(request.Number("server_id")) is { } server
        ? ControlReply.Ok(new { status = (int)servers.StateOf(server), desc = server.Description })
        : ControlReply.Refuse(NoSuchServer);

    /// <summary>Clients request the lists without their ticket, but a ticket that is sent must be valid.</summary>
    private long AccountOf(ControlRequest request) =>
        request["ticket"].Length > 0 ? control.CheckAccount(request) : store.FindAccount(request["account"]);

    private IEnumerable<GameServer> ServersOf(ControlRequest request)
    {
        var roles = store.RolesOf(AccountOf(request));
        return servers.All.Where(server => roles.Exists(role => role.Server == server.Id));
    }

    private object[] Describe(IEnumerable<GameServer> list, ControlRequest request)
    {
        var roles = store.RolesOf(AccountOf(request));
        return [.. list.Select(server => Describe(server, roles))];
    }

    private object Describe(GameServer server, List<Role> roles) => new
    {
        sid = server.Id,
        server_id = server.ListId,
        time = "",
        server_order = 100 - server.Id,
        desc = server.Description,
        name = server.Name,
        region_id = OnlyRegion,
        state = (int)servers.StateOf(server),
        type = server.IsNew ? RecommendedAndNew : servers.StateOf(server) == ServerState.Smooth ? Recommended : Normal,
        url = $"{settings.Server.Address}:{host.MainPort}",
        count_down_time = 0,
        roles = roles.Where(role => role.Server == server.Id).Select(role => new
        {
            server_id = server.ListId,
            level = role.Brief.level,
            role_id = role.Uuid,
            gender = role.Brief.gender,
            icon_id = role.Brief.rid,
            role_name = Encoding.UTF8.GetString(role.Brief.name ?? []),
            roleInfo = new { transfer_lv = role.Brief.transfer },
        }),
    };
}
