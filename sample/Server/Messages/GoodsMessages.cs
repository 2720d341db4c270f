using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 17: money, goods and equipment.</summary>
public sealed class GoodsMessages(Players players, AccountStore store) : MessageModule
{
    private const uint Coins = 11;

    public override int Number => 17;

    public override void Register(MessageRouter router)
    {
        // Nobody owns goods yet.
        router.On<C2SGoodsList>((player, request) => player.Send(new S2CGoodsList { type = request.type }));
    }

    public override void SendAll(Player player) => player.Send(player.State<S2CMoney>());

    /// <summary>Whether the role is in the game or not.</summary>
    public void AddCoins(uint uuid, uint amount)
    {
        Player? player = players.Find(uuid);
        S2CMoney money = player?.State<S2CMoney>() ?? store.LoadState<S2CMoney>(uuid);
        PkgMoneyInfo? coins = money.info.Find(entry => entry.money_type == Coins);
        if (coins is null)
            money.info.Add(coins = new PkgMoneyInfo { money_type = Coins });
        coins.num += amount;
        store.SaveState(uuid, money);
        player?.Send(money);
    }
}
