namespace Kiln.Sample.Server;

/// <summary>Receives the clients' reports, and redeems gift codes.</summary>
public sealed class ReportEndpoints(
    ControlServer control, Database database, AccountStore store, Purses purses, GameLoop loop, ILogger<ReportEndpoints> log) : WebEndpoints
{
    private const uint UnknownCode = 1, UsedCode = 2, NoSuchRole = 3;

    /// <summary>Coins for each gift code; a role can use each code once.</summary>
    private static readonly Dictionary<string, uint> _gifts = new(StringComparer.OrdinalIgnoreCase)
    {
        ["FIRSTFIRE"] = 500,
        ["ASHTHECAT"] = 9,
    };

    public override void Map(IEndpointRouteBuilder routes)
    {
        database.Change("CREATE TABLE IF NOT EXISTS feedback (time INTEGER, account TEXT, role INTEGER, type INTEGER, text TEXT)");
        control.Map(routes, "playerFollowRecord", request => Note(request, "reached", request.Unescaped("scene")));
        control.Map(routes, "accountLoginLogS", request => Note(request, "logs in to server", request["server_id"]));
        control.Map(routes, "roleInfo", request => Note(request, "plays level", request["level"]));
        control.Map(routes, "feedback/send", KeepFeedback);
        control.Map(routes, "getPack", GiveGift);

        // No mini-game is offered during the first download.
        control.Map(routes, "servlet/GetMiniGameState", _ => new ControlReply(new { data = 0 }));
    }

    private ControlReply Note(ControlRequest request, string what, string value)
    {
        log.LogDebug("{Account} {What} {Value}", request["account"], what, value);
        return ControlReply.Ok(new { });
    }

    private ControlReply KeepFeedback(ControlRequest request)
    {
        if (control.CheckAccount(request) == 0)
            return ControlReply.LogOut();

        database.Change("INSERT INTO feedback VALUES (@0, @1, @2, @3, @4)", DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
            request["account"], request.Number("role_id"), request.Number("type"), request.Unescaped("msg"));
        return ControlReply.Ok(new { });
    }

    private ControlReply GiveGift(ControlRequest request)
    {
        var code = request["code"].Trim();
        if (!_gifts.TryGetValue(code, out var coins))
            return ControlReply.Refuse(UnknownCode);
        if (store.FindRole(request.Number("role_id")) is not { } role || role.Account != control.CheckAccount(request))
            return ControlReply.Refuse(NoSuchRole);

        var written = loop.Ask(() => purses.Redeem(role, code, coins)).Result;
        written?.Wait();
        return written is null ? ControlReply.Refuse(UsedCode) : ControlReply.Ok(new { });
    }
}
