/*
 * Joins a client's second connection, the one to the map port, to the player who is already known
 * from the first. SendToken sends the address, the port and a token issued for the account over
 * the main session. The client returns that token in its map login, and Login then attaches the
 * new session to the player.
 */
using System.Text;
using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 14: the connection to the map server, which is this program on a second port.</summary>
public sealed class MapMessages(Tokens tokens, Players players, SessionHost host, Travel travel, KilnSettings settings) : MessageModule
{
    public override int Number => 14;

    public override void Register(MessageRouter router)
    {
        router.OnAny<C2SMwarLogin>(Login);
        router.On<C2SMwarReconn>((player, request) =>
        {
            if (tokens.IsValid(TokenPurpose.Map, player.Role.Account, request.token))
                SendToken(player);
        });
    }

    /// <summary>Tells the client where its map server is.</summary>
    public void SendToken(Player player) => player.Main?.Send(new S2CMwarToken
    {
        ip = Encoding.ASCII.GetBytes(settings.Server.Address),
        port = (uint)host.MapPort,
        token = tokens.IssueBytes(TokenPurpose.Map, player.Role.Account),
    });

    private void Login(Session session, C2SMwarLogin request)
    {
        var player = players.Find(request.uuid);
        // The session must be a map session without a player, and the token must belong to the
        // account of the player named by uuid, so knowing a uuid is not enough.
        var isAllowed = session is { IsMap: true, Player: null } && player is not null
            && tokens.IsValid(TokenPurpose.Map, player.Role.Account, request.token);
        if (isAllowed)
            player!.Attach(session);

        // The result goes out before Rejoin runs, and before a refused session is finished.
        session.Send(new S2CMwarLogin { result = isAllowed ? 1u : 0 });
        if (isAllowed)
            travel.Rejoin(player!);
        else
            session.Finish();
    }
}
