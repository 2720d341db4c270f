/*
 * Changes the bullet kind of the Emberwright's spark in the client's skill table and checks when
 * the bullet appears, hits and vanishes. MakeSpark has to run before the tap, so that the cast
 * finds the changed kind. Flights are measured in frames, from the server's echo of the cast to
 * the flinch of the pot.
 */
using Hearth;
using Kiln.Harness;
using Net;
using zr;
using static DBBulletTrace;
using static Kiln.Play.Tests.Fight.Arena;

namespace Kiln.Play.Tests.Fight;

/// <summary>The kinds of bullets that no skill of the sample world uses; the Emberwright's spark stands in for them.</summary>
public sealed class BulletTests
{
    private const uint Spark = 1201;

    /// <summary>The frames are counted from the end of the spark's delay.</summary>
    [Theory]
    [InlineData(BulletTypes.BT_BIND, 3, 0, 5)]
    [InlineData(BulletTypes.BT_IMMEDIATE, 6, 0, 5)]
    [InlineData(BulletTypes.BT_LINK, 6, 10, 18)]
    public void A_bullet_hits_once_at_the_right_time_and_disappears(BulletTypes kind, float distance, int fromFrame, int toFrame)
    {
        using var arena = new Arena(Emberwright);
        var game = arena.Game;
        var track = MakeSpark(kind);
        var pot = arena.SpawnPot(distance);
        var flinches = Flinches(Figure(pot));
        var launch = 0;
        // Takes the frame in which the echo of the spark arrives; echoes of other skills leave the
        // value alone.
        Game.Instance.On<S2CNwarSkill>(echo => launch = echo.skill_id == Spark ? Application.Clock.FrameCount : launch);

        arena.Tap(1);
        game.StepUntil(() => Bullets().Any(), "throws");
        // Only a bound bullet hangs on its caster's transform; the other kinds must have another
        // parent.
        Assert.Equal(kind == BulletTypes.BT_BIND, Bullets().Single().Transform.Parent == arena.Player.Trans);
        game.Step(5);

        Assert.Single(arena.Hits);
        // The delay is turned into frames and taken off. With a delay of 12 frames, a linked
        // bullet launched at frame 100 must hit between frames 122 and 130.
        Assert.InRange(Assert.Single(flinches) - launch - (int)(track.m_DelayTime / WorldGame.Frame), fromFrame, toFrame);
        Assert.Equal(pot.Health, Figure(pot).CurLife);
        Assert.Empty(Bullets());
    }

    [Fact]
    public void A_bullet_bound_to_a_distant_caster_ends_without_a_hit()
    {
        using var arena = new Arena(Emberwright);
        MakeSpark(BulletTypes.BT_BIND);
        // At 6 the pot is twice as far away as in the bound case above that hits.
        arena.SpawnPot(6);

        arena.Tap(1);
        arena.Game.StepUntil(() => Bullets().Any(), "throws");
        arena.Game.Step(3);

        Assert.Empty(Bullets());
        Assert.Empty(arena.Hits);
    }

    private static BulletTrackInstance MakeSpark(BulletTypes kind)
    {
        // Fails unless the spark has exactly one track, as changing one of several would leave the
        // others as they were.
        var track = Assert.Single(DBSkillSev.Instance!.GetSkillInfo(Spark)!.BulletTrace!);
        track.m_BulletInfo.BulletType = kind;
        return track;
    }

    private static IEnumerable<SkillBaseComponent> Bullets() => WorldGame.Shown<SkillBaseComponent>();
}
