using Kiln.Harness;
using Kiln.Protocol;

namespace Kiln.Chance;

/// <summary>A time in which the server may be out of reach: from a deed that brings it about to the end of the next rest.</summary>
internal static class Outage
{
    /// <summary>What the client may log meanwhile. After it, each loss of a connection is a fault again.</summary>
    /// <remarks>Whoever creates a role once more, since no answer came, reads that its name is taken.</remarks>
    private static readonly string[] _errors =
        ["Disconnect to", "_scb_connect error", "no connection again within", "play does not begin", "has this name already"];

    public static void Begin(WorldGame game) => game.ExpectErrors(_errors);

    public static void End(WorldGame game) => game.ExpectNoMoreErrors(_errors);

    /// <summary>Whether the operator has closed the server, so that nobody can enter.</summary>
    public static bool IsClosed(WorldGame game) => game.Server.Servers.Trouble == Trouble.Maintenance;

    public static void OpenServer(WorldGame game) => game.Server.Servers.Trouble = Trouble.None;
}
