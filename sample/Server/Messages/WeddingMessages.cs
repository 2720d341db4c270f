/*
 * Lets a player set off a firework and shows it through Player.Show. Its kind must be in the
 * table, and a note on the player holds the time before which he cannot set off another.
 */
using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Module 31: fireworks. They are free here, and everybody who sees the player sees them.</summary>
public sealed class WeddingMessages(TableFile tables, GameClock clock) : MessageModule
{
    public override int Number => 31;

    public override void Register(MessageRouter router) => router.OnRefusable<C2SDungeonWeddingFirework>(SetOff);

    private ushort SetOff(Player player, C2SDungeonWeddingFirework request)
    {
        if (!player.IsPresent || tables.Find("data_marry_firework", "id", request.gid) is not { } firework)
            return ERR_BAD_REQUEST;
        var last = player.Note<Firework>();
        if (clock.Now < last.End)
            return ERR_REQUEST_CDING;

        // The wait comes from the row of the firework just set off, whichever kind follows.
        // Refused requests return earlier and do not prolong it.
        last.End = clock.In(firework.Float("time"));
        player.Show(new S2CDungeonWeddingFirework { uuid = player.Uuid, gid = request.gid });
        return 0;
    }

    private sealed class Firework
    {
        public long End { get; set; }
    }
}
