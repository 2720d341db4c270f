using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Enlarges bags over time: their extra cells can be opened one after the other.</summary>
[Service]
public sealed class BagCells(GameClock clock)
{
    private const uint SecondsForCell = 600, MostExtraCells = 20;

    public void Tell(Player player)
    {
        if (player.State<S2CBagSize>().bag_type == 0)
            BeginNext(player);
        player.Send(player.State<S2CBagSize>());
    }

    /// <summary>Returns an error code, or 0.</summary>
    public ushort Open(Player player, C2SBagAddSize request)
    {
        var size = player.State<S2CBagSize>();
        if (request.bag_type != Bag.Type || size.ticker_cell == 0 || request.to_cell != size.ticker_cell)
            return ERR_BAD_REQUEST;
        if (clock.Seconds < size.stop_time)
            return ERR_REQUEST_CDING;
        size.extra_size++;
        BeginNext(player);
        Tell(player);
        return 0;
    }

    private void BeginNext(Player player)
    {
        var size = player.State<S2CBagSize>();
        size.bag_type = Bag.Type;
        size.ticker_cell = size.extra_size < MostExtraCells ? (uint)Bag.SizeOf(player) + 1 : 0;
        size.start_time = (uint)clock.Seconds;
        size.stop_time = size.start_time + SecondsForCell;
        player.SaveState<S2CBagSize>();
    }
}
