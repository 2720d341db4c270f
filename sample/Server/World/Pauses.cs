namespace Kiln.Sample.Server;

/// <summary>A player who is alone in an instance may have its beasts stand still, while a guide tells him something.</summary>
[Service]
public sealed class Pauses
{
    public Pauses(Players players, Travel travel)
    {
        players.Disconnected += End;
        travel.Departed += End;
    }

    /// <summary>Never on an open map, and only for as long as he is alone.</summary>
    public static bool Holds(Map map) => !map.Instance.IsField && map.Players is [var only] && only.Note<Wish>().IsPaused;

    public void Begin(Player player) => player.Note<Wish>().IsPaused = player is { IsPresent: true, Map.Players.Count: 1 };

    public void End(Player player) => player.Note<Wish>().IsPaused = false;

    private sealed class Wish
    {
        public bool IsPaused { get; set; }
    }
}
