using System.Numerics;
using Hearth;
using Kiln.Harness;
using Net;
using zr;

namespace Kiln.Play.Tests.Minds;

public sealed class AutoFightTests
{
    private const uint Lake = 1002, AfterTheClodlings = 106;
    private const string Button = "AutoFightButton/Button";

    [Theory]
    [InlineData(1u), InlineData(2u), InlineData(3u)]
    public void Each_vocation_fights_alone_grows_and_never_idles_beside_a_foe(uint vocation)
    {
        using var game = AmongClodlings(vocation);
        var level = game.Player.Level;
        var deaths = 0;
        Game.Instance.On<S2CNwarUnitDead>(_ => deaths++);
        game.Click(Button);

        var idleSeconds = 0f;
        for (var end = Application.Clock.Time + 120; Application.Clock.Time < end;)
        {
            game.Step();
            var isIdle = game.Player.IsIdle() && AIHelper.GetMonsterListByRange(game.Player.Position, 5).Count > 0;
            idleSeconds = isIdle ? idleSeconds + Application.Clock.Delta : 0;
            Assert.InRange(idleSeconds, 0, 3);
        }

        game.Shot("auto-fight-" + vocation);
        Console.WriteLine($"DBG {vocation} deaths {deaths} level {level}->{game.Player.Level} hp {game.Player.HpPercent}");
        Assert.False(game.Player.IsDead());
        Assert.True(deaths >= 10, $"only {deaths} beasts fell");
        Assert.True(game.Player.Level > level);
    }

    [Fact]
    public void It_gives_way_to_the_player_goes_on_where_he_leaves_it_and_stops_by_its_button()
    {
        using var game = AmongClodlings(vocation: 1);
        game.Click(Button);
        game.StepUntil(game.Player.IsAttacking, "the first blow");

        game.Press(KeyCode.S, 2);
        Assert.False(game.Player.GetAIEnable());
        game.StepUntil(game.Player.GetAIEnable, "the fight to go on");
        var home = ((BehaviourAI)game.Player.GetAI()!).RunningProperty.OriginalSelfActorPos;
        Assert.InRange(Vector3.Distance(home, game.Player.Position), 0, 0.5f);

        game.Click(Button);
        game.Step(2);
        Assert.True(game.Player.IsIdle() && !InstanceManager.Instance.IsAutoFighting);
    }

    private static WorldGame AmongClodlings(uint vocation)
    {
        var game = WorldGame.Enter(new WorldOptions
        {
            Vocation = vocation,
            Prepare = (master, player) =>
            {
                master.SkipToTask(player, AfterTheClodlings);
                master.SetLevel(player, 3);
            },
        });
        game.GoTo(Lake, 201);
        return game;
    }
}
