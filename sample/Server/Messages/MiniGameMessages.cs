using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 29: pays for the game that was played during the first download.</summary>
/// <remarks>The client decides the score, so the payment is limited, and made once per role.</remarks>
public sealed class MiniGameMessages(Belongings belongings) : MessageModule
{
    private const uint MostCoins = 10_000;

    public override int Number => 29;

    public override void Register(MessageRouter router) => router.On<C2SMiniMoneyRain>(Pay);

    private void Pay(Player player, C2SMiniMoneyRain claim)
    {
        if (claim.num == 0 || player.State<Payment>().IsDone)
            return;

        player.State<Payment>().IsDone = true;
        player.SaveState<Payment>();
        belongings.Give(player, new Gift(Belongings.Coins, Math.Min(claim.num, MostCoins)));
    }

    private sealed class Payment
    {
        public bool IsDone { get; set; }
    }
}
