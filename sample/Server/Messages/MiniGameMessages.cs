using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 29: pays for the game that was played during the first download.</summary>
/// <remarks>The client makes the score, so there is a limit, and one payment for each account.</remarks>
public sealed class MiniGameMessages(Database database, Purses purses) : MessageModule
{
    private const uint MostCoins = 10_000;

    public override int Number => 29;

    public override void Register(MessageRouter router)
    {
        database.Change("CREATE TABLE IF NOT EXISTS paid_mini_games (account INTEGER PRIMARY KEY)");
        router.On<C2SMiniMoneyRain>(Pay);
    }

    private void Pay(Player player, C2SMiniMoneyRain claim)
    {
        if (claim.num > 0 && database.Change("INSERT OR IGNORE INTO paid_mini_games VALUES (@0)", player.Role.Account) > 0)
            purses.AddCoins(player.Uuid, Math.Min(claim.num, MostCoins));
    }
}
