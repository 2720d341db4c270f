/*
 * Kills beasts on the server, or sends made-up drop messages, and watches how the client shows,
 * collects, refuses and forgets what lies on the ground. Each test gets its own world: the Game
 * property enters it, then the constructor empties the map and begins to record dropped and picked
 * ids, and Dispose ends it. Outcomes are checked on both sides, in the client's drop manager and
 * in the server's bag.
 */
using System.Numerics;
using System.Text;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Play.Tests.Spoils;

/// <summary>What beaten beasts leave, and who gets it.</summary>
public sealed class DropTests : IDisposable
{
    private const uint Lake = 1002, OpenShore = 204, AfterTheClodlings = 106;
    private const uint King = 2102, OldGlaze = 3007, Mallet = 4110, Coins = 11, Chip = 3131, Stranger = 7, Exact = 2;

    /// <summary>
    /// Filled by the handlers in the constructor. They register after the map has been emptied, so
    /// the lists hold what the test itself brings about.
    /// </summary>
    private readonly List<PkgDropGive> _dropped = [];
    private readonly List<uint> _picked = [];

    public DropTests()
    {
        Game.GoTo(Lake, OpenShore);
        Game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        Game.Step(1);
        // Written with its namespace because this class has a property called Game, which would be
        // taken instead.
        zr.Game.Instance.On<S2CNwarDrop>(message => _dropped.AddRange(message.drops));
        zr.Game.Instance.On<S2CNwarPick>(message => _picked.Add(message.oid));
    }

    private WorldGame Game { get; } = WorldGame.Enter(new WorldOptions
    {
        Prepare = (master, player) =>
        {
            master.SkipToTask(player, AfterTheClodlings);
            master.SetLevel(player, 10);
        },
    });

    private static InstanceDropManager Lying => InstanceDropManager.Instance;

    public void Dispose() => Game.Dispose();

    [Fact]
    public void Auto_fight_picks_up_every_drop_exactly_once()
    {
        var (glaze, coins) = (Has(OldGlaze), Has(Coins));
        for (var i = 0; i < 3; i++)
            Beat(King, Game.Free(5, i * 2));
        Game.Step(1);
        Game.Shot("drops");
        Assert.True(Game.Sees("Old Glaze"));

        Game.Click("AutoFightButton/Button");
        Game.StepUntil(() => Lying.DropNum == 0, "has picked up all");
        // Asks once more for a drop that has been picked already. The server must answer with
        // neither a second pick nor more goods.
        NetClient.BaseClient.Send(new C2SNwarPick { oid = _picked[0], drop_type = Exact });
        Game.Step(2);
        // Sorted lists rather than sets are compared, so an id picked twice would show up. Each
        // king leaves 2 glazes and 200 coins, which makes 6 and 600 for three.
        Assert.Equal(_dropped.Select(drop => drop.oid).Order(), _picked.Order());
        Assert.Equal((glaze + 3 * 2, coins + 3 * 200), (Has(OldGlaze), Has(Coins)));
        Assert.False(Game.Sees("Old Glaze"));
    }

    [Fact]
    public void All_that_a_boss_leaves_comes_to_a_player_who_only_stands_there()
    {
        var (glaze, coins) = (Has(OldGlaze), Has(Coins));
        Beat(King, Game.Free(6));
        // No drops lie there before the first message arrives either, so the gain in coins has to
        // be part of the condition.
        Game.StepUntil(() => Lying.DropNum == 0 && Has(Coins) > coins, "has all");
        Assert.Equal((glaze + 2, coins + 200), (Has(OldGlaze), Has(Coins)));
    }

    [Fact]
    public void Own_drops_outlast_a_lost_link_and_wait_while_the_limit_is_reached()
    {
        // Puts today's count at its limit, so that the very next find is refused.
        Game.OnServer((_, player) => Game.Server.Get<Drops>().FoundToday(player).Count = Drops.MostADay);
        Beat(King, Game.Free(6));
        Game.StepUntil(() => Game.Sees("You have found enough"), "is refused");
        Assert.Contains(Lying.Drops!, drop => drop is { CanPick: false, CanNotPickReason: DropComponent.LimitReached });

        var before = Game.Player;
        Game.CutLink();
        // A new player object shows that the world was entered again, and not just that the old
        // one is still in play.
        Game.StepUntil(() => Game.IsInPlay && Game.Player != before, "is back");
        Game.Step(0.5f);
        Assert.Equal(2, Lying.DropNum);
        Assert.Empty(_picked);

        // Moves the count to the day before, which lifts the limit without touching the clock.
        Game.OnServer((_, player) => Game.Server.Get<Drops>().FoundToday(player).Day--);
        Game.StepUntil(() => _picked.Count > 0, "gets one on the next day");
    }

