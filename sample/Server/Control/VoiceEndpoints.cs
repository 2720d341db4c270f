using System.Security.Cryptography;
using System.Text;
using Kiln.Protocol;
using Microsoft.AspNetCore.Mvc;

namespace Kiln.Sample.Server;

/// <summary>Stands in for a voice service. It keeps the latest messages in memory, and transcribes none.</summary>
public sealed class VoiceEndpoints(KilnSettings settings) : WebEndpoints
{
    private const int LongestUpload = 1 << 20;
    private const int MostFiles = 64;

    private readonly OrderedDictionary<string, byte[]> _files = [];

    private static IResult Forbidden => Results.StatusCode(StatusCodes.Status403Forbidden);

    public override void Map(IEndpointRouteBuilder routes)
    {
        var voice = routes.MapGroup("/voice").DisableAntiforgery().WithMetadata(new RequestSizeLimitAttribute(LongestUpload));
        voice.MapPost("/key", GiveKey);
        voice.MapPost("/upload", (IFormCollection form) => IsSigned(form) ? Upload(form.Files["file"]) : Forbidden);
        voice.MapPost("/download", (IFormCollection form) => WithFile(form, file => Results.Bytes(file)));
        voice.MapPost("/transcript", (IFormCollection form) => WithFile(form, _ => Results.Text("")));
    }

    /// <summary>The key is computed, not stored, so it is still valid after a restart.</summary>
    private static string KeyOf(VoiceService app, string? user) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(app.AppKey), Encoding.UTF8.GetBytes(user ?? "")));

    private IResult GiveKey(IFormCollection form) =>
        settings.Chat.Voice.Values.FirstOrDefault(app => app.AppId == form["app"] && app.AppKey == form["secret"]) is { } known
            ? Results.Text(KeyOf(known, form["user"]))
            : Forbidden;

    private bool IsSigned(IFormCollection form) => settings.Chat.Voice.Values.Any(app => KeyOf(app, form["user"]) == form["key"]);

    private IResult Upload(IFormFile? upload)
    {
        if (upload is null)
            return Results.BadRequest();

        var (id, file) = (RandomNumberGenerator.GetHexString(32, lowercase: true), new byte[upload.Length]);
        using (var stream = upload.OpenReadStream())
            stream.ReadExactly(file);
        lock (_files)
        {
            _files.Add(id, file);
            if (_files.Count > MostFiles)
                _files.RemoveAt(0);
        }

        return Results.Text(id);
    }

    private IResult WithFile(IFormCollection form, Func<byte[], IResult> answer)
    {
        if (!IsSigned(form))
            return Forbidden;
        lock (_files)
            return _files.TryGetValue(form["id"].ToString(), out var file) ? answer(file) : Results.NotFound();
    }
}
