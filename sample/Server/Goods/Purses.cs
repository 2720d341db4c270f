using Net;

namespace Kiln.Sample.Server;

/// <summary>Pays coins to a role, whether it is in the game or not.</summary>
[Service]
public sealed class Purses(Players players, Belongings belongings, AccountStore store)
{
    private const uint Coins = 11;

    public void AddCoins(uint uuid, uint amount)
    {
        if (players.Find(uuid) is { } player)
        {
            belongings.Give(player, new Gift(Coins, amount));
        }
        else if (store.FindRole(uuid) is { } role)
        {
            var saved = store.Load(role);
            Belongings.AddMoney(saved.Get<S2CMoney>(), Coins, amount);
            saved.Mark<S2CMoney>();
            saved.Write();
        }
    }
}