    [Fact]
    public void Another_players_drop_is_refused_until_its_time_is_over_on_both_sides()
    {
        var eve = Game.Server.EnterScripted("eve");
        Game.StepUntil(() => eve.IsCompleted, "has company");
        // Set inside the server call below, and used only after that call has returned.
        Beast king = null!;
        Game.OnServer((master, player) => king = master.Spawn(player, King, 0, 6));
        Game.StepUntilShown(king.Uuid);
        Game.OnServer((master, own) =>
        {
            var other = Game.Server.Get<Players>().All.Single(player => player != own);
            master.Put(other, Lake);
            // The kill is credited to Eve, which makes the drops hers.
            master.Kill(king, other);
        });
        Game.StepUntil(() => Lying.DropNum == 2, "sees her drops");
        var drop = Lying.Drops![0];
        var id = drop.Id;

        // By now his own drops would have come to him.
        Game.Step(3);
        Assert.False(Game.Sees("Somebody else has earned that"));
        // Aims 0.6 units above the drop, where its name hangs.
        Game.Click(drop.Transform.Position + new Vector3(0, 0.6f, 0));
        Game.StepUntil(() => Game.Sees("Somebody else has earned that") && !Game.Player.IsWalking(), "walks there by a tap on its name");
        // Goes past the client's own check and asks the server directly, which must refuse as
        // well. At least 21 seconds after the drops were seen nothing has been picked; the first
        // one must come within 11 more.
        NetClient.BaseClient.Send(new C2SNwarPick { oid = id, drop_type = Exact });
        Game.Step(18);
        Assert.Empty(_picked);

        Game.StepUntil(() => _picked.Contains(id), "gets it in the end", within: 11);
    }

    [Fact]
    public void Drops_that_are_duplicated_taken_gone_or_old_leave_nothing_behind()
    {
        var now = zr.Game.Instance.ServerTime;
        // Builds a drop that belongs to a stranger, so the player does not collect it meanwhile.
        // The age sets its time back, and a name turns it from goods into a chip.
        PkgDropGive Made(uint id, uint age = 0, string? name = null) => new()
        {
            oid = id,
            type = GameConst.GIVE_TYPE_GOODS,
            gid = name is null ? OldGlaze : Chip,
            num = 1,
            time = now - age,
            pos = Game.Free(6).ToWire(),
            owner_uuids = { Stranger },
            name = name is null ? null : Encoding.UTF8.GetBytes(name),
        };

        // The second drop with the same id is about to expire, and must not remove the first.
        Game.ExpectErrors("重复的掉落，id为1");
        Game.Receive(new S2CNwarDrop { drop_type = Exact, drops = { Made(1), Made(1, age: 119), Made(2, age: 500), Made(3), Made(4, name: "<b>Eve") } });
        Game.Step(3);
        // Of the five, the repeated 1 is rejected and 2 is too old at 500 seconds, which leaves 1,
        // 3 and 4.
        Assert.Equal([1u, 3, 4], Lying.Drops!.Select(drop => drop.Id));
        Assert.Equal(3, Shown());
        // The angle brackets of the name are replaced by similar signs, so its tag is shown as
        // text and has no effect.
        Assert.True(Game.Sees("A chip for ‹b›Eve"));
        Assert.False(Game.Sees("Pulling out the chip"));

        Game.Receive(new S2CNwarPick { uuid = Stranger, oid = 1 });
        // A failed pick removes the drop just as another player's pick does.
        Game.Receive(new S2CNwarPickFail { oid = 3, reason = 1 });
        Game.Receive(new S2CNwarPick { uuid = Stranger, oid = 4 });
        Game.Step();
        // The manager's count and the visible objects are compared separately, since either could
        // outlive the other.
        Assert.Equal((0, 0), (Lying.DropNum, Shown()));
        Assert.False(Game.Sees("Old Glaze") || Game.Sees("A chip for"));

        var flood = new S2CNwarDrop { drop_type = 1 };
        // Sends five drops more than the limit, with ids from 10 upwards. Just the limit may be
        // shown, and a change of map must clear them.
        flood.drops.AddRange(Enumerable.Range(10, Lying.MaxDropNum + 5).Select(id => Made((uint)id)));
        Game.Receive(flood);
        Assert.Equal(Lying.MaxDropNum, Shown());
        Game.GoTo(1001);
        Assert.Equal((0, 0), (Lying.DropNum, Shown()));
    }

