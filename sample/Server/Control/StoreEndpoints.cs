using System.Globalization;
using System.Text.Json;

namespace Kiln.Sample.Server;

/// <summary>Stands in for a publisher's store. It takes no money, and ignores the price in a request.</summary>
public sealed class StoreEndpoints(ControlServer control, AccountStore accounts, Players players, Store store, GameLoop loop) : WebEndpoints
{
    private const uint BadOrder = 1, NoSuchRole = 2, NotOnOffer = 3;
    private const int LongestOrderNumber = 64;

    public override void Map(IEndpointRouteBuilder routes) => control.Map(routes, "store/pay", Pay);

    private ControlReply Pay(ControlRequest request)
    {
        var (order, fields) = (request["order"], Parse(request["request"]));
        if (order.Length is 0 or > LongestOrderNumber || Number(fields, "roleId") is not { } uuid || Number(fields, "productType") is not { } item)
            return ControlReply.Refuse(BadOrder);
        if (accounts.FindRole(uuid)?.Account != control.CheckAccount(request))
            return ControlReply.Refuse(NoSuchRole);

        // An order counts as paid only once it is saved.
        var written = loop.Ask(
            () => players.Find(uuid) is { } player && store.Serve(player, order, item) ? player.Saved.WriteBeforeTelling() : null).Result;
        written?.Wait();
        return written is null ? ControlReply.Refuse(NotOnOffer) : ControlReply.Ok(new { });
    }

    private static Dictionary<string, string> Parse(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(json) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static uint? Number(Dictionary<string, string> fields, string key) =>
        uint.TryParse(fields.GetValueOrDefault(key), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;
}
