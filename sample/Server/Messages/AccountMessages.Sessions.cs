using Kiln.Protocol;
using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Heartbeats, the server's clock, and logins with a token instead of a ticket.</summary>
public sealed partial class AccountMessages
{
    private const uint Refused = 0;

    private void RegisterSessions(MessageRouter router)
    {
        router.OnAny<C2SAccHeart>((session, request) => session.Send(new S2CAccHeart { seq = request.seq }));
        router.OnAny<C2SAccHeartMwar>((session, request) => session.Send(new S2CAccHeartMwar { seq = request.seq }));
        router.Ignore<C2SAccPing>();
        router.OnStranger<C2SAccSessionLogin>(ComeBack);
        router.OnStranger<C2SAccRoleChangeLogin>(ChangeRole);
        router.On<C2SAccAccountToken>((player, _) => player.Send(
            new S2CAccAccountToken { token = tokens.IssueBytes(TokenPurpose.RoleChange, player.Role.Account) }));
        host.Loop.Post(() => host.Loop.Every(settings.Server.PingSeconds, TellTime));
    }

    private void TellTime()
    {
        foreach (var player in players.All)
            player.Send(new S2CAccPing { time = (ulong)clock.Now });
    }

    private void ComeBack(Session session, C2SAccSessionLogin request)
    {
        if (SendAwayIfClosed(session))
            return;

        if (FindRole(TokenPurpose.Session, request.token, request.uuid) is not { } role || players.Enter(session, role) is not { } player)
        {
            session.Send(new S2CAccSessionLogin { result = Refused });
            session.Finish();
            return;
        }

        session.Server = role.Server;
        session.Send(new S2CAccSessionLogin { result = Done });
        Greet(player);
    }

    private void ChangeRole(Session session, C2SAccRoleChangeLogin request)
    {
        if (SendAwayIfClosed(session))
            return;

        if (FindRole(TokenPurpose.RoleChange, request.token, request.uuid) is not { } role)
        {
            session.Send(new S2CAccRoleChangeFail());
            session.Finish();
            return;
        }

        session.Account = role.Account;
        Welcome(session, role.Server);
    }

    private bool SendAwayIfClosed(Session session)
    {
        if (servers.Trouble != Trouble.Maintenance)
            return false;

        session.SendError(ErrorCode.ERR_SERVER_MANTAIN);
        session.Finish();
        return true;
    }

    private Role? FindRole(TokenPurpose purpose, byte[]? token, uint uuid) =>
        store.FindRole(uuid) is { } role && tokens.IsValid(purpose, role.Account, token) ? role : null;
}
