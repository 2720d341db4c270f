/*
 * Answers which server a role belongs to, what that server is called and whether two roles share
 * one. Server ids are computed from role uuids, while names come from server messages and from
 * entries added by control server id. Merged servers count as one, and robots are treated apart
 * because their uuids are not used to find a server name. RegisterAllMessage has to run before the
 * messages can fill the name table, the merged list and the foreign-server flag.
 */
using Hearth;
using Net;

namespace zr;

/// <summary>Knows each role's server, the servers' names, and whether the player is on a foreign server.</summary>
[ScriptVisible]
public class SpanServerManager : Singleton<SpanServerManager>
{
    private readonly Dictionary<uint, string> _names = [];
    private readonly Dictionary<uint, ServerInfo> _controlServerInfos = [];
    private List<uint> _mergedEntrances = [];

    public readonly record struct ServerInfo(uint ControlServerId, uint ServerId, string ServerName);

    public bool IsSpaning { get; set; }

    public void RegisterAllMessage()
    {
        Game.Instance.On<S2CAccSpanInfo>(OnSpanInfo);
        Game.Instance.On<S2CAccSpanName>(OnNames);
        Game.Instance.On<S2CAccMergedEntrance>(message => _mergedEntrances = message.ids);
    }

    public void Reset()
    {
        IsSpaning = false;
        _names.Clear();
    }

    /// <summary>The id of a role's server: the millions of the uuid, plus 2000 for each 200,000 in the rest.</summary>
    public uint UuidToServerId(uint uuid) => uuid / 1_000_000 + uuid % 1_000_000 / 200_000 * 2000;

    public string GetServerNameByServerId(uint serverId)
    {
        // Names from the server's message win over those added by control server id. The second
        // table is keyed by another id, so it has to be searched entry by entry.
        if (_names.TryGetValue(serverId, out var name))
            return name;

        foreach (var info in _controlServerInfos.Values)
        {
            if (info.ServerId == serverId)
                return info.ServerName;
        }

        return "";
    }

    /// <summary>
    /// A robot gets the name of the player's own server. Without login information the id is 0,
    /// which yields an empty name unless 0 itself has one.
    /// </summary>
    public string GetServerNameByUuid(uint uuid) => GetServerNameByServerId(
        IsEverywhere(uuid) ? GlobalConfig.Instance.LoginInfo.ServerInfo is { } own ? (uint)own.SId : 0 : UuidToServerId(uuid));

    /// <summary>
    /// For example, uuid 3,450,000 belongs to server 3 + 2 * 2000 = 4003, as 450,000 holds 200,000
    /// twice.
    /// </summary>
    public bool IsInSameServer(uint uuid) =>
        IsEverywhere(uuid) || AreSame(UuidToServerId(Game.Instance.LocalPlayerID.obj_idx), UuidToServerId(uuid));

    public bool IsInSameServer(uint uuid, uint uuid2) =>
        (IsEverywhere(uuid) && IsEverywhere(uuid2)) || AreSame(UuidToServerId(uuid), UuidToServerId(uuid2));

    /// <summary>The first name given for an id stays.</summary>
    public void AddServerNameFromControlServer(uint controlServerId, uint serverId, string serverName) =>
        _controlServerInfos.TryAdd(controlServerId, new ServerInfo(controlServerId, serverId, serverName));

    public string GetServerNameByControlServerId(uint controlServerId) =>
        _controlServerInfos.TryGetValue(controlServerId, out var info) ? info.ServerName : "";

    /// <summary>Units that only look like players belong to every server.</summary>
    private static bool IsEverywhere(uint uuid) => ActorHelper.IsRobotPlayer(uuid);

    /// <summary>
    /// With 5 and 7 in the merged list, these two count as the same server, but 5 and 9 do not.
    /// </summary>
    private bool AreSame(uint server, uint other) =>
        server == other || (_mergedEntrances.Contains(server) && _mergedEntrances.Contains(other));

    private void OnSpanInfo(S2CAccSpanInfo message)
    {
        // Set before the event, so that listeners already see the new value.
        IsSpaning = message.is_spaning == 1;
        ClientEventMgr.Fire(IsSpaning ? ClientEvent.CE_SPAN_SERVER_OPEN : ClientEvent.CE_SPAN_SERVER_CLOSE);
    }

    private void OnNames(S2CAccSpanName message)
    {
        // Each message replaces the whole table, and if an id occurs twice in it, the last name
        // stays.
        _names.Clear();
        foreach (var entry in message.names)
            _names[entry.k] = TextHelper.PlainName(entry.v);
    }
}
