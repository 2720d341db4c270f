namespace Kiln.Sample.Server;

/// <summary>Gives players who attack a peaceful player a yellow name for a while, during which players in peace mode may attack them too.</summary>
[Service]
public sealed class Quarrels
{
    private const int SecondsToBeForgotten = 60;

    public Quarrels(Players players, Blows blows, GameLoop loop)
    {
        blows.Striking += (attacker, victim) =>
        {
            if (attacker is Player one && victim is Player { IsQuarrelsome: false } other && !Sides.AreOnFightingGround(one, other))
                Remember(one, SecondsToBeForgotten);
        };
        loop.Post(() => loop.Every(1, () =>
        {
            foreach (var player in players.All.Where(player => player.IsQuarrelsome))
                Remember(player, player.State<Quarrel>().SecondsLeft - 1);
        }));
    }

    private static void Remember(Player player, int seconds)
    {
        var was = player.IsQuarrelsome;
        player.Saved.Update(new Quarrel(seconds));
        if (player.IsQuarrelsome != was)
            player.ShowBrief();
    }
}
