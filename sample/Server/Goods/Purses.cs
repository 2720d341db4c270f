using Net;

namespace Kiln.Sample.Server;

/// <summary>Pays the coins of gift codes to a role, whether or not it is in the game.</summary>
[Service]
public sealed class Purses(Players players, Belongings belongings, AccountStore store)
{
    /// <summary>Completes once coins and code are on disk together; null if the role has already used the code.</summary>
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
