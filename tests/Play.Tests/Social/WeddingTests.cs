/*
 * Plays a wedding through the game's windows and managers. One test clicks the firework button and
 * then feeds the client a box state and a level limit; the other drives the firework manager
 * directly through a scene switch and repeated ignitions. Both judge fireworks by counting the
 * particle systems under the camera.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Play.Tests.Social;

/// <summary>The way to the wedding, and its fireworks.</summary>
public sealed class WeddingTests
{
    private const uint Firework = 3131, Guest = 77, Village = 1001, Bisque = 7;
    private const float Burns = 4.5f;

    [Fact]
    public void The_storyteller_has_a_firework_that_stays_before_the_camera_for_its_time()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.PutBeside(player, new Person(Village, Bisque)) });
        MarryHelper.GotoMarryNpcGuide();
        game.StepUntil(() => game.Find("FireworkButton") is not null, "opens the wedding's window");
        game.Step(0.5f);
        game.Shot("wedding");
        game.Click("FireworkButton");
        game.StepUntil(() => CountFireworks() == 1, "shows the firework");
        game.Step(1.6f);
        game.Shot("firework");

        // A guest's firework does not restart the one that burns already.
        MarryFireworkManager.Instance.Ignite(Guest, Firework);
        game.Step(1.1f);
        game.Shot("firework-late");
        // The steps add up to 1.6 + 1.1 + 2.0 = 4.7 seconds, just past the 4.5 that one firework
        // burns. Had the guest's ignition at 1.6 restarted it, it would still be burning here.
        game.Step(Burns - 2.5f);
        Assert.Equal(0, CountFireworks());

        MarryHelper.GetWeddingCoupleGender(out var first, out var second);
        Assert.Equal((1, 2), (first, second));
        Assert.True(MarryManager.Instance.WeddingBoxCanBeCollected);
        game.Receive(new S2CDungeonWeddingBox { coll_box = 3 });
        Assert.Equal((false, true), (MarryManager.Instance.WeddingBoxCanBeCollected, MarryManager.Instance.WeddingFoodsCanBeCollected));

        Assert.True(MarryHelper.CanJumpToMarryScene(needTips: true));
        DBInstance.Instance!.GetInstanceInfo(Village)!.mNeedLv = 9;
        Assert.False(MarryHelper.CanJumpToMarryScene(needTips: true));
        game.StepUntil(() => game.Sees("of level 9"), "names the level");
    }

    [Fact]
    public void An_effect_that_comes_too_late_or_for_a_replaced_firework_is_not_shown()
    {
        using var game = WorldGame.Enter();
        var (fireworks, own) = (MarryFireworkManager.Instance, game.ServerPlayer.Uuid);
        fireworks.Ignite(own, Firework);
        // The scene switch is signalled before a single step has run, so the effect has had no
        // frame in which to appear.
        fireworks.OnStartSwitchScene(null);
        game.Step(1);
        Assert.Equal(0, CountFireworks());

        // Three ignitions without a step between them replace one another, so one effect may
        // remain.
        for (var i = 0; i < 3; i++)
            fireworks.Ignite(own, Firework);
        game.Step(1);
        Assert.Equal(1, CountFireworks());
    }

    private static int CountFireworks() => WorldGame.Shown<ParticleSystem>()
        .Count(particles => particles.SceneObject.Name == "Rise" && particles.Transform.IsBelow(Game.Instance.MainCamera!.Transform));
}
