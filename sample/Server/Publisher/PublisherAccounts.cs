using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Kiln.Sample.Server;

/// <summary>An account that came through the publisher, which uses the same number for it as the game.</summary>
/// <param name="Since">Time of its first login, in Unix seconds.</param>
public sealed record PublisherUser(long Id, string Passport, long Since);

/// <summary>Membership of the game hall, with the names that the client reads.</summary>
public sealed record Membership(uint is_blue_vip, uint blue_vip_level, long vip_valid_time);

/// <summary>The accounts of the desktop edition: one for each player of the hall, otherwise one for each device.</summary>
[Service]
public sealed class PublisherAccounts
{
    private const string OfHall = "hall:", OfDevice = "device:";
    private const long MemberSeconds = 30 * 24 * 3600;

    private readonly Database _database;
    private readonly AccountStore _store;
    private readonly Tokens _tokens;
    private readonly GameClock _clock;

    public PublisherAccounts(Database database, AccountStore store, Tokens tokens, GameClock clock)
    {
        (_database, _store, _tokens, _clock) = (database, store, tokens, clock);
        database.Change("CREATE TABLE IF NOT EXISTS publisher_users (account INTEGER PRIMARY KEY, passport TEXT NOT NULL, since INTEGER NOT NULL)");
    }

    /// <summary>Recognises names that nobody may log in with by just typing them.</summary>
    public static bool IsOwnName(string passport) =>
        passport.StartsWith(OfHall, StringComparison.Ordinal) || passport.StartsWith(OfDevice, StringComparison.Ordinal);

    /// <summary>There is no real hall to ask, so every id is accepted.</summary>
    public (PublisherUser User, string Token, bool IsNew) LogIn(string id, bool isOfHall)
    {
        var passport = (isOfHall ? OfHall : OfDevice) + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(id)).AsSpan(0, 8));
        var account = _store.AccountOf(passport);
        var isNew = _database.Change("INSERT OR IGNORE INTO publisher_users VALUES (@0, @1, @2)", account, passport, _clock.Seconds) == 1;
        return (Find(account)!, _tokens.Issue(TokenPurpose.Publisher, account), isNew);
    }

    /// <summary>Null unless the token belongs to this user.</summary>
    public PublisherUser? Find(string userId, string token) =>
        long.TryParse(userId, CultureInfo.InvariantCulture, out var account)
            && _tokens.IsValid(TokenPurpose.Publisher, account, Encoding.UTF8.GetBytes(token))
            ? Find(account)
            : null;

    /// <summary>All players from the hall are members of the first level; nobody else is a member.</summary>
    public Membership? MembershipOf(long account) =>
        Find(account)?.Passport.StartsWith(OfHall, StringComparison.Ordinal) == true ? new Membership(1, 1, _clock.Seconds + MemberSeconds) : null;

    private PublisherUser? Find(long account) => _database.Read("SELECT passport, since FROM publisher_users WHERE account = @0",
        row => new PublisherUser(account, row.GetString(0), row.GetInt64(1)), account).FirstOrDefault();
}
