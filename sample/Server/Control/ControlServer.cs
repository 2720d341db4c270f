using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>What all operations of the control server share: their path, encryption, tickets, and simulated trouble.</summary>
[Service]
public sealed class ControlServer(KilnSettings settings, GameServers servers, AccountStore store, Tokens tokens)
{
    private const uint NotNow = 1;

    /// <summary>Adds an operation below "v1/". The client expects some answers encrypted even if its request was not.</summary>
    public void Map(IEndpointRouteBuilder routes, string name, Func<ControlRequest, ControlReply> answer, bool isAnswerEnciphered = false) =>
        routes.MapMethods("/v1/" + name, ["GET", "POST"], async (HttpContext context) =>
        {
            if (servers.Trouble == Trouble.Slow)
                await Task.Delay(TimeSpan.FromSeconds(settings.Server.SlowSeconds));

            var http = context.Request;
            IFormCollection? form;
            try
            {
                form = http.HasFormContentType ? await http.ReadFormAsync() : null;
            }
            catch (InvalidDataException)
            {
                // The form cannot be read, for example because a value contains a zero byte.
                return Results.BadRequest();
            }

            var isEnciphered = http.Query.ContainsKey("sign") && form is null;
            if (isEnciphered)
                http.QueryString = new QueryString("?" + Decipher(http.Query["sign"]!));

            var reply = servers.Trouble == Trouble.Refusing
                ? ControlReply.Refuse(NotNow)
                : answer(new ControlRequest(http.Query, form) { Root = $"{http.Scheme}://{http.Host}/" });
            var json = JsonSerializer.Serialize(reply.Body);
            return isEnciphered || (isAnswerEnciphered && settings.ControlServer.EncipherUrls)
                ? Results.Text(Encipher(json))
                : Results.Text(json, "application/json");
        });

    /// <summary>The account that a request is about; 0 if the request lacks the account's ticket.</summary>
    /// <remarks>If the settings allow logins without a ticket, any name is accepted.</remarks>
    public long CheckAccount(ControlRequest request)
    {
        var name = request["account"];
        if (settings.Server.AllowNoTicket && name.Length > 0)
            return store.AccountOf(name);

        var account = store.FindAccount(name);
        return tokens.IsValid(TokenPurpose.Ticket, account, Encoding.UTF8.GetBytes(request["ticket"]))
            ? account
            : 0;
    }

    private string Encipher(string text)
    {
        using var aes = NewCipher(out var key);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), key, PaddingMode.Zeros));
    }

    /// <summary>Empty if the text cannot be decrypted. With a wrong key, the result is garbage.</summary>
    private string Decipher(string text)
    {
        using var aes = NewCipher(out var key);
        try
        {
            return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(text), key, PaddingMode.None)).TrimEnd('\0');
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException)
        {
            return "";
        }
    }

    /// <summary>The key is also the initialisation vector, as the client expects.</summary>
    private Aes NewCipher(out byte[] key)
    {
        key = Encoding.UTF8.GetBytes(settings.ControlServer.UrlKey);
        Aes aes = Aes.Create();
        aes.Key = key;
        return aes;
    }
}
