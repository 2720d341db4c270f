using Kiln.Harness;

namespace Kiln.Play.Tests.Display;

/// <summary>The hint beside a task's card, for players who do not know how to begin.</summary>
public sealed class TaskAdviceTests
{
    private const uint FirstTask = 101;

    [Fact]
    public void A_player_who_stands_about_is_told_to_click_the_card()
    {
        const string advice = "Click here, and your feet will know the way.";
        using var game = WorldGame.Enter(new WorldOptions { Prepare = (master, player) => master.SkipToTask(player, FirstTask, accept: true) });
        game.Step(3);
        Assert.False(game.Sees(advice));
        game.StepUntil(() => game.Sees(advice), "is advised", within: 4);
        game.Shot("advice");

        game.Click("TaskCard1");
        game.StepUntil(() => !game.Sees(advice), "goes", within: 2);
    }
}
