/*
 * Plays the rain game by tapping falling items, then checks the coins that the server pays for the
 * score. The score starts from a stored 9996, so a few taps reach its limit of 10000. Tap finds an
 * item that stands alone and clicks it, and payment comes after EndGame and the event of entering
 * a scene. The coins are counted on the server.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Play.Tests.Social;

/// <summary>The rain game, from its start button to the server's payment.</summary>
public sealed class RainGameTests
{
    private const uint Coins = 11;
    private const int ScoreBefore = 9996;

    [Fact]
    public void Packets_score_a_bomb_interrupts_that_and_the_score_is_paid_once()
    {
        using var game = WorldGame.Enter();
        var (games, screen) = (MiniGameManager.Instance, Gallery.Overlay.Create());
        Application.Random.Seed(1);
        Application.Preferences.SetInt(RainGame.GameKey, ScoreBefore);
        Assert.False(games.StartGame(screen));
        // StartGame returned false before this line and returns true after it, so the region
        // decides whether the game is on offer.
        Const.Region = RegionType.KOREA;
        Assert.True(games.StartGame(screen));
        Assert.False(games.StartGame(screen) || games.IsReady);
        game.Step();
        game.Shot("rain-start");
        game.Click("Overlay/StartButton");
        Assert.True(games.IsReady);
        games.Run();

        Tap(game, "Small");
        Tap(game, "Big");
        Tap(game, "Boom");
        Tap(game, "Small");
        game.Shot("rain");
        // The first Small and Big bring 3 points, 9996 to 9999. The Small after the bomb brings
        // none, and the five seconds below let that pass.
        Assert.Equal("X9999", game.Read("Score/NumText"));
        Assert.True(game.Sees("Sticky fingers"));
        game.Step(5);
        Tap(game, "Big");
        Assert.Equal("X10000", game.Read("Score/NumText"));

        // Well into the second wave, with no more items than fall at one time.
        game.Step(70);
        Tap(game, "Small");
        Assert.InRange(game.Find("Drops")!.Transform.ChildCount, 10, 50);

        var before = CountCoins();
        games.EndGame();
        ClientEventMgr.Fire(ClientEvent.CE_FIRST_ENTER_SCENE);
        game.StepUntil(() => CountCoins() > before, "is paid");
        // Claims a payment once more by hand. The coins must stay at 10000 above the earlier
        // count, which also shows that the last Small did not lift the score over its limit.
        NetClient.BaseClient.Send(new C2SMiniMoneyRain { num = 5 });
        game.Step(0.5f);
        Assert.Equal((before + 10_000, 1), (CountCoins(), UserPlayerPrefs.Instance.GetInt(RainMiniGame.GetRewardKey, 0)));

        long CountCoins() => game.Lockstep.Ask(() => game.Server.Get<Belongings>().Count(game.ServerPlayer, Coins));
    }

    /// <summary>Taps an item of this kind that falls with nothing near it.</summary>
    private static void Tap(WorldGame game, string kind)
    {
        Image? drop = null;
        // The condition stores the item it finds, so the click uses a position from the same step.
        game.StepUntil(() => (drop = Find()) is not null, "drops " + kind);
        game.Click(game.ScreenPointOf(drop!.SceneObject));

        Image? Find()
        {
            var falling = WorldGame.Shown<Image>().Where(image => image is { RaycastTarget: true, SceneObject.Name: "Image" }
                && image.GetComponentInParent<RainGame>() is not null).ToList();
            // The count includes the item itself at distance 0, so 1 means that no other item is
            // within 80 and could take the click.
            return falling.Find(image => image.Transform.Parent!.Name == kind && game.ScreenPointOf(image.SceneObject).Y is > 50 and < 670
                && falling.Count(other => (game.ScreenPointOf(other.SceneObject) - game.ScreenPointOf(image.SceneObject)).Length() < 80) == 1);
        }
    }
}
