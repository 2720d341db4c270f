/*
 * Calls the server's publisher services directly and over HTTP, and compares what they accept with
 * what they must refuse. The tests cover logging in with an account's token, signed reports, and
 * the encrypted form of the update check. Each one starts its own server.
 */
using Hearth;
using Kiln.Sample.Server;
using Newtonsoft.Json.Linq;

namespace Sample.Tests.Server;

/// <summary>The services of the edition for computers trust only what is proved, and the phones' update check is answered.</summary>
public sealed class PublisherTests
{
    [Fact]
    public async Task An_account_of_the_publisher_opens_only_with_its_own_token()
    {
        await using var server = await TestServer.Start();
        // The same name inside and outside the hall gives two accounts, and the token of one must
        // not open the other.
        var (ash, token, isNew) = server.Get<PublisherAccounts>().LogIn("ash", isOfHall: true);
        var (_, othersToken, _) = server.Get<PublisherAccounts>().LogIn("ash", isOfHall: false);
        // Only the first login creates the account. The token from that login is used below, so it
        // must outlive this second login.
        Assert.Equal((true, false), (isNew, server.Get<PublisherAccounts>().LogIn("ash", isOfHall: true).IsNew));

        Assert.Equal(ash.Passport, await PassportFor($"userID={ash.Id}&token={token}"));
        Assert.Null(await PassportFor($"userID={ash.Id}&token={othersToken}"));
        // Knowing the passport is not enough without a token.
        Assert.Null(await PassportFor("account=" + ash.Passport));

        async Task<string?> PassportFor(string query) =>
            (string?)JObject.Parse(await server.Http.GetStringAsync("login?" + query))["args"]!["passport"];
    }

    [Fact]
    public async Task Reports_must_be_signed_and_not_too_large()
    {
        await using var server = await TestServer.Start(settings => settings.Pc.Reporting.MakerSecret = "secret");
        // Broken JSON and oversized text give 400 even with the right secret, while a wrong secret
        // gives 403. The 2 MiB of spaces keep the JSON valid and shrink to little when compressed,
        // so the limit has to hold for the unpacked text.
        const string report = """{"who":"pelora"}""";
        (string Json, string Secret, int Status)[] cases =
        [
            (report, "secret", 200), ($"[{report},{report}]", "secret", 200), (report, "other", 403), ("""{"who":"nobody"}""", "", 403),
            ("[1]", "", 403), ("{", "secret", 400), (report + new string(' ', 2 << 20), "secret", 400),
        ];
        foreach (var (json, secret, status) in cases)
        {
            var body = new StringContent(Convert.ToBase64String(Corvid.CommonTools.DeflateCompressString(json)));
            // The signature covers the JSON before compression: the MD5 of its MD5 followed by the
            // secret. The status checked below is the one inside the reply's JSON, not that of
            // HTTP.
            var reply = await server.Http.PostAsync($"/reporting/pc?sign={zr.CommonTool.GetMD5(zr.CommonTool.GetMD5(json) + secret)}&c=1", body);
            Assert.Equal(status, (int)JObject.Parse(await reply.Content.ReadAsStringAsync())["status"]!);
        }
    }

    [Fact]
    public async Task The_phones_encrypted_update_check_is_answered()
    {
        await using var server = await TestServer.Start();
        var key = server.Settings.ControlServer.UrlKey;
        var reply = await server.Http.GetStringAsync("WPRDCheck2?sign=" + UrlText.Escape(Utils.AES.Encode("res_v=0&res_v=0", key, key)));
        // The reply is encrypted too, and once decoded it must equal the answer to the plain
        // request.
        Assert.Equal(await server.Http.GetStringAsync("updateCheck"), Utils.AES.DecodeReply(reply, key, key));
    }
}
