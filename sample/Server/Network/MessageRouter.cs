using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Knows who answers which message, and turns away what comes too early or damaged.</summary>
[Service]
public sealed class MessageRouter(ILogger<MessageRouter> log)
{
    private readonly Dictionary<ushort, Action<Session, byte[]>> _handlers = [];
    private readonly HashSet<ushort> _unknown = [];

    /// <summary>Answers a message at any time, also before the login.</summary>
    public void OnAny<T>(Action<Session, T> answer) where T : IClientMessage, new() => _handlers.Add(T.MessageId, (session, body) =>
    {
        if (Decode<T>(session, body) is { } request)
            answer(session, request);
    });

    /// <summary>Answers a login to the main server, of whatever kind.</summary>
    public void OnStranger<T>(Action<Session, T> answer) where T : IClientMessage, new() => OnAny<T>((session, request) =>
    {
        if (session is { Account: 0, IsMap: false })
            answer(session, request);
    });

    /// <summary>Answers a message of somebody who has logged in and seen the roles.</summary>
    public void OnAccount<T>(Action<Session, T> answer) where T : IClientMessage, new() => OnAny<T>((session, request) =>
    {
        if (session.Server != 0)
            answer(session, request);
    });

    /// <summary>Answers a message of a role that is in the game, from either of its connections.</summary>
    public void On<T>(Action<Player, T> answer) where T : IClientMessage, new() => OnAny<T>((session, request) =>
    {
        if (session.Player is { } player)
            answer(player, request);
    });

    /// <summary>The same for a request that can be refused: the answer gives an error code for the player, or 0.</summary>
    public void OnRefusable<T>(Func<Player, T, ushort> answer) where T : IClientMessage, new() => On<T>((player, request) =>
    {
        if (answer(player, request) is > 0 and var error)
            player.SendError(error);
    });

    /// <summary>For what needs no answer, and is not worth a line in the log.</summary>
    public void Ignore<T>() where T : IClientMessage, new() => OnAny<T>((_, _) => { });

    /// <summary>For what this world does not have.</summary>
    public void Refuse<T>() where T : IClientMessage, new() => OnRefusable<T>((_, _) => zr.ErrorCode.ERR_SYS_CLOSED);

    internal void Route(Session session, ushort id, byte[] body)
    {
        if (!_handlers.TryGetValue(id, out var handler))
        {
            if (MessageTable.Client.TryGetValue(id, out var name) && _unknown.Add(id))
                log.LogInformation("The sample has no answer to {Message}", name);
            return;
        }

        try
        {
            handler(session, body);
        }
        catch (Exception failure)
        {
            log.LogError(failure, "{Message} failed", MessageTable.Client[id]);
        }
    }

    private T? Decode<T>(Session session, byte[] body) where T : IClientMessage, new()
    {
        try
        {
            // What the record does not declare would be kept with it, and sent to others.
            return S2CPackBase.DeserializePack<T>(body, keepsUnknown: false);
        }
        catch (InvalidDataException)
        {
            log.LogWarning("A client sent a damaged {Message} and was cut off", typeof(T).Name);
            session.Cut();
            return default;
        }
    }
}
