/*
 * Floods a client in the world with random but well-formed messages from the server, and checks
 * that it survives. Each frame gets 20 messages, filled by a generator that also knows some ids
 * that exist in the world. Messages that would end the session are left out. The longest frame is
 * judged, and logging out and in afterwards shows that the client still works.
 */
using System.Diagnostics;
using Kiln.Harness;
using Kiln.Protocol;
using zr;
using zr.protocol;

namespace Kiln.Bench;

/// <summary>Sends nonsense to a client in the world. The client may complain, but must neither fail nor hang.</summary>
internal sealed class StrainNoiseBench : BenchGroup
{
    private const int Messages = 100_000, InFrame = 20;
    private const uint Lake = 1002, Frogs = 202;

    /// <summary>Messages that would end the session, such as answers to a login.</summary>
    private static readonly ushort[] _endingTheSession =
    [
        NetMsg.MSG_EASY_LOGIN, NetMsg.MSG_ENTER_GAME, NetMsg.MSG_ACC_LOGIN_FAIL, NetMsg.MSG_ACC_SESSION_LOGIN, NetMsg.MSG_ACC_ROLE_CHANGE_FAIL,
        NetMsg.MSG_MWAR_TOKEN, NetMsg.MSG_MWAR_LOGIN, NetMsg.MSG_NWAR_JUMP,
    ];

    public override void Run()
    {
        using var game = WorldGame.Enter(new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null });
        game.GoTo(Lake, Frogs);
        game.Step(2);
        game.ExpectErrors("");

        var dice = new Random(1);
        // Ids that mean something to this client: the actors around it, its own role and some
        // fixed numbers. They let random records refer to things that exist.
        uint[] known = [.. ActorManager.Instance!.ActorSet.Values.Select(actor => actor.UID.obj_idx), Game.Instance.LocalPlayerID.obj_idx, 101, 1001, Lake, 2001];
        var records = new RandomRecords(dice, known);

        // Few ids have a listener, so those are sent more often.
        var all = MessageTable.Server.Keys.Except(_endingTheSession).Order().ToList();
        // An id with a handler stands in the list 20 times, so a draw hits it 20 times as often as
        // one without. Since the ids were sorted first, the fixed seed draws from the same order
        // in each run.
        ushort[] ids = [.. all.SelectMany(id => Enumerable.Repeat(id, Game.Instance.HasHandler(id) ? 20 : 1))];
        var longest = TimeSpan.Zero;
        for (var sent = 0; sent < Messages; sent += InFrame)
        {
            game.OnServer((_, player) => Send(player, dice.GetItems(ids, InFrame), records));
            // Started after the messages are handed over, so making them is not counted, only the
            // frame that follows.
            var watch = Stopwatch.StartNew();
            game.Step();
            longest = watch.Elapsed > longest ? watch.Elapsed : longest;
        }

        game.LogOutAndIn();
        TimeAtMost(2, longest.TotalSeconds, "s", $"the longest frame under {Messages:N0} random messages; {game.Errors.Count:N0} error lines, then out and in again");
    }

    private static void Send(Sample.Server.Player player, ushort[] ids, RandomRecords records)
    {
        foreach (var id in ids)
        {
            var writer = new RecordWriter();
            // Without a main connection the messages would reach nobody and the run would prove
            // nothing, so it stops with an exception.
            records.Make(MessageTable.ServerRecord(id)!).Write(writer);
            (player.Main ?? throw new InvalidOperationException("the session has ended")).Send(id, writer.Written);
        }
    }
}
