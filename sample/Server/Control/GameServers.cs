using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>A game server's state, as the client shows it; it decides who may enter.</summary>
public enum ServerState
{
    WillOpen = 0,
    Smooth = 1,
    Full = 2,
    RolesAreFull = 3,
    NotRecommended = 4,
    Maintaining = 10,
}

/// <summary>A game server that players can pick; this program plays all of them.</summary>
public sealed class GameServer(uint id, string name, ServerState state, bool isNew, string description)
{
    /// <summary>The server's number in game messages and in the roles' uuids.</summary>
    public uint Id { get; } = id;

    /// <summary>The server's number on the control server.</summary>
    public uint ListId => 500 + Id;

    public string Name { get; } = name;
    public ServerState State { get; set; } = state;
    public bool IsNew { get; } = isNew;

    /// <summary>Shown to players who are not let in.</summary>
    public string Description { get; } = description;
}

/// <summary>The game servers and their states.</summary>
[Service]
public sealed class GameServers(ServerSettings settings)
{
    /// <summary>Start of the sample world's time: 1 January 2026, 08:00 in its zone.</summary>
    public const uint Opened = 1_767_225_600;

    public IReadOnlyList<GameServer> All { get; } =
    [
        new(1, "First Firing", ServerState.Smooth, isNew: true, "The kiln is being swept. Please come back in a moment."),
        new(2, "Market Row", ServerState.Full, isNew: false, "Market Row is closed for the night."),
        new(3, "Raku Yard", ServerState.Maintaining, isNew: false, "Raku Yard is cooling down and opens again soon."),
    ];

    public Trouble Trouble { get => settings.Trouble; set => settings.Trouble = value; }

    public GameServer? Find(uint id) => All.FirstOrDefault(server => server.Id == id);

    public GameServer? FindListed(uint listId) => All.FirstOrDefault(server => server.ListId == listId);

    /// <summary>The state that applies to a player who wants to enter.</summary>
    public ServerState StateOf(GameServer server) => Trouble switch
    {
        Trouble.Busy => ServerState.Full,
        Trouble.Full => ServerState.RolesAreFull,
        Trouble.Maintenance => ServerState.Maintaining,
        _ => server.State,
    };
}
