using Net;

namespace Kiln.Sample.Server;

/// <summary>Pays the coins of gift codes to a role, whether it is in the game or not.</summary>
[Service]
public sealed class Purses(Players players, Belongings belongings, AccountStore store)
{
    /// <summary>Ends when coins and code are on disk, together; none for a code that the role has used.</summary>
    public Task? Redeem(Role role, string code, uint amount)
    {
        var player = players.Find(role.Uuid);
        var saved = player?.Saved ?? store.Load(role);
        if (!saved.Get<UsedCodes>().Codes.Add(code.ToUpperInvariant()))
            return null;

        saved.Mark<UsedCodes>();
        if (player is not null)
        {
            belongings.Give(player, new Gift(Belongings.Coins, amount));
        }
        else
        {
            Belongings.AddMoney(saved.Get<S2CMoney>(), Belongings.Coins, amount);
            saved.Mark<S2CMoney>();
        }

        return saved.WriteBeforeTelling();
    }

    private sealed class UsedCodes
    {
        public HashSet<string> Codes { get; set; } = [];
    }
}