    [Fact]
    public void A_task_leads_to_a_drop_first_but_not_to_one_that_is_out_of_reach()
    {
        // Tries 24 directions, 15 degrees apart, on a circle of 15 units, and takes the first
        // place that cannot be walked to. First throws if there is none.
        var outOfReach = Enumerable.Range(0, 24)
            .Select(turn => Game.Player.Position + Vector3.Transform(Vector3.UnitZ * 15, Rotations.About(Vector3.UnitY, 15 * turn)))
            .First(place => !InstanceHelper.CanWalkTo(place));
        // An id of 0 means that the way led to the drop and not to the task.
        Assert.Equal(0u, TaskLedToBesides(Game.Free(6)));
        Assert.Equal(AfterTheClodlings, TaskLedToBesides(outOfReach));

        uint TaskLedToBesides(Vector3 place)
        {
            var drop = new PkgDropGive
            {
                oid = 1,
                type = GameConst.GIVE_TYPE_GOODS,
                gid = OldGlaze,
                num = 1,
                time = zr.Game.Instance.ServerTime,
                pos = place.ToWire(),
            };
            Game.Receive(new S2CNwarDrop { drop_type = Exact, drops = { drop } });
            Assert.True(TaskHelper.TaskGuide(AfterTheClodlings));
            var led = TaskHelper.TaskIdInGuideCoroutine;
            // Stops the walk and takes the drop away again, so the second call can reuse id 1 and
            // starts from the same state.
            TargetPathManager.Instance.StopPlayerAndReset();
            Game.Receive(new S2CNwarPick { uuid = Stranger, oid = 1 });
            return led;
        }
    }

    [Fact]
    public void With_a_full_bag_goods_stay_on_the_ground_but_money_does_not()
    {
        var coins = Has(Coins);
        Game.OnServer((_, _) => FillBag(Game));
        Beat(King, Game.Free(5));
        // Money needs no room in the bag, so it arrives while the glaze stays on the ground.
        Game.StepUntil(() => Has(Coins) > coins, "gets the money");
        var glaze = Lying.Drops!.Single(drop => drop.DropInfo!.gid == OldGlaze);
        // Walks onto the glaze, since the notice about the full bag comes from trying to pick it
        // up.
        Game.Player.MoveCtrl!.TryWalkToAlong(glaze.Transform.Position);
        Game.StepUntil(() => Game.Sees(zr.TextHelper.GetConstText("BAG_IS_FULL")), "is told of the bag");

        // The server refuses too, and keeps the goods until there is room.
        NetClient.BaseClient.Send(new C2SNwarPick { oid = glaze.Id, drop_type = Exact });
        Game.Step(1);
        Assert.Equal(0, Has(OldGlaze));
        Game.OnServer((_, player) => Game.Server.Get<Belongings>().Take(player, Mallet, 1));
        Game.StepUntil(() => Has(OldGlaze) > 0, "picks it up", within: 3);
    }

    /// <summary>Fills the bag of the game's player; call it on the server.</summary>
    internal static void FillBag(WorldGame game)
    {
        var (belongings, gift) = (game.Server.Get<Belongings>(), new Gift(Mallet, 1));
        // Asks for room before each gift, so the loop ends with the bag exactly full.
        while (belongings.HasRoom(game.ServerPlayer, gift))
            belongings.Give(game.ServerPlayer, gift);
    }

    /// <summary>
    /// Counts the objects in the scene, as a check on the manager's own number.
    /// </summary>
    private static int Shown() => WorldGame.Shown<DropComponent>().Count();

    private long Has(uint goods) => Game.Server.Get<Belongings>().Count(Game.ServerPlayer, goods);

    /// <summary>
    /// Spawn takes offsets from the player, whose server position is flat with the world's Z as its
    /// Y. With the player at (10, 20), the place (15, 0, 22) becomes the offset (5, 2).
    /// </summary>
    private void Beat(uint actor, Vector3 place) =>
        Game.OnServer((master, player) => master.Kill(master.Spawn(player, actor, place.X - player.Position.X, place.Z - player.Position.Y), player));
}
