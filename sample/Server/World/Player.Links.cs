using System.Text;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>The player's two connections.</summary>
public sealed partial class Player
{
    /// <summary>Raised when one of the connections is lost or replaced.</summary>
    internal event Action<Player, Session>? Lost;

    public Session? Main { get; private set; }

    /// <summary>The connection to the map server.</summary>
    public Session? Cross { get; private set; }

    /// <summary>Whether the client has requested its initial data. Until then it is sent no changes.</summary>
    public bool IsInformed { get; internal set; }

    /// <summary>How often the main connection was lost.</summary>
    internal int Losses { get; private set; }

    /// <summary>Sends a message over the main connection.</summary>
    public void Send<T>(T message) where T : IServerMessage
    {
        if (IsInformed)
            Main?.Send(message);
    }

    public void SendError(ushort code) => Main?.SendError(code);

    public override string ToString() => $"{Encoding.UTF8.GetString(Brief.name ?? [])} ({Uuid})";

    /// <summary>Replaces an older connection of the same kind, which is closed.</summary>
    internal void Attach(Session session)
    {
        var old = session.IsMap ? Cross : Main;
        if (session.IsMap)
            Cross = session;
        else
            (Main, IsInformed) = (session, false);
        session.Player = this;
        session.Account = Role.Account;
        if (old is null || old == session)
            return;

        old.Dismiss();
        Lost?.Invoke(this, old);
    }

    internal void Lose(Session session)
    {
        if (session.IsMap)
            Cross = null;
        else
            (Main, Losses) = (null, Losses + 1);
        Lost?.Invoke(this, session);
    }
}
