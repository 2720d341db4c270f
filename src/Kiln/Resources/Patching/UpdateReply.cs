using System.Globalization;
using Kiln;
using Newtonsoft.Json.Linq;
using zr;

namespace zpatch;

/// <summary>One kind of resource offered by the update service.</summary>
/// <param name="Kind">1 to 4; 0 if unknown to this client.</param>
/// <param name="Version">0 if missing.</param>
/// <param name="Url">Address of the file that lists the resources; empty if missing.</param>
/// <param name="Md5">Digest of the file at the address, in lower case; empty if missing.</param>
internal sealed record UpdateOffer(int Kind, int Version, string Url, string Md5)
{
    /// <summary>Kinds with a list of their own.</summary>
    public const int Packs = 3, Bundles = 4;
}

/// <summary>A reply from the update service.</summary>
internal sealed class UpdateReply
{
    private const int Success = 1;

    private UpdateReply(Fault problem) => Problem = problem;

    /// <summary>Possible problems with the reply, in the order in which they are checked.</summary>
    public enum Fault
    {
        None,
        Empty,
        NoJson,
        NoObject,
        NoResult,
        Refused,
        NoOffers,
    }

    public Fault Problem { get; }

    /// <summary>The service's own result code.</summary>
    public int Result { get; private init; }

    /// <summary>The offered resources; null stands for an invalid entry.</summary>
    public IReadOnlyList<UpdateOffer?> Offers { get; private init; } = [];

    /// <param name="text">The reply as received, possibly encrypted.</param>
    public static UpdateReply Read(string text)
    {
        if (text.Length == 0)
            return new UpdateReply(Fault.Empty);
        var answer = JsonText.Parse(Decipher(text));
        if (answer is not JObject reply)
            return new UpdateReply(answer is null ? Fault.NoJson : Fault.NoObject);
        if (reply["result"] is not { } result)
            return new UpdateReply(Fault.NoResult);

        var number = result.Type is JTokenType.Integer or JTokenType.Float ? (int)(double)result : 0;
        if (number != Success)
            return new UpdateReply(Fault.Refused) { Result = number };
        if ((reply["args"] as JObject)?["update_cfg"] is not JArray offers)
            return new UpdateReply(Fault.NoOffers);
        var read = offers.Select(static offer => offer is JObject entry ? ReadOffer(entry) : null);
        return new UpdateReply(Fault.None) { Result = number, Offers = [.. read] };
    }

    /// <summary>The reply as plain text; empty if it should be encrypted but is not.</summary>
    private static string Decipher(string reply) => AssemblyBridge.Instance.ComponentEmployer is { } game && game.IsUserEncryptUrl()
        ? game.AESDecode(reply, Const.CS_URL_KEY, Const.CS_URL_IV)
        : reply;

    private static UpdateOffer ReadOffer(JObject offer)
    {
        var kind = Text("type") switch { "res1" => 1, "res2" => 2, "res3" => UpdateOffer.Packs, "res4" => UpdateOffer.Bundles, _ => 0 };
        _ = int.TryParse(Text("ver"), CultureInfo.InvariantCulture, out var version);
        return new UpdateOffer(kind, version, Text("url"), Text("md5").ToLowerInvariant());

        string Text(string member) => offer[member] is { Type: JTokenType.String } text ? (string)text! : "";
    }
}
