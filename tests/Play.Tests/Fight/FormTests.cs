/*
 * Ends a shape-shifting form while the client is away from play, and checks that no button of that
 * form stays on the skill bar. A gift and a buff on the server bring the form about. The player
 * then changes map or loses the link, and the buff is removed on the server.
 */
using Hearth;
using Kiln.Sample.Server;
using zr;
using static Kiln.Play.Tests.Fight.Arena;

namespace Kiln.Play.Tests.Fight;

/// <summary>The buttons of another shape go with it.</summary>
public sealed class FormTests
{
    private const uint Village = 1001, Brick = 3124, WalkingKiln = 7101;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_form_that_ends_on_the_way_to_another_map_or_with_the_link_leaves_the_own_skills(bool losesLink)
    {
        using var arena = new Arena(Warden);
        var game = arena.Game;
        game.OnServer((_, player) =>
        {
            game.Server.Get<Belongings>().Give(player, new Gift(Brick, 1));
            game.Server.Get<Buffs>().Give(player, WalkingKiln, 30, player);
        });
        game.StepUntil(() => game.Find("SkillBar/16") is not null, "has the buttons of the form");

        var before = game.Player;
        if (losesLink)
            game.CutLink();
        else
            game.OnServer((master, player) => master.Put(player, Village));
        // The buff goes only after the move or the cut, so the form ends while the client is on
        // its way.
        game.OnServer((_, player) => game.Server.Get<Buffs>().Remove(player, player.Buffs.Single(buff => buff.Row.Id == WalkingKiln)));
        // A new player object marks the return, since IsInPlay alone could still speak of the old
        // one.
        game.StepUntil(() => game.IsInPlay && game.Player != before, "is back");
        game.Step(1);
        Assert.False(game.Player.IsShapeShift);
        Assert.Null(game.Find("SkillBar/16"));
        Assert.NotNull(game.Find("SkillBar/1"));
    }
}
