using System.Text;
using Kiln.Protocol;
using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Module 10: login, queue, roles, sessions, heartbeats.</summary>
public sealed partial class AccountMessages(
    AccountStore store, Tokens tokens, Players players, GameServers servers, SessionHost host, MapMessages map, GameClock clock,
    NewRoles newRoles, PublisherAccounts publisher, Travel travel, KilnSettings settings) : MessageModule
{
    private const uint WrongTicket = 2;

    private readonly HashSet<Session> _queue = [];

    public override int Number => 10;

    public override void Register(MessageRouter router)
    {
        router.OnStranger<C2SEasyLogin>(Login);
        router.OnAny<C2SAccQueueNum>((session, _) => TellQueue(session));
        RegisterRoles(router);
        RegisterSessions(router);
    }

    public override void SendAll(Player player)
    {
        player.Send(new S2CAccSpanInfo());
        var names = new S2CAccSpanName();
        names.names.AddRange(servers.All.Select(server => new PkgKvStr { k = server.Id, v = Encoding.UTF8.GetBytes(server.Name) }));
        player.Send(names);
        player.Send(new S2CAccMergedEntrance());
    }

    private void Login(Session session, C2SEasyLogin request)
    {
        var account = CheckTicket(Encoding.UTF8.GetString(request.username ?? []), request.password ?? []);
        if (account == 0 || servers.Trouble == Trouble.Refusing)
        {
            session.Send(new S2CAccLoginFail { reason = WrongTicket });
            session.Finish();
            return;
        }

        var server = servers.Find(request.server_id);
        var error = WhyClosed(server);
        if (error != 0)
        {
            session.SendError(error);
            session.Finish();
            return;
        }

        session.Account = account;
        switch (servers.Trouble)
        {
            case Trouble.Busy:
                Queue(session, server!);
                break;
            case Trouble.Slow:
                host.Loop.After(settings.Server.SlowSeconds, () => Welcome(session, server!.Id));
                break;
            default:
                Welcome(session, server!.Id);
                break;
        }
    }

    private long CheckTicket(string passport, byte[] ticket)
    {
        var account = store.FindAccount(passport);
        if (tokens.IsValid(TokenPurpose.Ticket, account, ticket))
            return account;

        var isDeveloper = settings.Server.AllowNoTicket && passport.Length is > 0 and <= MaxPassport
            && ticket.AsSpan().SequenceEqual(Encoding.UTF8.GetBytes(settings.ControlServer.NoTicketPassword));
        return isDeveloper ? store.AccountOf(passport) : 0;
    }

    private ushort WhyClosed(GameServer? server) => server is null ? ErrorCode.ERR_SERVER_CLOSED : servers.StateOf(server) switch
    {
        ServerState.WillOpen => ErrorCode.ERR_SERVER_CLOSED,
        ServerState.Maintaining => ErrorCode.ERR_SERVER_MANTAIN,
        ServerState.RolesAreFull => ErrorCode.ERR_QUEUE_MAX,
        _ => (ushort)0,
    };

    private void Queue(Session session, GameServer server)
    {
        _queue.Add(session);
        TellQueue(session);
        host.Loop.After(settings.Server.QueueSeconds, () =>
        {
            if (!_queue.Remove(session))
                return;

            session.Send(new S2CAccQueueOk());
            Welcome(session, server.Id);
        });
    }

    private void TellQueue(Session session)
    {
        if (_queue.Contains(session))
            session.Send(new S2CAccQueue { total = (uint)_queue.Count });
    }

    /// <summary>Completes a login or a change of role: closes the account's older connections, and sends the roles.</summary>
    private void Welcome(Session session, uint server)
    {
        if (session.IsOver)
            return;

        foreach (var other in host.SessionsOf(session.Account).Where(other => other != session).ToArray())
        {
            other.SendError(ErrorCode.ERR_ACCOUNT_LOGIN_AGAIN);
            other.Finish();
        }

        players.LeaveAll(session.Account);
        session.Server = server;
        store.RememberServer(session.Account, server);
        var answer = new S2CEasyLogin { uid = (ulong)session.Account, role_limit = (uint)settings.Server.RoleLimit };
        foreach (var role in store.RolesOf(session.Account).Where(role => role.Server == server))
        {
            answer.role_brief.Add(role.Brief);
            answer.role_enter_map.Add(new PkgKv { k = role.Uuid, v = travel.FieldOf(store.Load(role).Get<FieldPlace>()).Id });
        }

        session.Send(answer);
        // Stops whoever held the account before from returning with an old token.
        foreach (var purpose in (TokenPurpose[])[TokenPurpose.Session, TokenPurpose.RoleChange, TokenPurpose.Map])
            tokens.Revoke(purpose, session.Account);
        session.Send(new S2CAccSession { token = tokens.IssueBytes(TokenPurpose.Session, session.Account) });
    }
}
