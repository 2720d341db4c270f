namespace Kiln.Sample.Server;

/// <summary>Beasts ignore players beside the people of their tasks, and stand still in an instance while a guide instructs its only player.</summary>
[Service]
public sealed class Pauses
{
    /// <summary>Seconds that beasts act after each blow of the player, paused or not: pausing must not win fights.</summary>
    private const float SecondsToAnswer = 2;

    private readonly Tasks _tasks;
    private readonly GameClock _clock;

    public Pauses(Players players, Travel travel, Life life, Tasks tasks, GameClock clock)
    {
        (_tasks, _clock) = (tasks, clock);
        players.Disconnected += End;
        travel.Departed += End;
        life.Damaged += (_, attacker, _) => (attacker as Player)?.Note<Wish>().NotBefore = clock.In(SecondsToAnswer);
    }

    /// <summary>Whether the beasts of a map stand still: only in an instance, while a single player is in it.</summary>
    public bool Holds(Map map) =>
        !map.Instance.IsField && map.Players is [var only] && only.Note<Wish>() is { IsPaused: true } wish && wish.NotBefore <= _clock.Now;

    public bool Shields(Player player) => player.Note<Wish>().NotBefore <= _clock.Now && _tasks.IsSpokenTo(player);

    public void Begin(Player player) => player.Note<Wish>().IsPaused = player is { IsPresent: true, Map.Players.Count: 1 };

    public void End(Player player) => player.Note<Wish>().IsPaused = false;

    private sealed class Wish
    {
        public bool IsPaused { get; set; }

        public long NotBefore { get; set; }
    }
}
