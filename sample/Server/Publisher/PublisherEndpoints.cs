using System.Text.Json;
using Kiln.Protocol;
using Newtonsoft.Json.Linq;

namespace Kiln.Sample.Server;

/// <summary>The publisher's service for logins and orders. No money moves, and no order delivers goods.</summary>
public sealed class PublisherEndpoints(PublisherAccounts accounts, KilnSettings settings) : WebEndpoints
{
    public override void Map(IEndpointRouteBuilder routes)
    {
        Map(routes, "/user/v3/login", (_, body) => LogIn(body));
        MapForUser(routes, "/user/v3/login/state", body => new { channelUserId = IdOf(body) });
        MapForUser(routes, "/pay/v3/order", Order);
        MapForUser(routes, "/pay/v3/verify", _ => new { });
        routes.MapGet("/pages/{**page}", () => "This page of the sample server stands in for one of a publisher. Nothing can be bought here.");
    }

    private static object Grant(object data) => new { state = 1, msg = "", data };

    private static object Refuse(string msg) => new { state = 0, msg };

    private static string OpenIdOf(JObject body) => Signed.Parse(body.Text("extInfo")).Text("openid");

    private static string IdOf(JObject body) => OpenIdOf(body) is { Length: > 0 } openId ? openId : body.Text("did");

    /// <summary>The signature covers sorted query, body and channel key.</summary>
    private void Map(IEndpointRouteBuilder routes, string path, Func<IQueryCollection, JObject, object> answer) =>
        routes.MapPost(path, async (HttpRequest request) =>
        {
            var text = await request.ReadText();
            var pairs = request.Query.Where(pair => pair.Key != "sign").OrderBy(pair => pair.Key, StringComparer.Ordinal);
            if (!request.IsSigned($"{string.Join('&', pairs.Select(pair => $"{pair.Key}={pair.Value}"))}{text}&", ChannelKey()))
                return Refuse("The signature is wrong.");
            return Signed.Parse(text) is JObject body ? answer(request.Query, body) : Refuse("The request cannot be read.");
        });

    private void MapForUser(IEndpointRouteBuilder routes, string path, Func<JObject, object> answer) => Map(routes, path, (query, body) =>
        accounts.Find(query["userId"].ToString(), query["token"].ToString()) is null ? Refuse("The login has run out.") : Grant(answer(body)));

    /// <summary>Reads the key from the client's own channel file; empty if there is no file.</summary>
    private string ChannelKey() => File.Exists(settings.Pc.ChannelFile)
        ? (Signed.Parse(File.ReadAllText(settings.Pc.ChannelFile)) as JObject)?[settings.Pc.ChannelMember].Text("AppKey") ?? ""
        : "";

    private object LogIn(JObject body)
    {
        if (IdOf(body) is not { Length: > 0 } id)
            return Refuse("Nobody is named.");
        var (user, token, isNew) = accounts.LogIn(id, isOfHall: OpenIdOf(body).Length > 0);
        return Grant(new { userId = user.Id, token, channelUserId = id, rtime = user.Since, @new = isNew ? 1 : 0 });
    }

    /// <summary>The launcher's page expects a signed order; the hall's page expects an address.</summary>
    private object Order(JObject body)
    {
        var orderId = Guid.NewGuid().ToString("N");
        object extInfo = Signed.Parse(body.Text("extInfo")).Text("server_code").Length > 0
            ? new { ext = orderId, sign = Signed.Digest(orderId + settings.Pc.Launcher.PayKey) }
            : new { url_params = "/goods?order=" + orderId };
        return new { orderId, extInfo = JsonSerializer.Serialize(extInfo) };
    }
}
