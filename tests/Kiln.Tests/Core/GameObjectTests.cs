/*
 * Checks how the game derives its clock, time zone and opening day from server messages, how its
 * frame is run, and how a role's id yields a server number. The tests encode a record and pass it
 * to the shared Game instance through Handle, then read the resulting state. Since that state is
 * shared, every test gets a new TableWorld and disposes it at its end.
 */
using Kiln.Protocol;
using Kiln.Tests.Config;
using Net;
using zr;
using zr.protocol;

namespace Kiln.Tests.Core;

/// <summary>The server's clock, the game's frame, and the server in a role's id.</summary>
public sealed class GameObjectTests : IDisposable
{
    private readonly TableWorld _world = new();

    public GameObjectTests() => KilnSettings.Current.Wire = new WireSettings { ScrambleKey = "testkey1" };

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The zone is written as hours times 100 plus minutes, and the sign applies to both parts:
    /// -330 is 3 hours and 30 minutes behind.
    /// </summary>
    [Theory]
    [InlineData(800, 8, 0)]
    [InlineData(530, 5, 30)]
    [InlineData(-330, -3, -30)]
    public void The_time_zone_is_the_servers(int zone, int hours, int minutes)
    {
        Handle(NetMsg.MSG_PLAYER_OPEN_TIME, new S2CPlayerOpenTime { time = 60, time_zone = zone });
        Assert.Equal(DateTime.UnixEpoch.AddHours(hours).AddMinutes(minutes), Game.Instance.Converted);
        Assert.Equal(Game.Instance.Converted.AddMinutes(1), Game.Instance.ServerOpenDateTime);
    }

    [Fact]
    public void The_clock_counts_on_from_the_last_ping()
    {
        var game = Game.Instance;
        Assert.Equal(0u, game.ServerTime);
        Handle(NetMsg.MSG_PLAYER_OPEN_TIME, new S2CPlayerOpenTime { time = 1_000, time_zone = 800 });
        // The ping counts milliseconds, the opening time seconds. At 86,399 seconds after opening
        // it is still day 0, and one second more makes it day 1.
        Handle(NetMsg.MSG_ACC_PING, new S2CAccPing { time = (1_000 + 86_399) * 1000ul });
        Assert.Equal(0u, game.GetOpenDay());
        Handle(NetMsg.MSG_ACC_PING, new S2CAccPing { time = (1_000 + 86_400) * 1000ul });
        Assert.Equal((1u, 87_400u), (game.GetOpenDay(), game.ServerTime));
    }

    [Fact]
    public void A_failing_manager_does_not_stop_the_others()
    {
        var game = Game.Instance;
        game.InitFSM().SetUpdateFunction(_ => throw new InvalidOperationException("broken"));
        var ticks = 0;
        _ = new Utils.Timer(1, true, 0, _ => ticks++);
        // Before mIsInited is set, a frame runs neither the machine nor the timers, so nothing has
        // ticked or failed yet.
        game.Update();
        Assert.Equal(0, ticks);

        game.mIsInited = true;
        game.Update();
        // Real time has to pass between two frames for the timer to fall due.
        Thread.Sleep(3);
        game.Update();
        Assert.True(ticks > 0);
        Assert.Contains(_world.TakeErrors(), error => error.StartsWith("game machine: InvalidOperationException: broken"));
    }

    /// <summary>
    /// The millions are the low part of the server's number, and each full 200,000 in the rest adds
    /// 2000. So 3,612,345 gives 3 + 3 × 2000 = 6003, and 2,199,999 stays just below the first step.
    /// </summary>
    [Theory]
    [InlineData(3_612_345u, 6003u)]
    [InlineData(3_812_345u, 8003u)]
    [InlineData(2_199_999u, 2u)]
    [InlineData(2_200_000u, 2002u)]
    public void A_roles_id_tells_its_server(uint uuid, uint server) =>
        Assert.Equal(server, SpanServerManager.Instance.UuidToServerId(uuid));

    private static void Handle<T>(ushort id, T record) where T : IRecord =>
        Game.Instance.HandleServerData(id, RecordWriter.Encode(record));
}
