using System.IO.Compression;
using System.Text;
using Kiln.Protocol;
using Newtonsoft.Json.Linq;

namespace Kiln.Sample.Server;

/// <summary>The publisher's reporting service: it checks the reports, and stores nothing.</summary>
public sealed class AnalyticsEndpoints(KilnSettings settings) : WebEndpoints
{
    private const int LongestUnpacked = 1 << 20;

    /// <summary>Raised for each correctly signed envelope, on a thread of the web server.</summary>
    public event Action<JToken>? Reported;

    private static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public override void Map(IEndpointRouteBuilder routes)
    {
        foreach (var root in new[] { "/reporting", "/reporting-test" })
        {
            routes.MapGet(root, () => new { timestamp = Now });
            routes.MapPost(root + "/pc", async (HttpRequest request) => new { status = Take(request, await request.ReadText()), timestamp = Now });
        }
    }

    /// <summary>Empty if the body is damaged or too long.</summary>
    private static string Unpack(string body)
    {
        try
        {
            using var packed = new ZLibStream(new MemoryStream(Convert.FromBase64String(body)), CompressionMode.Decompress);
            var bytes = new byte[LongestUnpacked + 1];
            var count = packed.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
            return count > LongestUnpacked ? "" : Encoding.UTF8.GetString(bytes, 0, count);
        }
        catch (Exception failure) when (failure is FormatException or InvalidDataException or IOException)
        {
            return "";
        }
    }

    /// <summary>Accepts one envelope or a list of them, all from the same sender.</summary>
    private int Take(HttpRequest request, string body)
    {
        var json = Unpack(body);
        if (Signed.Parse(json) is not { } sent)
            return StatusCodes.Status400BadRequest;

        JToken[] envelopes = sent is JArray list ? [.. list] : [sent];
        if (envelopes.Select(envelope => envelope.Text("who")).Distinct().ToArray() is not [var who]
            || !request.IsSigned(Signed.Digest(json), SecretOf(who)))
            return StatusCodes.Status403Forbidden;

        foreach (var envelope in envelopes)
            Reported?.Invoke(envelope);
        return StatusCodes.Status200OK;
    }

    private string SecretOf(string who) => who switch
    {
        ReportingSettings.Maker => settings.Pc.Reporting.MakerSecret,
        ReportingSettings.Publisher => settings.Pc.Reporting.PublisherSecret,
        _ => "",
    };
}
