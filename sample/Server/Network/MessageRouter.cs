using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Routes each message to its handler. Drops messages that come too early, and clients that send damaged ones.</summary>
[Service]
public sealed class MessageRouter(ILogger<MessageRouter> log)
{
    private readonly Dictionary<ushort, Action<Session, byte[]>> _handlers = [];
    private readonly HashSet<ushort> _unknown = [];

    /// <summary>Answers a message at any time, even before the login.</summary>
    public void OnAny<T>(Action<Session, T> answer) where T : IClientMessage, new() => _handlers.Add(T.MessageId, (session, body) =>
    {
        if (Decode<T>(session, body) is { } request)
            answer(session, request);
    });

    /// <summary>Answers any kind of login to the main server.</summary>
    public void OnStranger<T>(Action<Session, T> answer) where T : IClientMessage, new() => OnAny<T>((session, request) =>
    {
        if (session is { Account: 0, IsMap: false })
            answer(session, request);
    });

    /// <summary>Answers a message from a client that has logged in and received its roles.</summary>
    public void OnAccount<T>(Action<Session, T> answer) where T : IClientMessage, new() => OnAny<T>((session, request) =>
    {
        if (session.Server != 0)
            answer(session, request);
    });

    /// <summary>Answers a message from a role that is in the game, over either of its connections.</summary>
    public void On<T>(Action<Player, T> answer) where T : IClientMessage, new() => OnAny<T>((session, request) =>
    {
        if (session.Player is { } player)
            answer(player, request);
    });

    /// <summary>Answers a request that can be refused: the handler returns an error code for the player, or 0.</summary>
    public void OnRefusable<T>(Func<Player, T, ushort> answer) where T : IClientMessage, new() => On<T>((player, request) =>
    {
        if (answer(player, request) is > 0 and var error)
            player.SendError(error);
    });

    /// <summary>Accepts a message that needs neither an answer nor a line in the log.</summary>
    public void Ignore<T>() where T : IClientMessage, new() => OnAny<T>((_, _) => { });

    /// <summary>Refuses a request for something that this world does not have.</summary>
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
            // Fields that the record does not declare would otherwise be kept, and sent to others.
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
