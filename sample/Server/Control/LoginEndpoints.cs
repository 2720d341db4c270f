using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>Devices, logins and the limits for minors.</summary>
/// <remarks>A login may name any account without a proof, except one of the publisher, which needs its token.</remarks>
public sealed class LoginEndpoints(
    ControlServer control, AccountStore store, Tokens tokens, PublisherAccounts publisher, KilnSettings settings) : WebEndpoints
{
    private const int MaxName = 32;
    private const uint BadName = 2;

    public override void Map(IEndpointRouteBuilder routes)
    {
        control.Map(routes, "deviceInit", request => ControlReply.Ok(new { device_mark = request["device_mark"] }));
        control.Map(routes, "login", Login);
        control.Map(routes, "indulge/info", TellLimits);
    }

    private ControlReply Login(ControlRequest request)
    {
        if (NameOf(request) is not { } name || name.Length > MaxName || name.Any(char.IsControl))
            return ControlReply.Refuse(BadName);

        var account = store.AccountOf(name);
        return ControlReply.Ok(new
        {
            passport = name,
            provider_passport = name,
            ticket = tokens.Issue(TokenPurpose.Ticket, account),
            status = "1",
            roll_server = 0,
            bindMobileSwitch = 0,
            isBindMobile = 0,
            error_msg = "",
            blue_info = publisher.MembershipOf(account),
        });
    }

    /// <summary>Null for a token not from the publisher, or for one of its account names without a token.</summary>
    private string? NameOf(ControlRequest request)
    {
        if (request["userID"].Length > 0)
            return publisher.Find(request["userID"], request.Unescaped("token"))?.Passport;

        var name = request.Unescaped("account").Trim();
        return name.Length == 0 ? GuestOf(request.Unescaped("sid")) : PublisherAccounts.IsOwnName(name) ? null : name;
    }

    /// <summary>The guest account for a login without a name. The same session id always gets the same account.</summary>
    private static string GuestOf(string session) =>
        "guest-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(session)).AsSpan(0, 4));

    /// <summary>Answers without the common envelope. Nobody is exempt, and this sample limits neither time nor money.</summary>
    private ControlReply TellLimits(ControlRequest request)
    {
        string[] keys = ["account", "age", "game_mark", "identity", "verify_status"];
        var signed = string.Join('&', keys.Select(key => $"{key}={request[key]}")) + "&" + settings.ControlServer.SignKey;
        var sign = Signed.Digest(signed);
        return sign == request["sign"].ToLower(CultureInfo.InvariantCulture)
            ? new ControlReply(new { code = 1, white_flag = 0, data = new { identity = request["identity"], online_time = 0, total_money = 0 } })
            : new ControlReply(new { code = 0 });
    }
}
