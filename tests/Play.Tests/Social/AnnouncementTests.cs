/*
 * Follows the server's notices to the player's eyes: news of a beaten boss, the warning before
 * closing, and limits on playing time. The first two begin with an action on the server and are
 * read from the running line, named Rolling. The third feeds error messages to the client directly
 * and closes the window that each one opens.
 */
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Play.Tests.Social;

/// <summary>The server's announcements: a line that runs across the screen, and the same words in the chat.</summary>
public sealed class AnnouncementTests
{
    private const uint Shardlands = 1003, Court = 305;

    [Fact]
    public void A_beaten_boss_is_announced_on_the_screen_and_in_the_chat()
    {
        using var game = WorldGame.Enter();
        game.GoTo(Shardlands, Court);
        // Single demands that the map has exactly one boss. It dies by the player's hand, so his
        // name opens the news.
        game.OnServer((master, player) => master.Kill(player.Map!.Units.OfType<Beast>().Single(beast => beast.IsBoss), player));

        const string news = "Ash has crumbled Old Craquelure. The village pretends that it was nothing.";
        game.StepUntil(() => game.Read("Rolling") == news, "reads the news");
        game.Step(4);
        game.Shot("news");
        ChatTests.OpenChat(game);
        game.Shot("news-chat");
        Assert.Equal(news, game.Read("ChatLine1/Words"));
        Assert.Null(game.Find("ChatLine1/TranslateButton"));
    }

    [Fact]
    public void Players_are_warned_before_the_server_closes()
    {
        using var game = WorldGame.Enter();
        game.OnServer((_, _) => game.Server.Get<ClosingTime>().Announce(20));
        // Read can give null while no line runs, hence the comparison with true.
        game.StepUntil(() => game.Read("Rolling")?.StartsWith("The server shuts down in 20") == true, "is warned");
        game.GoTo(Shardlands, Court);
        // The prefix fits 1 as well as 10 to 19, so any such reminder will do. It has to be seen
        // after the change of map, which shows that the countdown outlives the journey.
        game.StepUntil(() => game.Read("Rolling")?.StartsWith("The server shuts down in 1") == true, "is reminded at the end of his journey");
        game.Shot("reminded");
        Assert.True(game.IsInPlay);
        // Registered before the server closes, because the lost connection writes this error and
        // an unexpected one would fail the test.
        game.ExpectErrors("Disconnect to server!");
        game.StepUntil(() => game.Sees("The server is down for maintenance."), "is told why he has to go");
    }

    [Fact]
    public void A_young_player_reads_how_long_he_may_still_play()
    {
        using var game = WorldGame.Enter();
        (AntiaddictionManager.Instance.HasAntiInfo, AntiaddictionManager.Instance.AntiAddictionState) = (true, 1);
        (S2CSysError Error, string Text)[] cases =
        [
            (new() { err_code = ErrorCode.ERR_ANTI_ADDICTION_TIME_LIMIT }, "You cannot play at this hour."),
            (new() { err_code = ErrorCode.ERR_ANTI_ADDICTION_TIME_LACK }, "That was your time for today."),
            (new() { err_code = ErrorCode.ERR_ANTI_ADDICTION_TIME_TIPS, @params = { "50"u8.ToArray(), "10"u8.ToArray() } }, "You have played for 50 minutes today. Minutes left: 10."),
        ];
        // In the third case the parameters go into the text in their order, 50 minutes played and
        // 10 left. Each window is closed and gone before the next message, so the texts cannot be
        // mixed up.
        foreach (var (error, text) in cases)
        {
            game.Receive(error);
            game.StepUntil(() => game.Sees(text), $"reads {text}");
            game.Step(0.5f);
            game.Shot("limit");
            game.Click("UIAntiAddictionSystemWindow/OkButton");
            game.StepUntil(() => !game.Sees(text), "closes it");
        }
    }
}
