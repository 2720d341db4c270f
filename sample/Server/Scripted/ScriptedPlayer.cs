using System.Text;
using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Plays the steps from the login into the game. Its owner reads the connections, or lets <see cref="Update"/> do so.</summary>
public sealed partial class ScriptedPlayer : IDisposable
{
    private ScriptedPlayer(ScriptedConnection main, ScriptedConnection map, uint uuid)
    {
        Main = main;
        Map = map;
        Uuid = uuid;
        FollowWorld();
    }

    public ScriptedConnection Main { get; }

    public ScriptedConnection Map { get; }

    public uint Uuid { get; }

    /// <summary>Enters with the account's first role, which is created if there is none.</summary>
    /// <param name="wish">The new role, whose name is random; if null, any vocation and gender.</param>
    public static async Task<ScriptedPlayer> Enter(
        string address, int port, WireSettings wire, string account, string ticket, uint server = 1, C2SCreateRole? wish = null)
    {
        var main = await ScriptedConnection.Open(address, port, wire);
        main.Send(new C2SEasyLogin { username = Encoding.UTF8.GetBytes(account), password = Encoding.UTF8.GetBytes(ticket), server_id = server });
        var login = await main.Receive<S2CEasyLogin>();
        uint uuid = login.role_brief.FirstOrDefault()?.uuid ?? await CreateRole(main, server, wish);

        main.Send(new C2SEnterGame { uuid = uuid });
        var token = await main.Receive<S2CMwarToken>();
        main.Send(new C2SPlayerRequestAllInfo());
        await main.Receive<S2CPlayerRequestAllInfoEnd>();

        var map = await ScriptedConnection.Open(Encoding.ASCII.GetString(token.ip!), (int)token.port, wire);
        map.Send(new C2SMwarLogin { uuid = uuid, token = token.token });
        if ((await map.Receive<S2CMwarLogin>()).result != 1)
            throw new InvalidOperationException($"{account} was not let in by the map server");
        return new ScriptedPlayer(main, map, uuid);
    }

    public void Dispose()
    {
        Main.Dispose();
        Map.Dispose();
    }

    private static async Task<uint> CreateRole(ScriptedConnection main, uint server, C2SCreateRole? wish)
    {
        wish ??= new C2SCreateRole { rid = (uint)Random.Shared.Next(1, 4), gender = (uint)Random.Shared.Next(1, 3) };
        wish.server_id = server;
        while (true)
        {
            main.Send(new C2SAccGetRandName { sex = wish.gender });
            wish.name = (await main.Receive<S2CAccGetRandName>()).name;
            main.Send(wish);
            var role = await main.Receive<S2CCreateRole>();
            if (role.result == 1)
                return role.uuid;
            if (role.result != zr.ErrorCode.ERR_ACCOUNT_NAME_DUPLICATE)
                throw new InvalidOperationException($"no role was made, error {role.result}");
        }
    }
}
