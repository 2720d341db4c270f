/*
 * Plays the main tasks from the start up to task 115 by letting Newcomer tap its way to chosen
 * moments. The long test takes pictures and breaks the session at those moments, then plays on
 * with the same Newcomer. A task that no longer advances fails inside Newcomer, which gives up
 * after 600 seconds of game time in one task, so few assertions are needed here.
 */
using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.Story;

/// <summary>The main tasks, played against the sample server.</summary>
public sealed class StoryTests
{
    [Fact]
    public void A_newcomer_plays_from_the_first_cup_of_tea_to_the_first_fire_through_a_logout_a_lost_link_and_two_restarts()
    {
        using var game = WorldGame.Enter();
        var newcomer = new Newcomer(game);
        game.Step(2);
        game.Shot("1-start");
        newcomer.PlayUntil(() => Newcomer.IsInDialog);
        game.Step(1);
        game.Shot("2-first-words");
        newcomer.PlayUntil(() => game.Sees("And what am I"));
        game.Step(1);
        game.Shot("3-answer");
        newcomer.PlayThrough(101);
        game.Step(1);
        game.Shot("4-done");
        newcomer.PlayUntil(() => game.Find("UseBar") != null);
        game.Step(0.8f);
        game.Shot("5-water");
        newcomer.PlayUntil(() => Newcomer.IsInDialog && game.Sees("I know exactly one trick"));
        game.Step(2);
        game.Shot("6-hand-in");
        // The text on the screen holds no-break spaces, and ordinary ones would not match.
        Assert.Contains("New\u00A0skill\u00A0", game.Read("UIDialogWindow/Rewards"));

        newcomer.PlayUntil(() => Newcomer.IsInDialog && game.Sees("A few of the loud ones"));
        game.Step(3);
        game.Shot("7-long-line");

        // Logs out with two already counted, so that the check after the login can tell kept
        // progress from a fresh start.
        newcomer.PlayUntil(() => Newcomer.MainTask is { Define.Id: 108, CurrentStepProgress.CurrentValue: 2 });
        game.LogOutAndIn();
        Assert.InRange(Newcomer.MainTask!.GetStepProgressValue(0), 2u, 5u);

        // Each break falls into a different activity: the link is cut on a walk, the server
        // restarts during an attack, and the client during a dialogue.
        newcomer.PlayUntil(() => Newcomer.MainTask?.Define.Id == 109 && game.IsInPlay && game.Player.IsWalking());
        game.CutLink();
        game.Step(1);
        newcomer.PlayUntil(() => Newcomer.MainTask?.Define.Id == 111 && game.IsInPlay && game.Player.IsAttacking());
        game.RestartServer();
        newcomer.PlayUntil(() => Newcomer.MainTask?.Define.Id == 112 && Newcomer.IsInDialog);
        game.RestartClient();
        newcomer.PlayThrough(113);

        Assert.Equal(114u, Newcomer.MainTask!.Define.Id);
        Assert.InRange(LocalPlayerManager.Instance.Level, 8u, 10u);
        newcomer.PlayThrough(115);
    }

    /// <summary>This test is long and much like that of the Warden, so it runs only with <c>./test -explicit on</c>.</summary>
    [Theory]
    [InlineData(2u, Explicit = true), InlineData(3u, Explicit = true)]
    public void The_other_vocations_can_play_the_story_too(uint vocation)
    {
        using var game = WorldGame.Enter(new() { Vocation = vocation });
        new Newcomer(game).PlayThrough(115);
    }
}
