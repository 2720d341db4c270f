/*
 * Turns the control server's JSON into server, region and role records and searches the resulting
 * lists. The list parsers take their items from Elements, pass them to the parser for a single
 * record and drop what that rejects, so a bad entry shortens a list instead of spoiling it.
 * Nothing is stored between calls.
 */
using Kiln;
using Newtonsoft.Json.Linq;

namespace zr;

/// <remarks>Reads the control server's JSON records. Numbers may be texts, and missing fields stay empty.</remarks>
public partial class ServerListHelper
{
    /// <summary>Null for anything but an object with content.</summary>
    public ServerInfo? ParseServerInfo(JToken? value) => value is not JObject { Count: > 0 } server ? null : new ServerInfo
    {
        SId = server.Int("sid"),
        ServerId = server.Int("server_id"),
        Time = server.Text("time"),
        ServerOrder = server.Int("server_order"),
        Desc = server.Text("desc"),
        Name = server.Text("name"),
        RegionId = server.Int("region_id"),
        State = (EServerState)server.Int("state"),
        Type = (EServerType)server.Int("type"),
        Url = server.Text("url"),
        RoleList = server["roles"] is JArray roles ? ParseRoleList(roles) : null,
        CountDownTime = server.Int("count_down_time"),
    };

    /// <summary>
    /// The sort is stable: servers with equal ServerOrder keep the order in which they were sent.
    /// </summary>
    public List<ServerInfo> ParseServerList(JToken? value) =>
        Elements(value).Select(ParseServerInfo).OfType<ServerInfo>().OrderByDescending(server => server.ServerOrder).ToList();

    /// <summary>
    /// An empty object gives null, which ParseRegionList filters out.
    /// </summary>
    public RegionInfo? ParseRegionInfo(JToken? value) => value is not JObject { Count: > 0 } region ? null : new RegionInfo
    {
        Id = region.Int("id"),
        Name = region.Text("name"),
    };

    public List<RegionInfo> ParseRegionList(JToken? value) => Elements(value).Select(ParseRegionInfo).OfType<RegionInfo>().ToList();

    /// <summary>
    /// Unlike servers and regions, an empty object still yields a role. The transfer level comes
    /// from the nested "roleInfo" and is 0 without it.
    /// </summary>
    public List<ServerRoleInfo> ParseRoleList(JToken? value) => Elements(value).OfType<JObject>().Select(role => new ServerRoleInfo
    {
        ServerId = role.Int("server_id"),
        Level = role.Int("level"),
        RoleId = role.Uint("role_id"),
        gender = DBTextResource.ParseBT_s(role.Text("gender"), 0),
        IconId = role.Int("icon_id"),
        Name = role.Text("role_name"),
        TransferLv = (role["roleInfo"] as JObject)?.Uint("transfer_lv") ?? 0,
    }).ToList();

    /// <summary>
    /// Null if the list is null or has no such server.
    /// </summary>
    public static ServerInfo? GetServerInfoByServerId(List<ServerInfo>? list, int serverId) =>
        list?.Find(server => server.ServerId == serverId);

    /// <summary>
    /// Compares the whole value: a search for New does not find RecommendAndNew. The first match in
    /// list order wins.
    /// </summary>
    public static ServerInfo? GetServerInfoByType(List<ServerInfo>? list, EServerType serverType) =>
        list?.Find(server => server.Type == serverType);

    /// <summary>The servers on which the account has a role.</summary>
    public static List<ServerInfo> GetHaveRoleServerList(List<ServerInfo>? list) =>
        list?.FindAll(server => server.RoleList is { Count: > 0 }) ?? [];

    /// <summary>
    /// Null or anything but an array becomes an empty sequence, so the list parsers return empty
    /// lists, never null.
    /// </summary>
    private static IEnumerable<JToken> Elements(JToken? value) => value as JArray ?? [];
}
