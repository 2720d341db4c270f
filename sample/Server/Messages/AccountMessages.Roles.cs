using System.Text;
using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Creating, deleting and choosing roles.</summary>
public sealed partial class AccountMessages
{
    private const int MaxPassport = 64;
    private const uint Done = 1;
    private const uint Man = 1;
    private const int NameTries = 20;

    /// <summary>Roles below this level are deleted at once; others wait, in case the player changes his mind.</summary>
    private const uint FirstLevelToKeep = 10;

    private const int SecondsToKeep = 86_400;

    /// <summary>A name is a beginning, perhaps a vowel, and an ending. Every combination can be spoken.</summary>
    private static readonly string[] _beginnings =
        ["Am", "Bel", "Bran", "Cal", "Dar", "El", "Fen", "Gal", "Kas", "Lor", "Mal", "Nim", "Or", "Os", "Pel", "Ros", "Sel", "Tam", "Um", "Win"];

    private static readonly string[] _vowels = ["", "a", "e", "i", "o", "u"];
    private static readonly string[] _maleEndings = ["brick", "der", "ko", "lin", "mar", "ric", "son", "ten", "var", "wick"];
    private static readonly string[] _femaleEndings = ["belle", "bria", "dra", "lia", "mara", "na", "rie", "sia", "tina", "wyn"];

    private readonly Dice _dice = new();

    private long Now => clock.Seconds;

    private void RegisterRoles(MessageRouter router)
    {
        router.OnAccount<C2SAccGetRandName>(
            (session, request) => session.Send(new S2CAccGetRandName { name = MakeName(session.Server, request.sex) }));
        router.OnAccount<C2SCreateRole>(CreateRole);
        router.OnAccount<C2SDeleteRole>(DeleteRole);
        router.OnAccount<C2SEnterGame>(ChooseRole);
        router.Ignore<C2SAccPhoneInfo>();
    }

    private byte[] MakeName(uint server, uint sex)
    {
        var endings = sex == Man ? _maleEndings : _femaleEndings;
        var name = "";
        for (var tries = 0; tries < NameTries && (name.Length == 0 || !store.IsNameFree(server, name)); tries++)
            name = Pick(_beginnings) + Pick(_vowels) + Pick(endings);
        return Encoding.UTF8.GetBytes(name);
    }

    private string Pick(string[] list) => list[_dice.Next(list.Length)];

    private void CreateRole(Session session, C2SCreateRole request)
    {
        var name = Encoding.UTF8.GetString(request.name ?? []).Trim();
        var error = CheckNewRole(session, request, name);
        Role? role = null;
        if (error == 0)
        {
            var brief = new PkgPlayerBrief
            {
                rid = request.rid,
                gender = request.gender,
                level = 1,
                version = 1,
                name = Encoding.UTF8.GetBytes(name),
            };
            brief.shows.AddRange(newRoles.LooksOf(request)!);
            if (publisher.MembershipOf(session.Account) is { } member)
                (brief.blue_type, brief.blue_lev) = (member.is_blue_vip, member.blue_vip_level);
            role = store.CreateRole(session.Account, session.Server, name, brief);
            error = role is null ? ErrorCode.ERR_ACCOUNT_NAME_DUPLICATE : (ushort)0;
        }

        session.Send(new S2CCreateRole { uuid = role?.Uuid ?? 0, result = error == 0 ? Done : error, now = (uint)Now });
    }

    private ushort CheckNewRole(Session session, C2SCreateRole request, string name)
    {
        if (request.server_id != session.Server)
            return ErrorCode.ERR_BAD_REQUEST;
        if (newRoles.Check(request, name) is > 0 and var error)
            return error;
        return store.RolesOf(session.Account).Count(role => role.Server == session.Server) < settings.Server.RoleLimit
            ? (ushort)0
            : ErrorCode.ERR_ACCOUNT_ROLE_FULL;
    }

    private void DeleteRole(Session session, C2SDeleteRole request)
    {
        // Another connection of the account may have returned to the game meanwhile.
        if (session.Player is not null || FindOwnRole(session, request.uuid) is not { } role || players.Find(role.Uuid) is not null)
            return;

        uint wait = 0;
        if (role.Brief.level < FirstLevelToKeep)
        {
            store.DeleteRole(role.Uuid);
        }
        else
        {
            var deleteAt = role.DeleteAt > 0 ? role.DeleteAt : Now + SecondsToKeep;
            store.SaveRole(role with { DeleteAt = deleteAt });
            wait = (uint)Math.Max(1, deleteAt - Now);
        }

        session.Send(new S2CDeleteRole { result = Done, deadline = wait });
    }

    private void ChooseRole(Session session, C2SEnterGame request)
    {
        if (session.Player is not null || FindOwnRole(session, request.uuid) is not { } role)
            return;

        if (players.Enter(session, role) is { } player)
        {
            Greet(player);
            map.SendToken(player);
        }
        else
        {
            session.SendError(ErrorCode.ERR_BAD_DATA);
        }
    }

    private Role? FindOwnRole(Session session, uint uuid)
    {
        if (store.FindRole(uuid) is { } role && role.Account == session.Account && role.Server == session.Server)
            return role;

        session.SendError(ErrorCode.ERR_UUID_INVALID);
        return null;
    }

    /// <summary>Tells a client that its role is in the game, also after a lost connection.</summary>
    private void Greet(Player player)
    {
        player.Main?.Send(new S2CEnterGame
        {
            ts = (ulong)clock.Now,
            birth = (uint)player.Role.Created,
            last_login_time = (uint)player.Role.LastLogin,
        });
        player.SaveRole(player.Role with { LastLogin = Now, DeleteAt = 0 });
    }
}
