using Net;

namespace Kiln.Sample.Server;

/// <summary>Times how long a player draws a boss's chip, and shows it to players nearby.</summary>
[Service]
public sealed class Chips(GameClock clock)
{
    /// <summary>Five seconds, minus a tolerance for the client's clock.</summary>
    private const float LeastSeconds = 4.5f;

    private const uint Completed = 0, Broken = 1;

    public void Start(Player player, PkgNwarPickBossChip? action)
    {
        if (action is null || !player.IsPresent)
            return;

        var channel = player.Note<Channel>();
        (channel.Chip, channel.Began) = (action.oid, clock.Now);
        player.Show(new S2CNwarPickBossChipStart { action = new() { uuid = player.Uuid, oid = action.oid, pos = action.pos } });
    }

    public void Stop(Player player, uint type)
    {
        if (!player.IsPresent)
            return;

        var channel = player.Note<Channel>();
        var isDrawn = type == Completed && channel.Chip != 0 && channel.Began <= clock.In(-LeastSeconds);
        if (isDrawn)
            channel.Drawn = channel.Chip;
        channel.Chip = 0;
        // If a slow line has held back the start, the client thus tries again.
        player.Show(new S2CNwarPickBossChipStop { uuid = player.Uuid, type = isDrawn ? Completed : Broken });
    }

    public static bool HasDrawn(Player player, uint chip) => player.Note<Channel>().Drawn == chip;

    /// <summary>The chip that a player is drawing, since when, and the last one that he has drawn; 0 if none.</summary>
    private sealed class Channel
    {
        public uint Chip { get; set; }

        public long Began { get; set; }

        public uint Drawn { get; set; }
    }
}
