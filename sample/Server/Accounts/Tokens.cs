using System.Security.Cryptography;
using System.Text;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>What a token can be used for.</summary>
public enum TokenPurpose
{
    /// <summary>Issued by the control server. Proves the account to it, and to the game server at login.</summary>
    Ticket = 1,

    /// <summary>Restores a lost connection.</summary>
    Session,

    /// <summary>Changes the role without another login.</summary>
    RoleChange,

    /// <summary>Opens the connection to the map server.</summary>
    Map,

    /// <summary>Issued by the publisher, shown to it again and to the control server.</summary>
    Publisher,
}

/// <summary>Issues secrets that stand for an account, and recognises them; only their digests are kept.</summary>
[Service]
public sealed class Tokens(Database database, GameClock clock, ServerSettings settings)
{
    private long Now => clock.Seconds;

    public string Issue(TokenPurpose purpose, long account)
    {
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        database.Change("DELETE FROM tokens WHERE expires < @0", Now);
        database.Change("INSERT INTO tokens VALUES (@0, @1, @2, @3)",
            Digest(token), (int)purpose, account, Now + (long)(settings.TokenHours * 3600));
        return token;
    }

    /// <summary>Invalidates all tokens that the account has for this purpose.</summary>
    public void Revoke(TokenPurpose purpose, long account) =>
        database.Change("DELETE FROM tokens WHERE purpose = @0 AND account = @1", (int)purpose, account);

    public byte[] IssueBytes(TokenPurpose purpose, long account) => Encoding.ASCII.GetBytes(Issue(purpose, account));

    public bool IsValid(TokenPurpose purpose, long account, ReadOnlySpan<byte> token) =>
        account != 0 && AccountOf(purpose, token) == account;

    /// <summary>Returns 0 for a token that is unknown, expired or for another purpose.</summary>
    public long AccountOf(TokenPurpose purpose, ReadOnlySpan<byte> token) =>
        database.Read("SELECT account FROM tokens WHERE hash = @0 AND purpose = @1 AND expires >= @2",
            row => row.GetInt64(0), SHA256.HashData(token), (int)purpose, Now).FirstOrDefault();

    private static byte[] Digest(string token) => SHA256.HashData(Encoding.ASCII.GetBytes(token));
}
