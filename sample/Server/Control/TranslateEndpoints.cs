using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>Stands in for a translation service. It knows the sample's texts in English and Korean; others are returned unchanged.</summary>
public sealed class TranslateEndpoints(KilnSettings settings, TableFile tables) : WebEndpoints
{
    private const string English = "en", Korean = "ko";

    public override void Map(IEndpointRouteBuilder routes) => routes.MapPost("/language/translate/v2/", Translate);

    private IResult Translate(string q, string target, string key)
    {
        if (key != settings.Chat.TranslateKey)
            return Results.StatusCode(StatusCodes.Status403Forbidden);

        var source = q.Any(letter => letter is >= '가' and <= '힣') ? Korean : English;
        var known = tables.Rows("data_translate").FirstOrDefault(row => row.Text(ColumnOf(source)).Equals(q, StringComparison.OrdinalIgnoreCase));
        var translatedText = target is English or Korean ? known?.Text(ColumnOf(target)) ?? q : q;
        return Results.Json(new { data = new { translations = new[] { new { translatedText, detectedSourceLanguage = source } } } });
    }

    private static string ColumnOf(string language) => language == Korean ? "korean" : "text";
}
