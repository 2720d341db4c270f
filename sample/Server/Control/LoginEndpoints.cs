using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>Devices, logins and the limits for minors.</summary>
/// <remarks>A login names its account in "account"; this sample believes every name.</remarks>
public sealed class LoginEndpoints(ControlServer control, AccountStore store, Tokens tokens, KilnSettings settings) : WebEndpoints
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
        var name = request.Unescaped("account").Trim();
        if (name.Length == 0)
            name = GuestOf(request.Unescaped("sid"));
        if (name.Length > MaxName || name.Any(char.IsControl))
            return ControlReply.Refuse(BadName);

        var ticket = tokens.Issue(TokenPurpose.Ticket, store.AccountOf(name));
        return ControlReply.Ok(new
        {
            passport = name,
            provider_passport = name,
            ticket,
            status = "1",
            roll_server = 0,
            bindMobileSwitch = 0,
            isBindMobile = 0,
            error_msg = "",
        });
    }

    /// <summary>A session without a name keeps the same guest account.</summary>
    private static string GuestOf(string session) =>
        "guest-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(session)).AsSpan(0, 4));

    /// <summary>Answers without the common envelope. Nobody is exempt, and this sample counts neither time nor money.</summary>
    private ControlReply TellLimits(ControlRequest request)
    {
        string[] keys = ["account", "age", "game_mark", "identity", "verify_status"];
        var signed = string.Join('&', keys.Select(key => $"{key}={request[key]}")) + "&" + settings.ControlServer.SignKey;
        var sign = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(signed)));
        return sign == request["sign"].ToLower(CultureInfo.InvariantCulture)
            ? new ControlReply(new { code = 1, white_flag = 0, data = new { identity = request["identity"], online_time = 0, total_money = 0 } })
            : new ControlReply(new { code = 0 });
    }
}
