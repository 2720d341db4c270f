/*
 * Checks what goes about with a player: companions, things hung on him, springs in his hair,
 * prints on the ground and a keepsake that changes his figure. Each test enters a stepped world,
 * changes what the player wears on the server and waits for the client's figure to follow. Out
 * looks for objects in use by name and On names the player's figure, so the tests notice things
 * that stay behind as well as things that are missing.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;
using static Kiln.Play.Tests.Looks.Figures;

namespace Kiln.Play.Tests.Looks;

// What follows the player about, or hangs on him.
public sealed partial class CompanyTests
{
    [Fact]
    public void A_flicker_shows_its_flash_and_brings_back_all_companions_except_those_hidden_by_a_script()
    {
        // The skill on the second button has to be learned before it can be clicked.
        using var game = WorldGame.Enter(new() { Vocation = 3, Prepare = (master, player) => master.TeachAllSkills(player) });
        game.GoTo(1002, 204);
        game.OnServer((_, player) =>
        {
            GameMaster.Empty(player.Map!);
            game.Server.Get<Wardrobe>().Wear(player, [Moth, Spark, Beads, Ribbon]);
        });
        game.StepUntil(() => Out("Ribbon").Any() && IsSettled(game.Player), "has company");
        // Hidden by a script before the skill, the Spark must stay hidden when the skill brings
        // the others back. Hence the single false in the expected row below.
        game.Player.mAvatarCtrl!.SetElfinShow(false);
        game.OnServer((master, player) => master.Spawn(player, PracticePot, 6, 0));
        game.Step(1.5f);

        game.Click("SkillBar/2");
        game.StepUntil(() => !game.Player.mAvatarCtrl.IsModelVisible(), "vanishes", within: 1);
        // While the player is gone, nothing of his company may give his place away.
        Assert.All(["LittleMoth", "Spark", "Beads", "Ribbon"], name => Assert.False(IsSeen(name)));
        game.StepUntil(() => game.Player.mAvatarCtrl.IsModelVisible(), "appears", within: 1);
        // The flash must come within a tenth of a second of his return.
        game.StepUntil(() => Out("Flicker").Any(), "flashes", within: 0.1f);
        game.Shot("flicker");
        Assert.Equal([true, false, true, true], new[] { "LittleMoth", "Spark", "Beads", "Ribbon" }.Select(IsSeen));
        static bool IsSeen(string name) => Out(name).Single().GetComponentInChildren<Renderer>()!.Enabled;
    }

    [Fact]
    public void Using_a_keepsake_takes_it_off_and_puts_it_on_again()
    {
        const uint OsksKite = 3121;
        using var game = WorldGame.Enter();
        // The player does not own the keepsake yet, so using it must change nothing.
        Net.NetClient.BaseClient.Send(new Net.C2SGoodsUse { gid = OsksKite, num = 1 });
        game.Step(2);
        Assert.Equal("avatar", On(game.Player));

        // Receiving it is enough to put it on; the uses below then start from the worn state.
        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(OsksKite, 1)));
        game.StepUntil(() => On(game.Player) == "Kite avatar", "wore it");
        // The first use takes it off and the second puts it on again. The bag is opened anew for
        // each.
        foreach (var look in new[] { "avatar", "Kite avatar" })
        {
            zr.ui.wui.UIManager.Instance.ShowSysWindow("UIBagWindow");
            game.Click("Cell1");
            game.Step(0.5f);
            game.Shot("keepsake");
            game.Click("ActButton");
            game.StepUntil(() => On(game.Player) == look, "showed " + look);
        }
    }

    [Fact]
    public void Companions_follow_hair_swings_and_prints_stay_behind_for_a_while()
    {
        using var game = WorldGame.Enter(new() { Vocation = 3, Gender = 2 });
        uint[] parts = [Kite, Moth, Spark, Beads, Ribbon, WarmSoles, GlazePrints];
        game.OnServer((_, player) => game.Server.Get<Wardrobe>().Wear(player, parts));
        game.Step(2);
        var swinging = game.Player.GetModel()!.GetComponentsInChildren<SpringBone>();
        // Rotations are values, so this array keeps the pose at rest while the springs move on.
        var atRest = Array.ConvertAll(swinging, spring => spring.Root!.LocalRotation);
        Assert.Equal(2, swinging.Length);
        // Two seconds of standing leave no print; prints come from walking.
        Assert.Empty(Out("GlazePrint"));

        Walk(game, "company");
        // Both springs must have swung more than 3 degrees away from rest.
        Assert.All(swinging.Zip(atRest), pair => Assert.True(Rotations.Angle(pair.First.Root!.LocalRotation, pair.Second) > 3));
        // Several prints lie there after the walk, and all are gone 2.5 seconds later.
        Assert.InRange(Out("GlazePrint").Count(), 3, 5);
        game.Step(2.5f);
        Assert.Empty(Out("GlazePrint"));
        // Moth and Spark may trail up to 4.2 behind, while the other three hang on the player and
        // must be where he is. Single also fails if one of them exists twice.
        foreach (var (name, furthest) in new[] { ("LittleMoth", 4.2f), ("Spark", 4.2f), ("Beads", 0.01f), ("Ribbon", 0.01f), ("WarmSoles", 0.01f) })
            Assert.InRange(Vector3.Distance(Assert.Single(Out(name)).Transform.Position, game.Player.Position), 0, furthest);

        game.OnServer((_, player) => game.Server.Get<Wardrobe>().TakeOff(player, parts));
        game.Step(2);
        // With everything taken off, the bare avatar must be the one actor object still rented.
        // The filter looks at that kind alone, so the soles are asked for by name.
        Assert.Equal(["avatar"], Rented().Where(marker => marker.poolType == ObjCachePoolType.ACTOR).Select(NameOf));
        Assert.Empty(Out("WarmSoles"));
    }
}
