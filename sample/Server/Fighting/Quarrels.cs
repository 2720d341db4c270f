namespace Kiln.Sample.Server;

/// <summary>Gives players who attack a peaceful player a yellow name for a while, during which everybody may attack them.</summary>
[Service]
public sealed class Quarrels
{
    private const float SecondsToBeForgotten = 60;

    private readonly GameLoop _loop;
    private readonly GameClock _clock;

    public Quarrels(Blows blows, GameLoop loop, GameClock clock)
    {
        (_loop, _clock) = (loop, clock);
        blows.Striking += (attacker, victim) =>
        {
            if (attacker is Player one && victim is Player { IsQuarrelsome: false } other && !Sides.AreOnFightingGround(one, other))
                Begin(one);
        };
    }

    private void Begin(Player player)
    {
        var quarrel = player.Note<Quarrel>();
        quarrel.End = _clock.In(SecondsToBeForgotten);
        if (player.IsQuarrelsome)
            return;
        Change(player, true);
        _loop.After(SecondsToBeForgotten, CalmDown);

        void CalmDown()
        {
            if (quarrel.End <= _clock.Now)
                Change(player, false);
            else
                _loop.After((quarrel.End - _clock.Now) * 0.001f, CalmDown);
        }
    }

    private static void Change(Player player, bool isQuarrelsome)
    {
        player.IsQuarrelsome = isQuarrelsome;
        player.ShowBrief();
    }

    private sealed class Quarrel
    {
        public long End { get; set; }
    }
}
