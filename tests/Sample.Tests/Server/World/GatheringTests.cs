/*
 * Checks gathering by sending the start and the finish of the bar through the client, letting
 * server time pass in between, and reading the clay count after each try. The count carries on
 * through the whole test, so each expected number builds on the tries before it.
 */
using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server.World;

/// <summary>Gathering things while a bar fills.</summary>
public sealed class GatheringTests : WorldTest
{
    private const uint ClayHeap = 2, WildClay = 3001;

    [Fact]
    public void A_heap_gives_only_to_players_who_stay_and_wait_and_grows_again_when_used_up()
    {
        var (client, player) = Enter("ash");
        var heap = player.Map!.Stage.All(LevelNode.Collection).First(node => node.Row == ClayHeap);
        var seconds = Server.Get<TableFile>().Find("data_collection", "id", ClayHeap)!.Float("collect_time");
        var (failed, gone, grown) = (Collect<S2CNwarBarReadFail>(client), Collect<S2CNwarBarDisappear>(client), Collect<S2CNwarBarAppear>(client));
        Do(() => Master.Put(player, Village, 105));
        Assert.Equal(0, Gather(seconds));

        Do(() => Master.Put(player, Village, heap.Position));
        // Drops failures from the try at place 105, so that the check below sees those beside the
        // heap.
        failed.Clear();
        // No wait gives nothing, three full waits give 1, 2 and 3 and use the heap up, and the
        // fifth try adds nothing. ToList makes each Gather run just once.
        Assert.Equal([0, 1, 2, 3, 3], new[] { 0, seconds, seconds, seconds, seconds }.Select(Gather).ToList());
        Assert.NotEmpty(failed);
        Assert.Equal(heap.Id, gone.Single().bar_id);

        StepUntil(() => grown.Count > 0, mostSeconds: 60);
        Assert.Equal(4, Gather(seconds));

        // A slow line has held back the start, but not the end.
        Assert.Equal(4, Gather(seconds - 1));
        // The finish sent a second early pays now, without another message.
        Step(1);
        Assert.Equal(5, Server.Get<Belongings>().Count(player, WildClay));

        long Gather(float wait)
        {
            client.Map.Send(new C2SNwarBarReadStart { bar_id = heap.Id });
            Step(wait);
            client.Map.Send(new C2SNwarBarReadFinish { bar_id = heap.Id });
            Step();
            return Server.Get<Belongings>().Count(player, WildClay);
        }
    }
}
