/*
 * Places a player at a chosen task and watches the task bar: advice after idle seconds, boots once
 * travelling by them is possible, and the message about a finished task. Changes come from the
 * server or as a received message, and StepUntil waits for the display to follow.
 */
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;

namespace Kiln.Play.Tests.Display;

/// <summary>What the tasks' cards offer: advice for players who do not know how to begin, boots, and the word that a task is done.</summary>
public sealed class TaskCardTests
{
    private const uint FirstTask = 101, BeforeShop = 106, TravelToken = 1005;

    [Fact]
    public void A_player_who_stands_about_is_told_to_click_the_card()
    {
        const string advice = "Click here, and your feet will know the way.";
        using var game = WorldGame.Enter(new WorldOptions { Prepare = (master, player) => master.SkipToTask(player, FirstTask, accept: true) });
        // Nothing is said in the first three seconds; the advice has to come in the four after
        // them.
        game.Step(3);
        Assert.False(game.Sees(advice));
        game.StepUntil(() => game.Sees(advice), "is advised", within: 4);
        game.Shot("advice");

        game.Click("TaskCard1");
        game.StepUntil(() => !game.Sees(advice), "goes", within: 2);
    }

    [Theory]
    [InlineData("token"), InlineData("free"), InlineData("shop")]
    public void Boots_wait_on_the_card_until_they_are_of_use(string reason)
    {
        const string boots = "TaskBar/Boots";
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, BeforeShop, accept: true) });
        game.Step(1);
        // Common start of the three cases: task 106 alone brings no boots.
        Assert.Null(game.Find(boots));
        // Each case supplies one reason: a member's status, a token in the bag, or the next task,
        // 107.
        if (reason == "free")
            game.Receive(new S2CPlayerVip { lv = 4, is_open = 1 });
        else if (reason == "token")
            game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(TravelToken, 1)));
        else
            game.OnServer((master, player) => master.SkipToTask(player, BeforeShop + 1, accept: true));
        game.StepUntil(() => game.Find(boots) is not null, "sees boots", within: 15);
        game.Shot("boots-" + reason);
    }

    [Fact]
    public void A_finished_task_is_told_on_its_own_map_only()
    {
        const string done = "Done: ";
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, BeforeShop + 1) });
        game.OnServer((master, player) => master.SkipToTask(player, BeforeShop + 2));
        game.StepUntil(() => game.Sees(done), "is told", within: 10);
        // The message is still showing when the player leaves, so the change of map has to remove
        // it.
        game.GoTo(1002);
        Assert.False(game.Sees(done));
    }
}
